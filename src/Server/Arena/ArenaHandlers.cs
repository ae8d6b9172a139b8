using Logic;
using OrvGame;

namespace OrvServer;

/// <summary>The Ring of Shields: open to all, with boxes for points.</summary>
class ArenaHandlers : ShieldRingHandlers
{
    const string Function = "arena";
    const int OnlyGroup = 1;

    protected override string Name => Function;

    protected override FormationType Defence => FormationType.Pvp;

    protected override ChancePrices Prices => ChancePrices.Arena;

    protected override (int Day, int Season) PlaceMails => (11, 12);

    protected override int BoxMail => 13;

    protected override IEnumerable<(List<int> Places, string Day, string Season)> PlaceRewards =>
        TableManager.GetArenaRankReward().Values.Select(row => (row.RankRange, row.DailyReward, row.SeasonReward));

    protected override IEnumerable<ContestBox> Boxes => TableManager.GetArenaAdvanced().Values.Where(row => row.Reward != "")
        .Select(row => new ContestBox(row.Id, Goal.Points, row.Integral, row.Reward));

    [Handles("logic-arena_activityinfo", Function = Function)]
    S2C_ArenaActivityInfo Info(Player player, C2S_ArenaActivityInfo request) => new()
    {
        GroupID = OnlyGroup, BeginAt = BeginAt, EndAt = EndAt, CloseAt = CloseAt, Chances = DescribeChances(player),
        SelfRank = Describe(player, RankingOf(player).Own), SelfMaxScore = MostPointsOf(player),
        RankList = { PageOf(player, request.Start, request.Count) }, ClaimedIDs = { RecordOf(player).Week.ClaimedBoxes },
    };

    [Handles("logic-arena_stage_reward", Function = Function)]
    S2C_ArenaStageReward Claim(Player player, C2S_ArenaStageReward request) =>
        new() { Rewards = { ClaimBox(player, request.RewardID, ErrorCode.ArenaStageNotReached) } };

    [Handles("logic-arena_ranklist", Function = Function)]
    S2C_ArenaRankList OnRankList(Player player, C2S_ArenaRankList request) => RankList(player, request);

    [Handles("logic-arena_challengelogs", Function = Function)]
    S2C_ArenaChallengeLogs OnLogs(Player player, C2S_ArenaChallengeLogs request) => Logs(player);

    [Handles("logic-arena_targets", Function = Function)]
    S2C_ArenaTargets OnTargets(Player player, C2S_ArenaTargets request) => Targets(player);

    [Handles("logic-arena_buy_challengechanges", Function = Function)]
    S2C_BuyChallengeChances OnBuy(Player player, C2S_BuyChallengeChances request) => Buy(player);

    [Handles("logic-arena_target_info", Function = Function)]
    S2C_ArenaTargetInfo OnTargetInfo(Player player, C2S_ArenaTargetInfo request) => TargetInfo(player, request);

    [Handles("logic-arena_challenge", Function = Function)]
    S2C_ArenaChallenge OnChallenge(Player player, C2S_ArenaChallenge request) => Challenge(player, request);

    [Handles("logic-arena_challenge_end", Function = Function)]
    S2C_ArenaChallengeEnd OnEnd(Player player, C2S_ArenaChallengeEnd request) => End(player, request);
}
