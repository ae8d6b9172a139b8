/*
 * Keeps the state of the Ring of Shields and sends its requests for the season and for point
 * rewards. Replies pass through Keep, which replaces the stored reply, the claimed goals and the
 * base class's season data together; Announce follows, so listeners meet the new state. Claim and
 * MoveTo then adjust that state locally between replies. The static methods at the end ask for
 * both rings after login, on a new day and on unlocking.
 */
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>The Ring of Shields: its season, which also times the High Ring's page, and its rewards for points.</summary>
[RegisteredProxy(2)]
public sealed class ArenaProxy() : ArenaSeason(sKind)
{
    public const string UnlockKey = "arena";

    const string InfoKey = "arena_activityinfo";

    static readonly RingKind sKind =
        new(ArenaType.Arena, "arena", BattleType.PVP, BattleType.ArenaFormationEditor, "arena_trophy", Colour.White)
        {
            RanksKey = "arena_ranklist", LogsKey = "arena_challengelogs", BuyKey = "arena_buy_challengechanges",
            HelpKeys = ("ui_arena_lab_17", "ui_arena_lab_18"),
        };

    public static ArenaProxy Instance => Registered<ArenaProxy>();

    /// <summary>The last reply as it came; null before the first, and while the server prepares a season.</summary>
    public S2C_ArenaActivityInfo? ActivityInfo { get; private set; }

    public List<int> RewardsClaimed { get; private set; } = [];

    /// <summary>The tile of the challenges is to ask before it shows.</summary>
    public bool NeedSendRequest { get; set; }

    /// <summary>
    /// Depends only on a stored reply, so Keep(null) closes the ring to the player.
    /// </summary>
    public override bool CanJoin => ActivityInfo != null;

    public override RedDotEnum GoalDot => RedDotEnum.Root_Challenge_Arena_Reward_Normal;

    /// <summary>
    /// Progress is measured by MostPoints, not the current score. With a best of 1200, a goal at
    /// 1000 stays reached after the score falls to 950.
    /// </summary>
    public override IEnumerable<ContestGoal> Goals =>
        from row in TableManager.GetArenaAdvanced().Values
        where row.Reward != ""
        let state = TaskLists.StateOf(reached: MostPoints >= row.Integral, claimed: RewardsClaimed.Contains(row.Id))
        select new ContestGoal(row.Id, I18N.T("ui_arena_lab_23", "num", row.Integral), MostPoints, row.Integral, row.Reward,
            state);

    public override IEnumerable<(List<int> Places, string Day, string Season)> PlaceRewards =>
        TableManager.GetArenaRankReward().Values.Select(row => (row.RankRange, row.DailyReward, row.SeasonReward));

    /// <summary>What the player has once reached this week; later defeats take neither goals nor the High Ring away.</summary>
    public int MostPoints => ActivityInfo?.SelfMaxScore ?? 0;

    public bool HasPointsForLegend => MostPoints >= TableManager.GetConfig().LegendArenaJoinInCondition;

    protected override ChancePrices Prices => ChancePrices.Arena;

    public override void OnRegister()
    {
        base.OnRegister();
        // A closed season is refused rather than answered, so the old state must be emptied here
        // before anyone is told; otherwise CanJoin would stay true.
        Request.OnRefusal(InfoKey, ErrorCode.ArenaSeasonClosed, () =>
        {
            Keep(null);
            Announce();
            Notify(ApplicationFacade.CHALLENGE_ITEM_CLOSED_NOTIFICATION, ChallengeEntry.ARENA);
        });
        Request.OnRefusal("arena_stage_reward", ErrorCode.ArenaStageNotReached,
            () => NetworkConnectionErrorCodeHandler.CommonTips("logic_arena_stage_reward_2100"));
        // The season is asked for again first, and the battle is left only once that reply has
        // been stored.
        Request.OnRefusal("arena_challenge", ErrorCode.ActivityEnd, () =>
            C2S_ActivityInfo(Sending.Background, () => BattleWays.LeaveAfterTip("ui_arena_tips_29")));
    }

    public void C2S_ActivityInfo(Sending how, Action? stored = null, Action<ErrorCode>? failed = null) =>
        Request.Send<S2C_ArenaActivityInfo>(new C2S_ArenaActivityInfo { Count = RankPages.PageSize }, InfoKey, reply =>
        {
            // Stored before the callback runs, because callers read ActivityInfo and the standing
            // in it. Announce comes last.
            Keep(reply);
            stored?.Invoke();
            Announce();
        }, how, failed);

    public override void Refresh() =>
        C2S_ActivityInfo(Sending.Background, () => Notify(ApplicationFacade.ARENA_REFRESH_ACTIVITY));

    /// <summary>
    /// On success the goal is marked as claimed and the items are credited before the red dot is
    /// refreshed and paid is called, so both find the new state. A refusal asks for the season
    /// again, as the local state may be out of date.
    /// </summary>
    public override void Claim(int goal, Action<IList<Item>> paid) =>
        Request.Send<S2C_ArenaStageReward>(new C2S_ArenaStageReward { RewardID = goal }, "arena_stage_reward", reply =>
        {
            RewardsClaimed.Add(goal);
            Player.Gain(reply.Rewards);
            Fresh(GoalDot);
            paid(reply.Rewards);
        }, onFail: Request.IfRefused(Refresh));

    protected override void MoveTo(int rank, int score)
    {
        base.MoveTo(rank, score);
        // The best score only rises: from 1500, a fall to 1480 leaves 1500, and a win to 1520
        // raises it. Before the first reply there is nothing to update.
        ActivityInfo?.SelfMaxScore = Math.Max(MostPoints, score);
    }

    [RedDotLeaf(RedDotEnum.Root_Challenge_Arena_Reward_Normal, HasDeadline = true)]
    static int? CountRewards() => UnlockSystemHelper.IsArenaUnlock() ? Instance.HasGoalToClaim ? 1 : 0 : null;

    // The tile of the challenges asks for itself.
    [AfterEnterHome(90)]
    static int AskAfterLogin()
    {
        // The comparison is strict: with an unlock level of 10, a player at level 11 isn't asked
        // for yet, one at 12 is.
        if (UnlockSystemHelper.GetFunctionUnlockLevel(UnlockKey) < Player.CurrentLevel.Value - 1
            && UIManager.Instance.CurrentStackTop.Form is not ChallengePage) AskForBothRings();
        return 1;
    }

    [OnNewDay(10)]
    static int BeginDay()
    {
        // A locked arena sends nothing and returns 0; otherwise both rings are asked and 1 is
        // returned.
        if (!UnlockSystemHelper.IsArenaUnlock()) return 0;
        AskForBothRings();
        return 1;
    }

    [OnUnlock(UnlockKey, order: 7)]
    static void AskForBothRings()
    {
        Instance.Refresh();
        LegendArenaProxy.Instance.Refresh();
    }

    /// <summary>
    /// Null clears everything: no claimed goals, an end time of 0 and an empty ranking. The claimed
    /// ids are copied into a new list, so Claim can add to it without changing the stored reply.
    /// </summary>
    void Keep(S2C_ArenaActivityInfo? info)
    {
        (ActivityInfo, RewardsClaimed) = (info, [.. info?.ClaimedIDs ?? []]);
        Store(info?.EndAt ?? 0, info?.Chances, info?.SelfRank, [.. info?.RankList ?? []]);
    }
}
