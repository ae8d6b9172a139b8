using Logic;
using OrvTable;

namespace OrvServer;

partial class Player
{
    /// <summary>By the type of a pool: draws in a row that have not brought what it guarantees.</summary>
    public Dictionary<int, int> RecruitMisses { get; set; } = [];

    public List<int> ClaimedRecruitBoxes { get; set; } = [];
}

/// <summary>The Muster Hall: cards for writs or money, a sure card after too many misses, and boxes for the points.</summary>
class LotteryHandlers : Handlers
{
    const string Function = "lottery";
    const int LeastFragments = 3, MostFragments = 8;
    const double WholeHeroShare = 0.05;

    // Writs are rare, and their cards grow with the road. Coins are not: they buy the rank that they would in a battle.
    const int HighestRankForCoins = 2;

    static readonly Dictionary<int, double> SoldierColours = new() { [2] = 0.7, [3] = 0.27, [4] = 0.03 };
    static readonly Dictionary<int, double> HeroColours = new() { [2] = 0.6, [3] = 0.3, [4] = 0.1 };

    [Handles("logic-lottery_draw", Function = Function)]
    S2C_LotteryDraw Draw(Player player, C2S_LotteryDraw request)
    {
        var offer = TableManager.GetLotteryByID(request.LotteryID) ?? throw new Refusal($"No lottery {request.LotteryID}");
        var cost = offer.CostFor(player.Bag.Count);
        var rank = cost.Item == Coins ? Math.Min(HighestRankForCoins, player.RewardRank()) : player.RewardRank();
        var reply = new S2C_LotteryDraw { ConsumeItems = { player.Pay([cost]) } };
        for (var i = 0; i < offer.Cards(); i++) reply.AddItems.Add(player.Bag.Add([NextCard(player, offer, rank)], Now));
        reply.PointItems.Add(player.Bag.Add(Rewards(offer.LotteryPoint), Now));
        reply.Info = StateOf(player);
        player.Did("recruit", times: offer.Cards());
        return reply;
    }

    // The points go with whichever box is opened last, so that none is lost to the new round.
    [Handles("logic-lottery_point_draw", Function = Function)]
    S2C_LotteryPointDraw OpenBox(Player player, C2S_LotteryPointDraw request)
    {
        var boxes = TableManager.GetLotteryPoint();
        if (!boxes.TryGetValue(request.BoxIdx, out var box)) throw new Refusal($"No box {request.BoxIdx}");
        if (player.ClaimedRecruitBoxes.Contains(box.Id)) throw new Refusal("The box is open already");
        var (points, needed) = Rewards(box.LotteryPoint).First();
        if (player.Bag.Count(points) < needed) throw new Refusal("Too few points");

        var reply = new S2C_LotteryPointDraw { AddItems = { player.Bag.Add(Rewards(box.Reward), Now) } };
        player.ClaimedRecruitBoxes.Add(box.Id);
        if (!boxes.Keys.All(player.ClaimedRecruitBoxes.Contains)) return reply;
        player.ClaimedRecruitBoxes.Clear();
        reply.ConsumeItems.Add(player.Bag.Take([(points, boxes.Values.Max(row => Rewards(row.LotteryPoint).First().Count))]));
        return reply;
    }

    public override void Describe(Player player, UserData data) => data.Lottery = StateOf(player);

    /// <summary>Draws one card, and counts it towards the sure one.</summary>
    public (int Template, long Count) NextCard(Player player, Tab_Lottery offer, int rank)
    {
        var (mostMisses, leastColour) = Guarantee.Of(offer.LeastReward);
        var misses = player.RecruitMisses.GetValueOrDefault(offer.LotteryType);
        var isSure = misses >= mostMisses;
        var kind = Rewards(offer.Reward).First().Template;
        var card = kind == ItemHelper.ITEM_TYPE_HERO ? HeroCard(isSure) : SoldierCard(player, isSure ? leastColour : 0, rank);
        var row = TableManager.GetItemByID(card.Template)!;
        player.RecruitMisses[offer.LotteryType] = row.ItemType == kind && row.Color >= leastColour ? 0 : misses + 1;
        return card;
    }

    // The odds hold from the first day: of a colour that the road has not opened yet, the next to open comes early.
    (int Template, long Count) SoldierCard(Player player, int leastColour, int rank)
    {
        var colour = Game.Chance.PickColour(SoldierColours.Where(share => share.Key >= leastColour));
        var soldiers = UnitRules.SoldiersWithCard(rank).Where(unit => unit.Color == colour).ToList();
        var stage = Math.Max(player.ClearedLevel, soldiers.Min(unit => unit.OpensAfter));
        return (Game.Chance.PickAny(soldiers.Where(unit => unit.OpensAfter <= stage)).Card(rank), 1);
    }

    // The Vault keeps its own heroes.
    (int Template, long Count) HeroCard(bool isSure)
    {
        var ofVault = TableManager.GetActivityLottery().Values.Select(pool => pool.ModelShow);
        var hero = Game.Chance.PickHero(HeroColours, not: ofVault);
        return isSure || Game.Chance.NextDouble() < WholeHeroShare ? (hero.HeroCard, 1)
            : (hero.Fragment, Game.Chance.Next(LeastFragments, MostFragments + 1));
    }

    static Lottery StateOf(Player player) =>
        new() { LeastCount = { player.RecruitMisses }, ClaimedIdxes = { player.ClaimedRecruitBoxes } };
}
