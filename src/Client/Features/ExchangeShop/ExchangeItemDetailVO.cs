using Logic;

namespace OrvGame;

/// <summary>A good that can be bought up to `canBuyCount` times: what one purchase gives and costs, and its id.</summary>
/// <remarks>With a callback, that is told how many the player wants; without one, they are bought in the market.</remarks>
public sealed record ExchangeItemDetailVO(Item item, Item consumeItem, int goodId, int canBuyCount,
    Action<int>? confirmCallback = null)
{
    /// <summary>So many can still be paid, and are in stock.</summary>
    public bool IsStillOffered => Purchases.CanPay(consumeItem.TempID, consumeItem.Count * canBuyCount)
        && (confirmCallback != null || canBuyCount <= ExchangeShopProxy.Instance.GetLeftBuyTimesBuyId(goodId));

    /// <summary>Asks whether so many purchases are wanted at their price.</summary>
    public void Confirm(int count, Action buy)
    {
        var row = TableManager.GetItemByID(item.TempID)!;
        List<List<int>> price = [[consumeItem.TempID, (int)(consumeItem.Count * count)]];
        // Fragments have the name of their hero.
        var name = item.IsHeroFragment() ? I18N.T("ui_exchange_shop_fragments", "num", I18N.T(row.Name)) : I18N.T(row.Name);
        var question = I18N.T("ui_exchange_shop_stone_tips4", ("num1", Purchases.Write(price)),
            ("num2", StringHelper.ColorText(name, InkOf(row.Color))), ("num3", item.Count * count));
        Purchases.Ask(question, price, "notEnoughExchange", () => IsStillOffered, buy);
    }

    // The qualities in tones that can be read on paper.
    static string InkOf(int quality) => quality switch { 2 => "2E86E6", 3 => "8C4BEB", 4 => "A9560F", _ => "4A2C2A" };
}
