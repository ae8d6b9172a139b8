/*
 * Supplies what the shared ring code leaves open for the ring named by Shields: its prices, mail
 * kinds, place rewards and boxes, the last two read from the arena tables. Requests common to both
 * rings are inherited; only the summary and the claiming of a box are answered here.
 * LegendArenaHandlers asks this class for a player's most points to decide on admission.
 */
using Logic;

namespace OrvServer;

/// <summary>The Ring of Shields: open to all, with boxes for points.</summary>
class ArenaHandlers : ShieldRingHandlers
{
    const int OnlyGroup = 1;

    protected override string Name => Shields;

    protected override FormationType Defence => FormationType.Pvp;

    protected override ChancePrices Prices => ChancePrices.Arena;

    protected override (int Day, int Season) PlaceMails => (11, 12);

    protected override int BoxMail => 13;

    protected override IEnumerable<(List<int> Places, string Day, string Season)> PlaceRewards =>
        TableManager.GetArenaRankReward().Values.Select(row => (row.RankRange, row.DailyReward, row.SeasonReward));

    /// <summary>
    /// Rows with an empty reward are left out, so they never appear as boxes; the others have their
    /// Integral as the points to reach.
    /// </summary>
    protected override IEnumerable<ContestBox> Boxes => TableManager.GetArenaAdvanced().Values.Where(row => row.Reward != "")
        .Select(row => new ContestBox(row.Id, Goal.Points, row.Integral, row.Reward));

    [Handles("logic-arena_activityinfo", Function = Shields)]
    S2C_ArenaActivityInfo Info(Player player, C2S_ArenaActivityInfo request) => new()
    {
        GroupID = OnlyGroup, BeginAt = BeginAt, EndAt = EndAt, CloseAt = CloseAt, Chances = DescribeChances(player),
        SelfRank = Describe(player, RankingOf(player).Own), SelfMaxScore = MostPointsOf(player),
        RankList = { PageOf(player, request.Start, request.Count) }, ClaimedIDs = { RecordOf(player).Week.ClaimedBoxes },
    };

    [Handles("logic-arena_stage_reward", Function = Shields)]
    S2C_ArenaStageReward Claim(Player player, C2S_ArenaStageReward request) =>
        new() { Rewards = { ClaimBox(player, request.RewardID, ErrorCode.ArenaStageNotReached) } };
}
