/*
 * Runs the guild's shop, where players pay with merit for goods from a daily shelf or for rare
 * goods outside it. Stock draws the shelf when the day opens, when a player without one joins, and
 * at each restock, which the guild's stores pay for. Characters take part through two timed
 * visits, one that buys a piece and one in which a leading character restocks. The shelf lies in
 * the player's Today, while the record of purchases belongs to the guild. Both ways of buying meet
 * in Sell, which checks the price, pays and records.
 */
using Logic;
using OrvTable;

namespace OrvServer;

// The shelf goes with the player, or leaving and joining again would be a restock for nothing.
partial class Today
{
    public List<GuildShopGoods> GuildGoods { get; set; } = [];
    public long GuildStockedAt { get; set; }
    /// <summary>
    /// Beyond counting, this chooses the price of the next restock and is part of the key of the
    /// shelf's draw.
    /// </summary>
    public int GuildRestocks { get; set; }
}

partial class GuildRecord
{
    /// <summary>The oldest first.</summary>
    public List<GuildShopRecordItem> Purchases { get; set; } = [];
}

/// <summary>The guild's shop: a shelf that is drawn each day and that the characters buy from too, and the rare goods.</summary>
class GuildShopHandlers : GuildFeature
{
    const int GoodsOnShelf = 9, KeptPurchases = 20;

    /// <summary>
    /// A shelf already drawn today is kept, so joining another guild brings no fresh goods.
    /// </summary>
    public override void Joined(Player player, GuildRecord guild) => OpenShop(player);

    [Handles("logic-guild_shop_info", Function = Function)]
    S2C_GuildShopInfo Look(Player player, C2S_GuildShopInfo request) => new()
    {
        Goods = { player.Guild == null ? [] : player.Today.GuildGoods }, RefreshTime = Period.Day.EndAt(Now),
        LastRefreshTime = player.Today.GuildStockedAt, CurStockTimes = player.Today.GuildRestocks,
    };

    /// <summary>
    /// The static Reverse yields the newest first and leaves the stored list in its order, on which
    /// Record relies.
    /// </summary>
    [Handles("logic-guild_shop_record", Function = Function)]
    S2C_GuildShopRecord ReadRecord(Player player, C2S_GuildShopRecord request) =>
        new() { Record = { Enumerable.Reverse(player.Guild?.Purchases ?? []) } };

    [Handles("logic-guild_shop_buy", Function = Function)]
    S2C_GuildShopBuy Buy(Player player, C2S_GuildShopBuy request)
    {
        var goods = player.Today.GuildGoods.Find(offered => offered.GoodsId == request.GoodsId);
        // A count below 1 passes here and is turned down by Sell.
        if (goods == null || request.GoodsCount > goods.ShopStock) return new();
        if (Sell(player, goods, request.GoodsCount) is not var (rewards, paid)) return new();
        // Lowered only after the sale has succeeded, since a failed one is answered without an
        // exception and its changes would be stored.
        goods.ShopStock -= request.GoodsCount;
        return new() { IsSuccess = true, Reward = { rewards }, Consume = { paid } };
    }

    [Handles("logic-guild_rare_shop_buy", Function = Function)]
    S2C_GuildRareShopBuy BuyRare(Player player, C2S_GuildRareShopBuy request) =>
        TableManager.GetGuildShopSpecialByID(request.GoodsId) is { Price: > 0 } row
        && Sell(player, GoodsOf(row.Id, row.ItemId, row.ItemNum, row.Price), request.GoodsCount) is var (rewards, paid)
            ? new() { IsSuccess = true, Reward = { rewards }, Consume = { paid } } : new();

    [Handles("logic-guild_shop_stock", Function = Function)]
    S2C_GuildShopStock AskToRestock(Player player, C2S_GuildShopStock request)
    {
        var (guild, today) = (GuildOf(player), player.Today);
        if (!guild.Leader.IsPlayer || NextRestock(player) is not { } restock || guild.Stores < restock.Consume) return new();
        Restock(player, restock);
        return new()
        {
            IsSuccess = true, Goods = { today.GuildGoods }, GuildPoint = guild.Stores, CurStockTimes = today.GuildRestocks,
            LastRefreshTime = today.GuildStockedAt,
        };
    }

    [Opens(Period.Day)]
    void OpenShop(Player player)
    {
        // Goods that are sold out stay on the shelf with a stock of 0, so buying everything does
        // not bring a free restock.
        if (player.Guild != null && player.Today.GuildGoods.Count == 0) Stock(player);
    }

    [Timed]
    IEnumerable<TimedEvent> Visits(Player player) => player.Guild is not { } guild ? [] :
    [
        .. player.OnceToday("guild purchase", () => LetCharacterBuy(player, guild), guild.Own.JoinedAt),
        .. player.OnceToday("guild restock", () => LetLeaderRestock(player, guild), guild.Own.JoinedAt),
    ];

    /// <summary>
    /// The rows are numbered by restock: after two today, row 3 is asked for. Null means that no
    /// further restock is possible today.
    /// </summary>
    static Tab_GuildShopRefresh? NextRestock(Player player) =>
        TableManager.GetGuildShopRefreshByID(player.Today.GuildRestocks + 1);

    static GuildShopGoods GoodsOf(int id, int item, int count, int price, int stock = 0) => new()
    {
        GoodsId = id, Item = new() { TempID = item, Count = count }, Consume = new() { TempID = Merit, Count = price },
        ShopStock = stock,
    };

    // Nobody takes the last piece from the player.
    void LetCharacterBuy(Player player, GuildRecord guild)
    {
        var buyers = guild.Members.FindAll(member => !member.IsPlayer);
        var plenty = player.Today.GuildGoods.FindAll(goods => goods.ShopStock > 1);
        if (buyers.Count == 0 || plenty.Count == 0) return;
        var lot = player.Lot.For("guild buyer", player.Today.Day);
        var bought = lot.For("goods").Pick(plenty);
        bought.ShopStock--;
        // The character pays nothing and receives nothing; the purchase shows in the stock and in
        // the record alone.
        Record(player, lot.Pick(buyers), bought, count: 1);
        TellOfChange();
    }

    // A character makes up what the stores lack.
    void LetLeaderRestock(Player player, GuildRecord guild)
    {
        if (guild.Leader.IsPlayer || NextRestock(player) is not { } restock) return;
        // If the stores hold 30 and the restock costs 50, they are raised to 50 and end at 0; with
        // 80 they end at 30.
        guild.Stores = Math.Max(guild.Stores, restock.Consume);
        Restock(player, restock);
        TellOfChange();
    }

    /// <summary>
    /// The notice carries no goods. It is for changes by characters, as the player's own requests
    /// get the new state in their replies.
    /// </summary>
    void TellOfChange() => Push("logic-guild_shop_update_notify", new S2C_GuildShopUpdateNotify());

    /// <summary>
    /// Callers make sure that the stores cover the cost. The count must rise before Stock, which
    /// draws by it; otherwise the first restock would use the key of the morning's shelf again.
    /// </summary>
    void Restock(Player player, Tab_GuildShopRefresh restock)
    {
        var guild = GuildOf(player);
        guild.Stores -= restock.Consume;
        player.Today.GuildRestocks++;
        Stock(player);
        Log(guild, "ui_guild_log_restock", NameOf(player, guild.Leader));
    }

    // A draw by weight without repeats: each row runs a race whose time shrinks with its weight.
    void Stock(Player player)
    {
        var (today, level) = (player.Today, GuildOf(player).Level);
        var lot = player.Lot.For("guild goods", today.Day, today.GuildRestocks);
        // The time is -ln(share) / weight and the shortest win: a share of 0.5 gives 0.69 at
        // weight 1 but 0.069 at weight 10. Rows without weight are left out before the division.
        // The winners are then put back in the order of their ids.
        var drawn = TableManager.GetGuildShop().Values.Where(row => row.LevelLimits <= level && row.Weight > 0)
            .OrderBy(row => -Math.Log(lot.For("row", row.Id).Share) / row.Weight).Take(GoodsOnShelf).OrderBy(row => row.Id);
        // The old shelf is replaced as a whole, with whatever was unsold.
        today.GuildGoods = [.. drawn.Select(row => GoodsOf(row.Id, row.ItemId, row.ItemNum, row.Price, row.BuyNum))];
        today.GuildStockedAt = Now;
    }

    (List<Item> Rewards, List<Item> Paid)? Sell(Player player, GuildShopGoods goods, int count)
    {
        var (buyer, price) = (GuildOf(player).Own, goods.Consume.Count * count);
        // Null leaves everything untouched. The stock is the caller's business.
        if (count < 1 || player.Bag.Count(Merit) < price) return null;
        Record(player, buyer, goods, count);
        return (player.Bag.Add([(goods.Item.TempID, goods.Item.Count * count)], Now), player.Pay([(Merit, price)]));
    }

    void Record(Player player, GuildMember buyer, GuildShopGoods goods, int count)
    {
        // The item must be in the item table, as its type and name are read below.
        var (guild, item) = (GuildOf(player), TableManager.GetItemByID(goods.Item.TempID)!);
        var entry = new GuildShopRecordItem
        {
            Time = Now,
            Content = item.ItemType == ItemHelper.ITEM_TYPE_HERO_FRAGMENT
                ? "ui_guild_shop_record_fragments" : "ui_guild_shop_record_text",
            Param = { NameOf(player, buyer), item.Name, $"{goods.Item.Count * count}" },
        };
        guild.Purchases = [.. guild.Purchases.Append(entry).TakeLast(KeptPurchases)];
    }
}
