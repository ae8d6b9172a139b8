using Logic;

namespace OrvGame;

/// <summary>The fight that the player is in, or was in last, as attacker or defender.</summary>
public sealed record ArenaNFTBattleStatus(string AttackerId, string DefenderId, long StartTime, long EndTime,
    NFTBattleStatus BattleStatus);

// From the rivals on offer to the log.
public sealed partial class ArenaNFTProxy
{
    const string EndKey = "nft_arena_challenge_end";

    (string nftBattleId, int nftSeasonId, int nftLoopId) mFight = ("", 0, 0);
    string mTargetId = "";
    int mTargetRank, mSelfRank;

    /// <summary>The best placed first.</summary>
    public List<NFTArenaTarget> ChallengeTargets { get; private set; } = [];

    public List<NFTArenaChallengeLog> ChallengeLogs { get; private set; } = [];

    public ArenaNFTBattleStatus BattleStatus { get; private set; } = new("", "", 0, 0, NFTBattleStatus.BattleNone);

    /// <summary>Names the attack that was granted last.</summary>
    public string BattleId => mFight.nftBattleId;

    /// <summary>A fight whose end is never heard of is over with its time.</summary>
    public bool IsBusy => BattleStatus.BattleStatus is NFTBattleStatus.BattleStart or NFTBattleStatus.BattleRunning
        && Player.GetTimeStamp() < BattleStatus.EndTime;

    /// <summary>The player has moved since the rivals were offered.</summary>
    public bool IsRankChanged => mSelfRank != SelfRank;

    /// <summary>The text of what the client itself knows to stand against a fight; null when nothing does.</summary>
    public string? Objection => IsBusy ? "ui_nft_arena_challenge_error1" : IsRankChanged ? "ui_nft_arena_challenge_error3" : null;

    public void C2S_ChallengeTargets(Action? stored = null, Sending? how = null) =>
        Request.Send<S2C_NFTArenaTargets>(new C2S_NFTArenaTargets(), "nft_arena_targets", reply =>
        {
            // An attack that the server tells of ahead of this reply is in the offer already.
            mSelfRank = SelfRank;
            ChallengeTargets = [.. reply.Targets.OrderBy(target => target.Rank)];
            stored?.Invoke();
        }, how);

    public void C2S_ArenaTargetInfo(string targetId, int targetRank, Action<S2C_NFTArenaTargetInfo> answered)
    {
        (mTargetId, mTargetRank) = (targetId, targetRank);
        Request.Send(new C2S_NFTArenaTargetInfo { TargetID = targetId, TargetRank = targetRank }, "nft_arena_target_info",
            answered);
    }

    /// <summary>Asks to fight the rival who was last looked at.</summary>
    public void C2S_ArenaChallenge(Action<S2C_NFTArenaChallenge> answered) => Request.Send<S2C_NFTArenaChallenge>(
        new C2S_NFTArenaChallenge { TargetID = mTargetId, TargetRank = mTargetRank }, "nft_arena_challenge", reply =>
        {
            ActivityInfo.Chances = reply.Chances ?? ActivityInfo.Chances;
            if (reply.CanChallenge)
            {
                var (now, limit) = (Player.GetTimeStamp(), TableManager.GetConfig().Arena3v3MaxTimeClient * 1000L);
                BattleStatus = new(Player.UserId, mTargetId, now, now + limit, NFTBattleStatus.BattleRunning);
                mFight = (reply.BattleId, ActivityInfo.CurSeason, ActivityInfo.CurLoop);
            }
            Fresh(RedDotEnum.Root_Challenge_NFTArena_Challenge);
            answered(reply);
        }, Sending.Insistent);

    /// <summary>Tells the player why the server allows no fight.</summary>
    public void TellRefusal(NFTChallengeFailReason reason)
    {
        if (Ladders.RefusalKey(reason) is { } key) Toast(key);
        if (reason == NFTChallengeFailReason.ReasonNoChallengeChance) C2S_ActivityInfo(Sending.WhenConnected, Redraw);
    }

    /// <summary>Reports the attack that was granted last.</summary>
    public void C2S_ArenaChallengeEnd(NFTBattleResult result, Dictionary<int, int> killUnits, Sending how,
        Action<S2C_NFTArenaChallengeEnd> booked, Action<ErrorCode>? failed = null)
    {
        var report = new C2S_NFTArenaChallengeEnd
        {
            Result = result, BattleId = mFight.nftBattleId, SeasonId = mFight.nftSeasonId, LoopId = mFight.nftLoopId,
            KilledUnits = { killUnits },
        };
        Request.Send<S2C_NFTArenaChallengeEnd>(report, EndKey, reply =>
        {
            Player.MergeBags(reply.Rewards, setCurrencyAnimationData: false, tryAddSoldiersToFormation: true);
            MoveTo(reply.SelfRank == 0 ? SelfRank : reply.SelfRank);
            EndFight();
            booked(reply);
            Duels.CountRewards(reply.Rewards);
        }, how, code =>
        {
            EndFight();
            // These have a tip, which the player reads before the field is left.
            if (code is not (ErrorCode.AccountDeleted or ErrorCode.ActivityInvalidBattleId)) failed?.Invoke(code);
        });

        void EndFight() => BattleStatus = BattleStatus with
        {
            BattleStatus = result == NFTBattleResult.Timeout ? NFTBattleStatus.BattleOverTime : NFTBattleStatus.BattleEnded,
        };
    }

    /// <summary>The player has left a running fight, which counts as lost.</summary>
    public void ExitBattle(Action booked, Action<ErrorCode> failed) =>
        C2S_ArenaChallengeEnd(NFTBattleResult.Fail, [], Sending.Insistent, _ => booked(), failed);

    public void C2S_ChallegeLogs(bool showLoading, Action? stored = null) =>
        Request.Send<S2C_NFTArenaChallengeLogs>(new C2S_NFTArenaChallengeLogs(), "nft_arena_challenge_logs", reply =>
        {
            ChallengeLogs = [.. reply.Logs];
            Fresh(RedDotEnum.Root_Challenge_NFTArena_BattleLog);
            stored?.Invoke();
        }, Sending.CoveredIf(showLoading));

    /// <summary>The player has seen the logs that are held; older ones are forgotten.</summary>
    public void RecordAllBattleLogs()
    {
        UserDataManager.Instance.ResetBattleLogData(ChallengeLogs.ConvertAll(log => log.BattleId));
        Fresh(RedDotEnum.Root_Challenge_NFTArena_BattleLog);
    }

    public bool CheckHasBattleLogNotShow() =>
        TakesPart && ChallengeLogs.Exists(log => !UserDataManager.Instance.IsBattleLogShown(log.BattleId));

    [RedDotLeaf(RedDotEnum.Root_Challenge_NFTArena_BattleLog)]
    static int? CountLogs() => Instance.CheckHasBattleLogNotShow() ? 1 : 0;

    void RegisterFights()
    {
        Request.Hear<S2C_NFTArenaNotifyBattle>("nft_arena_notify_battle", NotifyNFTBattle);
        Request.Refusals("nft_arena_targets", _ => "ui_nft_arena_challenge_error5");
        Request.Refusals(EndKey, _ => "ui_arena_fight_uncounted");
        Request.OnRefusal(EndKey, ErrorCode.ActivityInvalidBattleId,
            () => BattleWays.LeaveAfterTip("ui_nft_arena_challenge_error4"));
        Duels.LeaveIfOpponentIsGone(EndKey);
    }

    // An attack that the server holds open while the player is not on its field was cut short, and is lost.
    void ReportInterruptedFight()
    {
        var isOnField = LoadBattleSceneCommand.fighting && Battle.Instance.LoadBattleInfos.battleType == BattleType.NTFAttack;
        if (ActivityInfo.CurrentBattleID == "" || isOnField) return;
        mFight = (ActivityInfo.CurrentBattleID, ActivityInfo.CurSeason, ActivityInfo.CurLoop);
        C2S_ArenaChallengeEnd(NFTBattleResult.Fail, [], Sending.ForResult, _ => Redraw());
    }

    void NotifyNFTBattle(S2C_NFTArenaNotifyBattle push)
    {
        BattleStatus = new(push.AttackerId, push.DefenderId, push.AttackStartTime, push.AttackEndTime, push.Status);
        if (IsNeedSendRequest || push.Status == NFTBattleStatus.BattleStart || push.DefenderId != Player.UserId) return;
        var hasMoved = SelfRank != push.DefenderRank;
        ActivityInfo.SelfRank?.Rank = push.DefenderRank;
        if (hasMoved && RankList.Rows.Count > 0) StagedRequests.Send(() => RankList.Renew());
        Redraw();
        StagedRequests.Send(() => C2S_ChallegeLogs(showLoading: false));
    }

    void MoveTo(int rank)
    {
        ActivityInfo.SelfRank?.Rank = rank;
        RankList.DropIfNear(SelfRank);
    }
}
