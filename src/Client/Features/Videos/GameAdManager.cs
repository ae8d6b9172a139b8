using OrvEngine;
using R3;

namespace OrvGame;

/// <summary>Keeps a video loaded, shows it for a feature, and calls back when the player has earned its reward.</summary>
public sealed class GameAdManager : ComponentSingleton<GameAdManager>
{
    const int TimedRetries = 2;
    const float SecondsBeforeRetry = 3;

    bool initSucceed, mRvAdsLoading;
    int mRvLoadedFailCount, mRvAdsRequestRetryLoadCount;
    RvAdsPlacementType mCurrentRvAdsPlaceType = RvAdsPlacementType.None;
    Action? onEarnedRewardEvent;

    public enum RvAdsPlacementType { Battle, BoxHero, BoxSoilder, None, Shop, LuckyWheel }

    public enum RvAdsStatus { FailedDisplay, DisplayedAd, ClosedAd, ClickedAd, PlayCompleted }

    /// <summary>A video is known to be loaded.</summary>
    public ReactiveProperty<bool> RvAdsReady { get; } = new();

    /// <summary>So many questions that find no video start a new load.</summary>
    public int TriggerCountAfterLoadFail { get; set; } = 1;

    static AdController Controller => AdController.Instance;

    /// <summary>Asking in vain also makes the manager try to load one. Every placement has the same videos.</summary>
    public bool IsRewardedAdReady(RvAdsPlacementType placementType)
    {
        if (PlayerProxy.Instance.CurrentLevel.Value <= 0) return false;
        if (Controller.IsRewardedAdReady()) return true;
        if (!mRvAdsLoading) RvAdRequestRetryLoad();
        return false;
    }

    /// <summary>Calls back once, when the player has seen all of it; who leaves earlier gets nothing.</summary>
    public void ShowRewardedVideoAds(RvAdsPlacementType placementType, Action receivedRewardCallback)
    {
        (mCurrentRvAdsPlaceType, onEarnedRewardEvent) = (placementType, receivedRewardCallback);
        Controller.ShowRewardedAd(OnEarnedRewardEvent);
    }

    /// <summary>Keeps a button grey, and asks for a new video, whenever there is none.</summary>
    public void GreyWithoutVideo(Component button) => RvAdsReady.Subscribe(ready =>
    {
        button.Object.SetGrey(!ready);
        if (!ready) IsRewardedAdReady(RvAdsPlacementType.None);
    }).AddTo(button);

    protected override void OnCreated()
    {
        Controller.OnInitialized = AdsInitialized;
        Controller.OnRewardedAdsDisplayed += RewardedAdsDisplayed;
        Controller.OnRewardedAdsDisplayFail += (id, revenue) => Report(RvAdsStatus.FailedDisplay, id, revenue);
        Controller.OnRewardedAdsClicked += (id, revenue) => Report(RvAdsStatus.ClickedAd, id, revenue);
        Controller.OnRewardedAdsDismissed += RewardedAdsDismissed;
        Controller.Initialize();
    }

    // The first video is loaded before any screen offers one.
    [WithMainScreens]
    static void Start() => _ = Instance;

    void AdsInitialized()
    {
        initSucceed = true;
        LoadRewardedAd();
    }

    void LoadRewardedAd()
    {
        if (mRvAdsLoading || !initSucceed) return;
        mRvAdsLoading = true;
        Controller.LoadRewardedAd(RewardedAdLoaded, RewardedAdLoadFail);
    }

    void RewardedAdLoaded(string adUnitId, double revenue)
    {
        mRvAdsLoading = false;
        RvAdsReady.Value = true;
    }

    void RewardedAdLoadFail(string adUnitId)
    {
        mRvAdsLoading = false;
        if (++mRvLoadedFailCount <= TimedRetries) Controller.After(SecondsBeforeRetry, LoadRewardedAd);
    }

    void RvAdRequestRetryLoad()
    {
        if (++mRvAdsRequestRetryLoadCount < TriggerCountAfterLoadFail) return;
        mRvLoadedFailCount = mRvAdsRequestRetryLoadCount = 0;
        LoadRewardedAd();
    }

    void OnEarnedRewardEvent(string adUnitId, double revenue)
    {
        if (onEarnedRewardEvent is not { } reward) return;
        onEarnedRewardEvent = null;
        Report(RvAdsStatus.PlayCompleted, adUnitId, revenue);
        if (mCurrentRvAdsPlaceType == RvAdsPlacementType.Battle) PlayerProxy.Instance.AddLevelRVTimes();
        reward();
    }

    void RewardedAdsDisplayed(string adUnitId, double revenue)
    {
        TrackingManager.TrackOtherRVImpression();
        TrackingManager.TrackOtherRVWatched();
        Report(RvAdsStatus.DisplayedAd, adUnitId, revenue);
    }

    void RewardedAdsDismissed(string adUnitId, double revenue)
    {
        RvAdsReady.Value = false;
        LoadRewardedAd();
        Report(RvAdsStatus.ClosedAd, adUnitId, revenue);
    }

    void Report(RvAdsStatus status, string adUnitId, double revenue) =>
        TrackingManager.Instance.TrackingAdsReward(status, mCurrentRvAdsPlaceType, adUnitId, revenue);
}
