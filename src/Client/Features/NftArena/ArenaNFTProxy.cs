/*
 * Holds the ring's latest state from the server and derives from it what pages, the tile and the
 * red dots ask for. C2S_ActivityInfo replaces ActivityInfo whole; other replies and pushes change
 * its rank, chances or status in place. The derived properties keep no copy, so they follow at the
 * next read, but views and red dots have to be told through Notify, Redraw or Fresh. AskForAll is
 * the full refresh: the season first, then the rest if the ring is open.
 */
using Logic;
using R3;

namespace OrvGame;

/// <summary>The Triad Ring as the client knows it. This part holds its season, rankings and chances.</summary>
[RegisteredProxy(28)]
public sealed partial class ArenaNFTProxy : Proxy<ArenaNFTProxy>
{
    public const string UnlockKey = "nft_arena", Trophy = "nft_arena_trophy";
    public const int NoRank = -1;

    const string PreRanksKey = "nft_arena_pre_rank_list";

    /// <summary>
    /// Kept so that OnRemove can end the subscription made in OnRegister.
    /// </summary>
    IDisposable? mEntitled;

    /// <summary>
    /// Assigned here because C2S_RankList is an instance method, which a property initializer
    /// cannot refer to. Each list gets the method that loads its further pages.
    /// </summary>
    public ArenaNFTProxy() => (RankList, PreRankList) = (new(C2S_RankList), new(C2S_PreRankList));

    /// <summary>The tile of the challenges is to ask before it shows.</summary>
    public bool NeedSendRequest { get; set; }

    /// <summary>No reply has come yet.</summary>
    public bool IsNeedSendRequest { get; private set; } = true;

    /// <summary>Until the first reply, a season that does not exist.</summary>
    public S2C_NFTArenaActivityInfo ActivityInfo { get; private set; } = new();

    public RankPages<NFTArenaTarget> RankList { get; }

    /// <summary>How the last season ended.</summary>
    public RankPages<NFTArenaTarget> PreRankList { get; }

    public NFTArenaTarget? PreSelfRankInfo { get; private set; }

    public NFTArenaStatus Status => ActivityInfo.Status;

    /// <summary>The page can be entered.</summary>
    public bool IsOpen => Status is not (NFTArenaStatus.ArenaNone or NFTArenaStatus.ArenaEnded);

    /// <summary>
    /// A pause still counts as play: tasks stay claimable and chances keep their red dot, though
    /// PopuBuyChance sells none.
    /// </summary>
    public bool IsInPlay => Status is NFTArenaStatus.ArenaRun or NFTArenaStatus.ArenaPause;

    /// <summary>The loop's time is up, whether the server has said so yet or not.</summary>
    public bool IsOver => Player.GetTimeStamp() >= ActivityInfo.EndAt;

    /// <summary>
    /// NoRank stands for a player whom the server has given no rank entry. Code that sets the rank
    /// changes an existing entry and does not create one.
    /// </summary>
    public int SelfRank => ActivityInfo.SelfRank?.Rank ?? NoRank;

    public int RemainingChance => ActivityInfo.Chances?.RemainingChancesToday ?? 0;

    /// <summary>
    /// Counts is a delegate that reads ActivityInfo when called, so one purchase object sees the
    /// chances change after each buy.
    /// </summary>
    public ChancePurchase Purchase => new()
    {
        Prices = ChancePrices.NftArena,
        Counts = () => (RemainingChance, ActivityInfo.Chances?.RemainingChancesCanBuyToday ?? 0),
        Send = C2S_BuyChallengeChances,
        QuestionKey = "ui_nft_arena_challenge_times_buy",
    };

    /// <summary>The player owns the heroes from a wallet that the ring asks for.</summary>
    public static bool IsNFTHeroCountEnough => TriadRules.Admits(Player.GetNFTHeroList().Select(hero => hero.TempID));

    static PlayerProxy Player => PlayerProxy.Instance;

    /// <summary>
    /// The common condition of the red dots for chances, tasks and logs: without the unlock or the
    /// required heroes none of them lights up.
    /// </summary>
    static bool TakesPart => UnlockSystemHelper.IsNFTArenaUnlock() && IsNFTHeroCountEnough;

    /// <summary>The last place that is counted.</summary>
    public static int GetMaxRank() => TableManager.GetArena3v3Match().Values.LastOrDefault()?.RankRange[1] ?? 0;

    public static string RankText(int rank) => Ladders.PlaceText(rank, GetMaxRank());

    public override void OnRegister()
    {
        Request.Hear<S2C_NoticeActivityNFTStatus>("nft_arena_activity_status", NotifyNFTActivityStatus);
        Request.Refusals("nft_arena_buy_changes", _ => "ui_arena_not_sold");
        RegisterFights();
        RegisterTasks();
        mEntitled = EventManager.GetEvent<NftArenaEntitled>().Subscribe(_ => AskOnUnlock());
    }

    public override void OnRemove() => mEntitled?.Dispose();

    public void C2S_ActivityInfo(Sending how, Action? stored = null, Action<ErrorCode>? failed = null) =>
        Request.Send<S2C_NFTArenaActivityInfo>(new C2S_NFTArenaActivityInfo(), "nft_arena_activity_info", reply =>
        {
            (ActivityInfo, IsNeedSendRequest) = (reply, false);
            // Needs the new ActivityInfo, from which it takes the open battle, season and loop. It
            // therefore comes after the assignment above.
            ReportInterruptedFight();
            stored?.Invoke();
            Notify(ApplicationFacade.REFRESH_NFT_ARENA_ACTIVITY_DATA);
            Fresh(RedDotEnum.Root_Challenge_NFTArena_Challenge);
        }, how, failed);

    /// <summary>Asks unnoticed for the season and, if the ring is open, for its tasks, its logs and the last ranking.</summary>
    public void AskForAll(Action? stored = null) => C2S_ActivityInfo(Sending.WhenConnected, () =>
    {
        // Called before the check, so the caller hears of a closed ring too. The tile relies on
        // this to clear its own request flag.
        stored?.Invoke();
        if (!IsOpen) return;
        Redraw();
        C2S_GetNFTTaskList(showLoading: false);
        C2S_ChallegeLogs(showLoading: false);
        C2S_GetPreRankInfo(showLoading: false);
    });

    /// <summary>The first page of the last season's ranking.</summary>
    public void C2S_GetPreRankInfo(bool showLoading, Action? stored = null) =>
        Request.Send<S2C_NFTArenaPreRankList>(new C2S_NFTArenaPreRankList { Count = RankPages.PageSize }, PreRanksKey, reply =>
        {
            // The request above names no start and so asks from the top; later pages come through
            // C2S_PreRankList.
            PreRankList.Renew(reply.RankList);
            // A reply without an own entry keeps the one already held.
            PreSelfRankInfo = reply.SelfRank ?? PreSelfRankInfo;
            stored?.Invoke();
            Notify(ApplicationFacade.NFT_ARENA_PRERANK_REFRESH);
        }, Sending.CoveredIf(showLoading));

    /// <summary>What the add buttons do.</summary>
    public void PopuBuyChance()
    {
        if (Status == NFTArenaStatus.ArenaPause) Toast("ui_nft_arena_time_out_tips1");
        else Purchase.Offer();
    }

    public bool CheckHasLeftChallengeTimes() => TakesPart && IsInPlay && RemainingChance > 0;

    [RedDotLeaf(RedDotEnum.Root_Challenge_NFTArena_Challenge)]
    static int? CountChances() => Instance.CheckHasLeftChallengeTimes() ? 1 : 0;

    // The tile of the challenges asks for itself.
    [AfterEnterHome(81)]
    static int AskAfterLogin()
    {
        if (UnlockSystemHelper.IsNFTArenaUnlock() && UIManager.Instance.CurrentStackTop.Form is not ChallengePage)
            Instance.AskForAll();
        return 1;
    }

    [OnNewDay(80)]
    static int AskOnNewDay()
    {
        if (!UnlockSystemHelper.IsNFTArenaUnlock()) return 0;
        // The tasks wait for this reply, because IsOpen has to be judged by the new day's status
        // and not by the one held before.
        Instance.C2S_ActivityInfo(Sending.WhenConnected, () =>
        {
            Redraw();
            if (Instance.IsOpen) Instance.C2S_GetNFTTaskList(showLoading: false);
        });
        return 1;
    }

    [OnUnlock(UnlockKey, order: 12)]
    static void AskOnUnlock() => Instance.C2S_ActivityInfo(Sending.Background);

    static void Fresh(RedDotEnum dot) => RedDotManager.Instance.FreshRedDot(dot);

    static void Redraw() => Notify(ApplicationFacade.NFT_ARENA_REFRESH_ACTIVITY);

    /// <summary>
    /// The rank after which the next page starts. If the held rows end at rank 40, the request
    /// carries Start = 40; with no rows it carries 0 and asks from the top.
    /// </summary>
    static int LastRankOf(IReadOnlyList<NFTArenaTarget> rows) => rows.Count == 0 ? 0 : rows[^1].Rank;

    static void C2S_PreRankList(IReadOnlyList<NFTArenaTarget> held, Action<IEnumerable<NFTArenaTarget>?> answer) =>
        Request.Send<S2C_NFTArenaPreRankList>(
            new C2S_NFTArenaPreRankList { Start = LastRankOf(held), Count = RankPages.PageSize }, PreRanksKey,
            reply => answer(reply.RankList), Sending.Uncovered, _ => answer(null));

    void C2S_RankList(IReadOnlyList<NFTArenaTarget> held, Action<IEnumerable<NFTArenaTarget>?> answer)
    {
        var request = new C2S_NFTArenaRankList { Start = LastRankOf(held), Count = RankPages.PageSize };
        Request.Send<S2C_NFTArenaRankList>(request, "nft_arena_rank_list", reply =>
        {
            // The page may show a newer own rank than the one held. Taking it over can make
            // IsRankChanged true, and then no challenge is sent until the rivals have been asked
            // for again.
            if (reply.RankList.FirstOrDefault(row => row.Base?.UserID == Player.UserId) is { } own)
                ActivityInfo.SelfRank?.Rank = own.Rank;
            // A failed request answers null, which the list can tell from a page without rows.
            answer(reply.RankList);
        }, Sending.Uncovered, _ => answer(null));
    }

    void C2S_BuyChallengeChances(Action booked) =>
        Request.Send<S2C_NFTArenaBuyChances>(new C2S_NFTArenaBuyChances(), "nft_arena_buy_changes", reply =>
        {
            // Stored before Fresh and Redraw, since the red dot and the views read the chances
            // from here. A refused purchase asks for the whole activity info instead.
            ActivityInfo.Chances = reply.Chances;
            Fresh(RedDotEnum.Root_Challenge_NFTArena_Challenge);
            Redraw();
            Player.ConsumeBags(reply.ConsumeItem);
            booked();
        }, onFail: Request.IfRefused(() => C2S_ActivityInfo(Sending.Background, Redraw)));

    void NotifyNFTActivityStatus(S2C_NoticeActivityNFTStatus notice)
    {
        // Before the first reply there is no known status to compare with, and a repeated status
        // changes nothing.
        if (IsNeedSendRequest || notice.Status == Status) return;
        // Announces only an end that comes no later than EndAt. With EndAt at 1000, a notice at
        // 900 is announced and one at 1001 is not.
        if (notice.Status == NFTArenaStatus.ArenaEnded && ActivityInfo.EndAt >= Player.GetTimeStamp())
            Notify(ApplicationFacade.NFT_ARENA_ACTIVITY_STATUS_END);
        // Compares with the old Status, so it must run before that is overwritten below. Going
        // from ArenaPause to ArenaRun counts as a beginning; ArenaReadyStart does so only after
        // ArenaEnded.
        var begins = notice.Status == NFTArenaStatus.ArenaRun
            || notice.Status == NFTArenaStatus.ArenaReadyStart && Status == NFTArenaStatus.ArenaEnded;
        // The ranking is emptied when the reply arrives, not now, so the old rows stay up while
        // the request is under way.
        if (begins && UnlockSystemHelper.IsNFTArenaUnlock()) AskForAll(() => RankList.Reset([]));
        ActivityInfo.Status = notice.Status;
        Notify(ApplicationFacade.REFRESH_NFT_ARENA_ACTIVITY_DATA);
        Notify(ApplicationFacade.NFT_ARENA_STATUS_CHANGED);
        Fresh(RedDotEnum.Root_Challenge_NFTArena_Challenge);
        C2S_GetNFTTaskList(showLoading: false);
    }
}
