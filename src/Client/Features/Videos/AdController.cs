using OrvEngine;

namespace OrvGame;

/// <summary>Starts the video service, asks it for the game's one placement, and hands on what it says.</summary>
public sealed class AdController : Singleton<AdController>, IAdListener
{
    const string APPID = "100001", REWARD_PLACEMENT_ID = "1000001";

    // The service never confirms its start, and may call a video failed that then ends well.
    const float SecondsToStart = 1, SecondsOfDoubt = 1;

    Action<string, double>? onRewardedAdLoaded, onRewardedAdReceivedReward;
    Action<string>? onRewardedAdLoadFail;
    bool completionEventReceived;

    AdController() { }

    // Each with the placement and what the video has earned.
    public event Action<string, double>? OnRewardedAdsDisplayed, OnRewardedAdsDisplayFail, OnRewardedAdsClicked,
        OnRewardedAdsDismissed;

    public IAdService Service { get; set; } = new PracticeAdService();

    public Action? OnInitialized { get; set; }

    public void Initialize()
    {
        Service.Start(APPID, this);
        After(SecondsToStart, () => OnInitialized?.Invoke());
    }

    public void LoadRewardedAd(Action<string, double> loadedCallback, Action<string> loadFailCallback)
    {
        (onRewardedAdLoaded, onRewardedAdLoadFail) = (loadedCallback, loadFailCallback);
        Service.Request(REWARD_PLACEMENT_ID);
    }

    public bool IsRewardedAdReady() => Service.IsAvailable(REWARD_PLACEMENT_ID);

    public void ShowRewardedAd(Action<string, double> receivedRewardCallback)
    {
        if (!IsRewardedAdReady()) return;
        (onRewardedAdReceivedReward, completionEventReceived) = (receivedRewardCallback, false);
        Service.Show(REWARD_PLACEMENT_ID);
    }

    public override void Dispose()
    {
        Tweens.Kill(this);
        base.Dispose();
    }

    void IAdListener.OnAvailable(string placementId) => onRewardedAdLoaded?.Invoke(placementId, 0);

    void IAdListener.OnUnavailable(string placementId) => onRewardedAdLoadFail?.Invoke(placementId);

    void IAdListener.OnShow(string placementId, double netPayout) => OnRewardedAdsDisplayed?.Invoke(placementId, netPayout);

    void IAdListener.OnShowFailure(string placementId, double netPayout) => After(SecondsOfDoubt, () =>
    {
        if (!completionEventReceived) OnRewardedAdsDisplayFail?.Invoke(placementId, netPayout);
    });

    void IAdListener.OnClick(string placementId) => OnRewardedAdsClicked?.Invoke(placementId, 0);

    void IAdListener.OnCompletion(string placementId, bool userRewarded)
    {
        completionEventReceived = true;
        if (userRewarded) onRewardedAdReceivedReward?.Invoke(placementId, 0);
    }

    void IAdListener.OnHide(string placementId) => OnRewardedAdsDismissed?.Invoke(placementId, 0);

    // Videos have nothing to do with the speed of the game.
    internal void After(float seconds, Action action)
    {
        var wait = Tweens.Run(seconds, _ => { }, owner: this);
        (wait.RealTime, wait.Completed) = (true, action);
    }
}
