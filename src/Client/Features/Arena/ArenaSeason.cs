using Logic;

namespace OrvGame;

/// <summary>
/// A ring's season as the client knows it, and the requests that both rings share. Their messages are the same on the wire,
/// so one set of classes serves both.
/// </summary>
public abstract class ArenaSeason : Proxy
{
    protected ArenaSeason(RingKind kind) => (Kind, Ranks) = (kind, new(AskRanks));

    public RingKind Kind { get; }

    public RankPages<ArenaTarget> Ranks { get; }

    /// <summary>Null while the season is not known.</summary>
    public ArenaTarget? SelfRank { get; private set; }

    public ArenaChallengeChances Chances { get; private set; } = new();

    /// <summary>In the past while the season is not known.</summary>
    public long EndAt { get; private set; }

    public List<ArenaTarget> ChallengeTargets { get; private set; } = [];

    public List<ArenaChallengeLog> ChallengeLogs { get; private set; } = [];

    /// <summary>The user id of the rival who was last looked at, and so is fought next.</summary>
    public string mTarget { get; private set; } = "";

    /// <summary>The log that the fight with the target pays back; empty for any other fight.</summary>
    public string RevengingLogId { get; private set; } = "";

    public bool IsRevenging => RevengingLogId != "";

    public bool IsOver => EndAt < Player.GetTimeStamp();

    /// <summary>The own place, counted from 1.</summary>
    public int SelfRankIndex => SelfRank?.Place() ?? 0;

    public int Points => SelfRank?.Score ?? 0;

    /// <summary>The player takes part in the season.</summary>
    public abstract bool CanJoin { get; }

    /// <summary>The server has said that nobody fights here now.</summary>
    public virtual bool IsHalted => false;

    public ChancePurchase Purchase => new()
    {
        Prices = Prices,
        Counts = () => (Chances.RemainingChancesToday, Chances.RemainingChancesCanBuyToday),
        Send = C2S_BuyChallengeChances,
    };

    public abstract IEnumerable<ContestGoal> Goals { get; }

    /// <summary>Lights while a goal can be claimed.</summary>
    public abstract RedDotEnum GoalDot { get; }

    /// <summary>What places are paid at the end of each day, and of the season.</summary>
    public abstract IEnumerable<(List<int> Places, string Day, string Season)> PlaceRewards { get; }

    /// <summary>From this place on, all are one.</summary>
    public virtual int LastCountedPlace => int.MaxValue;

    protected static PlayerProxy Player => PlayerProxy.Instance;

    protected abstract ChancePrices Prices { get; }

    protected bool HasGoalToClaim => !IsOver && !IsHalted && Goals.Any(goal => goal.State == ClaimState.Claimable);

    public override void OnRegister()
    {
        Request.Refusals($"{Kind.Key}_targets", _ => "ui_arena_time_out_tips");
        Request.Refusals($"{Kind.Key}_target_info", _ => "ui_arena_target_gone");
        Request.Refusals($"{Kind.Key}_challenge", _ => "ui_arena_tips_29");
        Request.Refusals($"{Kind.Key}_challenge_end", _ => "ui_arena_fight_uncounted");
        Duels.LeaveIfOpponentIsGone($"{Kind.Key}_challenge_end");
        Request.Refusals(Kind.BuyKey, _ => "ui_arena_not_sold");
    }

    /// <summary>Asks for the season unnoticed.</summary>
    public abstract void Refresh();

    /// <summary>Calls back with what the goal has paid.</summary>
    public abstract void Claim(int goal, Action<IList<Item>> paid);

    public void C2S_ChallengeTargets(Action? stored = null, Sending? how = null) =>
        Request.Send<S2C_ArenaTargets>(new C2S_ArenaTargets(), $"{Kind.Key}_targets", reply =>
        {
            ChallengeTargets = reply.Targets.ByPlace();
            stored?.Invoke();
        }, how);

    public void C2S_ChallegeLogs(Action? stored = null, Sending? how = null) =>
        Request.Send<S2C_ArenaChallengeLogs>(new C2S_ArenaChallengeLogs(), Kind.LogsKey, reply =>
        {
            ChallengeLogs = [.. reply.Logs];
            stored?.Invoke();
        }, how);

    public void C2S_ArenaTargetInfo(string targetId, string revengedLog, Action<S2C_ArenaTargetInfo> answered)
    {
        (mTarget, RevengingLogId) = (targetId, revengedLog);
        Request.Send(new C2S_ArenaTargetInfo { TargetID = targetId }, $"{Kind.Key}_target_info", answered);
    }

    public void C2S_ArenaChallenge(Action begun) =>
        Request.Send<S2C_ArenaChallenge>(new C2S_ArenaChallenge(), $"{Kind.Key}_challenge", reply =>
        {
            Chances = reply.Chances ?? new();
            begun();
        }, Sending.Insistent, Request.IfRefused(Refresh));

    /// <summary>Reports the fight with the target, be it a challenge or a revenge.</summary>
    public void C2S_ArenaChallengeEnd(bool isWin, Dictionary<int, int> killUnits, Sending how,
        Action<S2C_ArenaChallengeEnd> booked, Action<ErrorCode> failed)
    {
        var report = new C2S_ArenaChallengeEnd
        {
            TargetID = mTarget, IsWin = isWin, RecordID = RevengingLogId, KilledUnits = { killUnits },
        };
        Request.Send<S2C_ArenaChallengeEnd>(report, $"{Kind.Key}_challenge_end", reply =>
        {
            Player.MergeBags(reply.Rewards, setCurrencyAnimationData: false, tryAddSoldiersToFormation: true);
            MoveTo(reply.SelfRank, reply.SelfScore);
            if (IsRevenging) ChallengeLogs.NoteRevenge(RevengingLogId, isWin);
            booked(reply);
            if (IsRevenging) return;
            Duels.CountRewards(reply.Rewards);
            if (Kind.Type == ArenaType.Arena) Fresh(RedDotEnum.Root_Challenge_Arena_Legend);
        }, how, code =>
        {
            // That refusal has a tip, which the player reads before the field is left.
            if (code != ErrorCode.AccountDeleted) failed(code);
        });
    }

    /// <summary>The player has left a running fight, which counts as lost.</summary>
    public void ExitBattle(Action booked, Action<ErrorCode> failed) =>
        C2S_ArenaChallengeEnd(isWin: false, [], Sending.Insistent, _ => booked(), failed);

    protected static void Fresh(RedDotEnum dot) => RedDotManager.Instance.FreshRedDot(dot);

    /// <summary>Takes the season from its reply, in place of all that was known. A reader of the ranks keeps his place.</summary>
    /// <param name="rows">Its first page; null where the reply brings none.</param>
    protected void Store(long endAt, ArenaChallengeChances? chances, ArenaTarget? own, IReadOnlyList<ArenaTarget>? rows)
    {
        if (endAt != EndAt || rows is []) Ranks.Reset([]);
        (EndAt, Chances, SelfRank) = (endAt, chances ?? new(), own);
        if (rows is { Count: > 0 } || Ranks.Rows.Count > 0) StagedRequests.Send(() => Ranks.Renew(rows));
    }

    protected virtual void MoveTo(int rank, int score)
    {
        if (SelfRank == null) return;
        var moved = Kind.Type == ArenaType.Legend && !IsRevenging ? Math.Min(rank, SelfRank.Rank) : rank;
        (SelfRank.Rank, SelfRank.Score) = (rank, score);
        Ranks.DropIfNear(moved);
    }

    protected void Announce()
    {
        Notify(ApplicationFacade.REFRESH_ARENA_ACTIVITY_DATA);
        Fresh(GoalDot);
        Fresh(RedDotEnum.Root_Challenge_Arena_Legend);
    }

    void C2S_BuyChallengeChances(Action booked) =>
        Request.Send<S2C_BuyChallengeChances>(new C2S_BuyChallengeChances(), Kind.BuyKey, reply =>
        {
            Chances = reply.Chances ?? new();
            Player.ConsumeBags(reply.ConsumeItem);
            Notify(ApplicationFacade.ARENA_REFRESH_CHALLENGE_CHANCE);
            booked();
        }, onFail: Request.IfRefused(Refresh));

    void AskRanks(IReadOnlyList<ArenaTarget> held, Action<IEnumerable<ArenaTarget>?> answer)
    {
        var request = new C2S_ArenaRankList { Start = held.Count == 0 ? 0 : held[^1].Rank + 1, Count = RankPages.PageSize };
        Request.Send<S2C_ArenaRankList>(request, Kind.RanksKey, reply =>
        {
            if (SelfRank != null && reply.RankList.FirstOrDefault(row => row.Base?.UserID == Player.UserId) is { } own)
                (SelfRank.Rank, SelfRank.Score) = (own.Rank, own.Score);
            answer(reply.RankList);
        }, Sending.Uncovered, _ => answer(null));
    }
}
