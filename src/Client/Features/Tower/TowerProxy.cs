using Logic;
using OrvTable;

namespace OrvGame;

/// <summary>How far the player and the others have climbed the Beacon Tower, and the requests that change or show it.</summary>
[RegisteredProxy(8)]
public sealed class TowerProxy : Proxy<TowerProxy>
{
    public const string NAME = "TowerLottery", UnlockKey = "tower";

    const int SecondsToRefresh = 900, FloorsOfRequest = 31, FirstRanks = 50, FurtherRanks = 51;

    // By reward floor: who was there first.
    readonly Dictionary<int, TowerOtherUserInfo> towerOtherUserInfo = [];
    readonly RankPages<TowerOtherUserInfo> mRanks = new((held, answer) => C2SRankList(held, Sending.Uncovered, answer));
    int refreshSeconds;

    public override string ProxyName => NAME;

    /// <summary>None until the server has answered once; everything that leads into the tower waits for that.</summary>
    public S2C_TowerInfo? TowerInfo { get; private set; }

    /// <summary>The floor that the page has last shown as the one to fight. It shows the climb from there.</summary>
    public int OldFloor { get; private set; }

    public IReadOnlyList<TowerOtherUserInfo> rankList => mRanks.Rows;

    /// <summary>The floor to fight next.</summary>
    public int CurrentFloor => Info.SelfInfo.Level + 1;

    public static int MaxFloor => TableManager.GetTower().Count;

    public bool IsNeedSendRequest => TowerInfo == null;

    S2C_TowerInfo Info => TowerInfo ?? throw new InvalidOperationException("Nothing is known of the tower yet.");

    public override void OnRegister() => Request.Refusals("tower_take_rewards", _ => "ui_tower_taken");

    public void C2SInfo(Action? callback, Sending how) => Request.Send<S2C_TowerInfo>(new C2S_TowerInfo(), "tower_info", reply =>
    {
        (TowerInfo, refreshSeconds) = (reply, 0);
        UpdateFloorState();
        callback?.Invoke();
        FreshRedDot();
    }, how);

    public void WhenKnown(Action then)
    {
        if (IsNeedSendRequest) C2SInfo(then, Sending.Covered);
        else then();
    }

    /// <summary>Once a second: rivals climb too, and may open a reward.</summary>
    public void CheckAutoRefresh()
    {
        if (!UnlockSystemHelper.IsTowerUnlock() || ++refreshSeconds < SecondsToRefresh) return;
        refreshSeconds = 0;
        if (!UIManager.Instance.IsUIShown<TowerMainUI>()) C2SInfo(null, Sending.Uncovered);
    }

    public void UpdateFloorState() => OldFloor = CurrentFloor;

    public void C2SClimb(int levelIdx, IDictionary<int, int> killUnits, Action<S2C_TowerClimb> callback,
        Action<ErrorCode> failed) =>
        Request.Send<S2C_TowerClimb>(new C2S_TowerClimb { LevelIdx = levelIdx, KilledUnits = { killUnits } }, "tower_climb",
            reply =>
            {
                ReadClimb(reply, setCurrencyAnimationData: true);
                callback(reply);
            }, Sending.ForResult, failed);

    public void ReadClimb(S2C_TowerClimb climb, bool setCurrencyAnimationData)
    {
        Info.SelfInfo = climb.SelfInfo;
        PlayerProxy.Instance.MergeBags(climb.Rewards, setCurrencyAnimationData, tryAddSoldiersToFormation: true);
        if (Info.MaxLevel >= climb.SelfInfo.Level) return;
        Info.MaxLevel = climb.SelfInfo.Level;
        FreshRedDot();
    }

    /// <summary>Begins the ranking anew. A page that is still on its way is not added to it.</summary>
    public void LoadFirstRanks(Action loaded) => C2SRankList([], Sending.Covered, page =>
    {
        if (page == null) return;
        mRanks.Reset(page);
        loaded();
    });

    /// <summary>Fetches the places anew that are held.</summary>
    public void RenewRanks() => mRanks.Renew();

    /// <param name="loadFinished">Also runs when the request fails.</param>
    public void LoadMoreRank(Action loadFinished) => mRanks.LoadMore(loadFinished);

    public void ClearTowerOtherUserInfo() => towerOtherUserInfo.Clear();

    /// <summary>Asks who was first on the next reward floors, if any such are missing.</summary>
    public void LoadFirstPlayers(Action loaded, Sending how, Action? failed = null)
    {
        var request = new C2S_TowerRewardsInfo { LevelIdxes = { GetRefreshTowerRewardInfoIdx() } };
        if (request.LevelIdxes.Count == 0)
        {
            loaded();
            return;
        }
        Request.Send<S2C_TowerRewardsInfo>(request, "tower_rewards_info", reply =>
        {
            foreach (var record in reply.Infos) towerOtherUserInfo[record.Level] = record;
            loaded();
        }, how, _ => failed?.Invoke());
    }

    /// <param name="corrected">The claim was refused, as after a lost reply, and the server has said what is taken.</param>
    public void C2STowerClaimReward(int level, Action<S2C_TowerTakeRewards> callback, Action corrected) =>
        Request.Send<S2C_TowerTakeRewards>(new C2S_TowerTakeRewards { LevelIdx = { level } }, "tower_take_rewards", reply =>
        {
            Info.TakedLevelIdx.Add(level);
            PlayerProxy.Instance.Gain(reply.Rewards);
            FreshRedDot();
            callback(reply);
        }, onFail: Request.IfRefused(() => C2SInfo(corrected, Sending.Background)));

    /// <summary>Who has passed a floor first.</summary>
    public static void C2STowerLevelPass(int level, Action<S2C_TowerLevelPass> callback) =>
        Request.Send(new C2S_TowerLevelPass { LevelIdx = level }, "tower_level_pass", callback, Sending.Uncovered);

    /// <summary>With what armies a floor was won.</summary>
    public static void C2STowerLevelInfo(int levelIdx, Action<S2C_TowerLevelInfo> callback) =>
        Request.Send(new C2S_TowerLevelInfo { LevelIdx = levelIdx }, "tower_level_info", callback, Sending.Uncovered);

    public TowerOtherUserInfo? GetFirstPlayerOnLevel(int floor) => towerOtherUserInfo.GetValueOrDefault(floor);

    public bool HasClaimedTowerReward(int floor) => Info.TakedLevelIdx.Contains(floor);

    public bool HasCanClaimTowerReward() => !IsNeedSendRequest
        && TableManager.GetTowerSeverReward().Values.Any(row => IsReached(row) && !HasClaimedTowerReward(row.NeedTowerLevel));

    /// <summary>The rewards in their order, up to the first of which it is not yet known who opened it.</summary>
    public List<Tab_TowerSeverReward> GetShowRewardList() => [.. GetSortedRewardList().TakeWhile(row => !LacksFirstPlayer(row))];

    IEnumerable<int> GetRefreshTowerRewardInfoIdx() =>
        GetSortedRewardList().Where(LacksFirstPlayer).Select(row => row.NeedTowerLevel).Take(FloorsOfRequest);

    // What can be claimed, then what nobody has reached, then what is claimed.
    IEnumerable<Tab_TowerSeverReward> GetSortedRewardList() => TableManager.GetTowerSeverReward().Values
        .OrderBy(row => HasClaimedTowerReward(row.NeedTowerLevel) ? 2 : IsReached(row) ? 0 : 1).ThenBy(row => row.Id);

    bool IsReached(Tab_TowerSeverReward row) => row.NeedTowerLevel <= Info.MaxLevel;

    bool LacksFirstPlayer(Tab_TowerSeverReward row) => IsReached(row) && !towerOtherUserInfo.ContainsKey(row.NeedTowerLevel);

    static void C2SRankList(IReadOnlyList<TowerOtherUserInfo> held, Sending how,
        Action<IEnumerable<TowerOtherUserInfo>?> answer)
    {
        var (start, stop) = held is [.., var last] ? (last.Rank + 1, last.Rank + FurtherRanks) : (0, FirstRanks - 1);
        Request.Send<S2C_TowerRange>(new C2S_TowerRange { Start = start, Stop = stop }, "tower_range",
            reply => answer(reply.UserInfo), how, _ => answer(null));
    }

    static void FreshRedDot() => RedDotManager.Instance.FreshRedDot(RedDotEnum.Root_Challenge_Tower_Reward);

    [RedDotLeaf(RedDotEnum.Root_Challenge_Tower_Reward)]
    static int? CountRedDot() => !UnlockSystemHelper.IsTowerUnlock() ? null : Instance.HasCanClaimTowerReward() ? 1 : 0;

    [AfterEnterHome(120)]
    static int AskAfterLogin()
    {
        if (!UnlockSystemHelper.IsTowerUnlock() || UIManager.Instance.CurrentStackTop.Form is ChallengePage) return 0;
        Ask();
        return 1;
    }

    [OnUnlock(UnlockKey, order: 10)]
    static void Ask() => Instance.C2SInfo(null, Sending.Background);
}
