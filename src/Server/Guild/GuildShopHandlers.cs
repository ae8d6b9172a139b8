/*
 * Answers from the goods, stocking time and restock count kept in the guild's record; without a
 * guild these are empty or 0, while RefreshTime still gives the end of the current day.
 */
using Logic;

namespace OrvServer;

partial class GuildRecord
{
    public List<GuildShopGoods> Goods { get; set; } = [];
    public long StockedAt { get; set; }
    public int Restocks { get; set; } // today's
}

/// <summary>The guild's shop, which is renewed each day.</summary>
class GuildShopHandlers : GuildFeature
{
    [Handles("logic-guild_shop_info", Function = Function)]
    S2C_GuildShopInfo Look(Player player, C2S_GuildShopInfo request) => new()
    {
        Goods = { player.Guild?.Goods ?? [] }, RefreshTime = Period.Day.EndAt(Now),
        LastRefreshTime = player.Guild?.StockedAt ?? 0, CurStockTimes = player.Guild?.Restocks ?? 0,
    };
}
