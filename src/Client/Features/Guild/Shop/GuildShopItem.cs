using Logic;

namespace OrvGame;

/// <summary>Goods of the guild's shop. One piece is bought at a tap; of rare goods the player may choose a number.</summary>
public sealed class GuildShopItem : GoodsCard
{
    /// <summary>The stock of what never runs out.</summary>
    public const int Endless = -1;

    /// <param name="buy">Takes the id of the goods and how often they are bought.</param>
    public void UpdateInfo(GuildShopGoods offer, Action<int, int> buy)
    {
        var (stock, cost) = (offer.ShopStock, offer.Consume);
        ShowItem(offer.Item.TempID, offer.Item.Count);
        ShowTerms(stock > 0 ? I18N.T("ui_guild_shop_stock") + stock : "", soldOut: stock == 0);
        price.Show(PriceLabel.WriteShort(cost.TempID, cost.Count), ViewHelper.GetItemIcon(cost.TempID));
        Buy = () => Choose(offer, count => buy(offer.GoodsId, count));
    }

    static void Choose(GuildShopGoods offer, Action<int> buy)
    {
        var cost = offer.Consume;
        var affordable = cost.Count > 0 ? PlayerProxy.Instance.GetItemCountByTemplateId(cost.TempID) / cost.Count : 1;
        if (affordable == 0) MissingMoney.Tell(cost.TempID);
        else if (affordable == 1 || offer.ShopStock != Endless) buy(1);
        else UIManager.Instance.ShowUI<ExchangeItemDetail>(
            new ExchangeItemDetailVO(offer.Item, cost, offer.GoodsId, (int)Math.Min(affordable, int.MaxValue), buy));
    }
}
