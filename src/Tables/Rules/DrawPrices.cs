using OrvTable;

namespace OrvGame;

/// <summary>What draws of the Muster Hall cost; the screens show what the server takes.</summary>
public static class DrawPrices
{
    public static int Cards(this Tab_Lottery offer) => ItemHelper.ParseItemStrToIntList(offer.Reward)[0][1];

    /// <summary>Tickets while enough of them are held, else the price.</summary>
    public static (int Item, long Count) CostFor(this Tab_Lottery offer, Func<int, long> held)
    {
        if (ItemHelper.ParseItemStrToIntList(offer.ItemConsume) is [[not 0 and var ticket, var count], ..]
            && held(ticket) >= count) return (ticket, count);
        var price = ItemHelper.ParseItemStrToIntList(offer.Price)[0];
        return (price[0], price[1]);
    }
}
