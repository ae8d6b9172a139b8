namespace OrvGame;

/// <summary>What happens when the player cannot pay.</summary>
public static class MissingMoney
{
    static readonly int[] sForSale = [GameConstant.ITEM_TYPE_COIN, GameConstant.ITEM_TYPE_DIAMOND];

    /// <summary>Only says what lacks.</summary>
    public static void Tell(int item)
    {
        if (item == GameConstant.ITEM_TYPE_COIN) Toast("common_tips_02");
        else if (item == GameConstant.ITEM_TYPE_DIAMOND) Toast("common_tips_03");
        else Name(item);
    }

    /// <summary>The same in the words that serve for any item.</summary>
    public static void Name(int item) => Toast("common_tips_04", "num", ViewHelper.GetItemName(item));

    /// <summary>Offers to buy the first part of the price that the shop sells; while it is closed, it is only said.</summary>
    public static void Offer(Dictionary<int, int> price, string source, string lockedTip, bool hideMore = false)
    {
        if (!UnlockSystemHelper.IsShopUnlock())
        {
            Toast(lockedTip);
            return;
        }
        var item = price.Keys.FirstOrDefault(sForSale.Contains);
        if (item == 0) return;
        ShopDataManager.Instance.ShopOpenSource = source;
        UIManager.ShowQuickShopUI(new(item, price[item], hideMore));
    }
}
