using Logic;
using OrvTable;

namespace OrvServer;

partial class Player
{
    public DrawCard Draws { get; set; } = new();

    // The cards of the last lucky draw that can still be picked, and how many were.
    public List<int> LuckyOffer { get; set; } = [];
    public int LuckyPicks { get; set; }
}

/// <summary>Soldier cards for coins, and the lucky pick that every draw brings nearer.</summary>
class DrawCardHandlers : Handlers
{
    const int FirstNewcomerRow = 1001, FirstTier = 2001, Tiers = 4;
    const int FirstLuckyRow = 2005, LaterLuckyRow = 2006;
    const int OfferedCards = 3;

    static readonly Dictionary<int, double> LuckyColours = new() { [3] = 0.85, [4] = 0.15 };

    [Handles("logic-draw_card", Function = "drawcard")]
    S2C_DrawCard Draw(Player player, C2S_DrawCard request)
    {
        var row = TableManager.GetSoldierDrawCardByID(request.TemID);
        var newcomerDraws = TableManager.GetSoldierDrawCard().Count - Tiers;
        var isNext = player.Draws.Times < newcomerDraws ? request.TemID == FirstNewcomerRow + player.Draws.Times
            : request.TemID is >= FirstTier and < FirstTier + Tiers;
        if (row == null || !isNext) throw new Refusal($"{request.TemID} is not for sale");

        var consumed = player.Pay(Rewards(row.Price));
        var card = Game.Chance.PickSoldier(player, ItemHelper.ParseStrToDic<int, double>(row.ProbablyShow), row.Level);
        var critical = Game.Chance.Pick(ItemHelper.ParseStrToDic<int, double>(row.LuckyCrit), share => share.Value).Key;
        var fortune = Rewards(row.Lucky).Select(points => (points.Template, points.Count * critical));
        player.Draws.Times++;
        player.Did("draw", grade: TableManager.GetItemByID(card)!.Color);
        return new S2C_DrawCard
        {
            RewardItems = { player.Bag.Add([(card, 1), .. fortune], Now) }, ConsumeItems = { consumed }, Critical = critical,
        };
    }

    // Who asks again without having picked sees the same cards.
    [Handles("logic-lucky_draw_card")]
    S2C_LuckyDrawCard Offer(Player player, C2S_LuckyDrawCard request)
    {
        if (player.Bag.Count(Fortune) < LuckyLimit(player)) throw new Refusal("Fortune is not full");
        if (player.LuckyOffer.Count < OfferedCards)
        {
            player.LuckyOffer.Clear();
            player.LuckyPicks = 0;
            while (player.LuckyOffer.Count < OfferedCards)
                player.LuckyOffer.Add(Game.Chance.PickSoldier(player, LuckyColours, player.RewardRank(), player.LuckyOffer));
        }
        return new S2C_LuckyDrawCard { Items = { player.LuckyOffer.Select(card => new Item { TempID = card, Count = 1 }) } };
    }

    // The first card is for the fortune, the others have their price.
    [Handles("logic-lucky_pick_card")]
    S2C_LuckyPickCard Pick(Player player, C2S_LuckyPickCard request)
    {
        if (!player.LuckyOffer.Remove(request.TempID)) throw new Refusal("That card is not on offer");
        player.LuckyPicks++;
        var price = player.LuckyPicks == 1 ? (Fortune, LuckyLimit(player)) : LuckyPrice(player, request.TempID);
        if (player.LuckyPicks == 1) player.Draws.LuckyTimes++;
        return new S2C_LuckyPickCard
        {
            ConsumeItems = { player.Pay([price]) }, Items = { player.Bag.Add([(request.TempID, 1)], Now) },
            LuckyTimes = player.Draws.LuckyTimes,
        };
    }

    public override void Describe(Player player, UserData data) => data.DrawCard = player.Draws;

    static Tab_LuckyBonus Row(int id) => TableManager.GetLuckyBonusByID(id)!;

    // [nothing, limit, lucky draws from which the later row holds]
    static long LuckyLimit(Player player)
    {
        var limit = ItemHelper.ParseItemStrToIntList(Row(FirstLuckyRow).LuckyMax)[0];
        return player.Draws.LuckyTimes < limit[2] ? limit[1]
            : ItemHelper.ParseItemStrToIntList(Row(LaterLuckyRow).LuckyMax)[0][1];
    }

    // [item, factor, first pick that it holds for], and a base price for each colour.
    static (int, long) LuckyPrice(Player player, int card)
    {
        var row = Row(LaterLuckyRow); // the first pick has counted this draw already
        var step = ItemHelper.ParseItemStrToIntList(row.Price).Last(step => step[2] <= player.LuckyPicks);
        var colour = ItemHelper.ParseItemStrToIntList(row.ColorPrice)[TableManager.GetItemByID(card)!.Color - 1];
        return (step[0], (long)colour[1] * step[1]);
    }
}
