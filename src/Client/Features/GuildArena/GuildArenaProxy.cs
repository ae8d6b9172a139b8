using Logic;
using static Logic.GuildArenaState;

namespace OrvGame;

/// <summary>The Banner War as the client knows it. Its state moves only by the server's word.</summary>
[RegisteredProxy(40)]
public sealed partial class GuildArenaProxy : Proxy<GuildArenaProxy>
{
    /// <summary>The drawing of the war's points.</summary>
    public const string Emblem = "icons/war_points";

    const int NoRank = -1;

    public GuildArenaProxy() => Ranks = new(AskRanks);

    /// <summary>Null before the first reply, and without a guild.</summary>
    public S2C_GuildArenaInfo? ActivityInfo { get; private set; }

    /// <summary>The ladder of the whole group, as far as it is loaded.</summary>
    public RankPages<GuildArenaMemberData> Ranks { get; }

    public GuildArenaMemberData? SelfMemberData { get; private set; }

    /// <summary>The best placed first.</summary>
    public List<GuildArenaMemberData> ChallengeTargets { get; private set; } = [];

    public List<GuildArenaMatchGuildData> GuildMatchList { get; private set; } = [];

    /// <summary>The guilds of the group, the best first.</summary>
    public List<GuildArenaGuildData> GuildDataList { get; private set; } = [];

    /// <summary>The newest first.</summary>
    public List<GuildArenaChallengeLog> ChallengeLogs { get; private set; } = [];

    // Of the fighter who was last looked at, and so is fought next.
    public string TargetId { get; private set; } = "";
    public string TargetGuildCode { get; private set; } = "";
    public int BattleTargetRank { get; private set; }

    /// <summary>The own place when the targets were told.</summary>
    public int BattleSelfRank { get; private set; }

    public int SelfRank => SelfMemberData?.Rank ?? NoRank;

    public bool IsRankChanged => BattleSelfRank != SelfRank;

    public bool IsNeedSendRequest => ActivityInfo == null;

    public int RemainingChance => ActivityInfo?.RemainingChancesToday ?? 0;

    public int RemainingBuyChance => ActivityInfo?.RemainingChancesCanBuyToday ?? 0;

    public bool IsRunning => ActivityInfo?.State == GuildArenaRunning;

    /// <summary>The fights go on, or are being counted.</summary>
    public bool HasBegun => ActivityInfo?.State is GuildArenaRunning or GuildArenaCd;

    public bool IsFightOver => Now >= (ActivityInfo?.FightEndAt ?? 0);

    /// <summary>The week has turned. The info may already tell of the next one.</summary>
    public bool IsClosed => ActivityInfo is { } info && (Now >= info.CloseAt || !HasBegun);

    /// <summary>The own guild's place in its group; 0 while that is not known.</summary>
    public int GuildRank => GuildDataList.FindIndex(row => IsOwn(row.Base)) + 1;

    /// <summary>The chests for the week's fights, in rising order.</summary>
    public IEnumerable<ContestGoal> Boxes =>
        from row in TableManager.GetGuildArenaTask().Values
        let target = ItemHelper.ParseItemStrToIntList(row.Condition) is [[_, var fights], ..] ? fights : 0
        let count = ActivityInfo?.ChallengeTimes ?? 0
        let state = count < target ? ClaimState.Running
            : ActivityInfo?.ClaimedBoxIds.Contains(row.Id) == true ? ClaimState.Claimed
            : ClaimState.Claimable
        select new ContestGoal(row.Id, I18N.T(row.Desc, "num", target), count, target, row.Reward, state);

    public ChancePurchase Purchase => new()
    {
        Prices = ChancePrices.GuildArena,
        Counts = () => (RemainingChance, RemainingBuyChance),
        Send = C2S_BuyChallengeChances,
        QuestionKey = "ui_nft_arena_challenge_times_buy",
    };

    static PlayerProxy Player => PlayerProxy.Instance;

    static long Now => Player.GetTimeStamp();

    static bool IsInGuild => GuildProxy.Instance.playerGuildBase != null;

    public static bool IsOwn(GuildBase guild) => guild.GuildId == GuildProxy.Instance.playerGuildBase?.GuildId;

    public override void OnRegister()
    {
        Request.Hear<S2C_GuildArenaNotifyState>("guild_arena_notify_state", push => NotifyGuildArenaState(push.State));
        Request.QuietRefusals(EndKey, ErrorCode.InvalidRequest);
    }

    public bool CheckGuildUnEnroll() => ActivityInfo is { State: GuildArenaUnEnroll } info && Now < info.EnrollEndAt
        && IsInGuild && GuildJob.IsOfficer(GuildProxy.Instance.OwnJob);

    public bool CheckHasLeftChallengeTimes() => IsRunning && RemainingChance > 0;

    public bool CheckHasCanClaimTaskBox() => HasBegun && Boxes.Any(box => box.State == ClaimState.Claimable);

    /// <summary>What the add buttons do.</summary>
    public void PopuBuyChance()
    {
        if (IsFightOver) Toast("ui_nft_arena_time_out_tips1");
        else Purchase.Offer();
    }

    [RedDotLeaf(RedDotEnum.Root_Territory_Guild_Activity_Arena_UnEnroll, HasDeadline = true)]
    static int? CountEnrolment() => Instance.CheckGuildUnEnroll() ? 1 : 0;

    [RedDotLeaf(RedDotEnum.Root_Territory_Guild_Activity_Arena_Challenge)]
    static int? CountChances() => Instance.CheckHasLeftChallengeTimes() ? 1 : 0;

    [RedDotLeaf(RedDotEnum.Root_Territory_Guild_Activity_Arena_TaskBox)]
    static int? CountBoxes() => Instance.CheckHasCanClaimTaskBox() ? 1 : 0;

    [AfterEnterHome(170)]
    static int AskAfterLogin()
    {
        Instance.C2S_GuildArenaInfo(Instance.CatchUp);
        return 1;
    }

    [OnNewDay(92)]
    static int AskAtDawn()
    {
        Instance.C2S_GuildArenaInfo(how: Sending.WhenConnected);
        return IsInGuild ? 1 : 0;
    }

    [WithMainScreens]
    static void FollowGuild() => ApplicationFacade.Instance.RegisterMediator(new WarMembership());

    // A fight that is open before this run of the game has met anybody was left unfinished by an earlier one.
    void CatchUp(S2C_GuildArenaInfo info)
    {
        if (info.CurrentBattleID != "" && TargetId == "")
        {
            mCurrentBattleId = info.CurrentBattleID;
            // By now the player may look at the ladder.
            C2S_ArenaChallengeEnd(GuildArenaBattleResult.GuildArenaFail, [], Sending.ForResult, _ => Ranks.Renew());
        }
        if (IsRunning && !IsFightOver) C2S_ChallegeLogs(Sending.Uncovered);
    }

    void NotifyGuildArenaState(GuildArenaState state)
    {
        if (ActivityInfo is not { } info || info.State == state) return;
        info.State = state;
        Notify(ApplicationFacade.GUILD_ARENA_STATUS_CHANGED);
        C2S_GuildArenaInfo(); // each state moves the deadlines
    }

    void ChangeGuild()
    {
        (ActivityInfo, SelfMemberData) = (null, null);
        (ChallengeTargets, GuildMatchList, GuildDataList, ChallengeLogs) = ([], [], [], []);
        Ranks.Reset([]);
        C2S_GuildArenaInfo();
    }

    /// <summary>What is known of the war belongs to one guild.</summary>
    sealed class WarMembership : Mediator
    {
        public override void OnRegister() => On(ApplicationFacade.GUILD_MEMBERSHIP_CHANGED, () => Instance.ChangeGuild());
    }
}
