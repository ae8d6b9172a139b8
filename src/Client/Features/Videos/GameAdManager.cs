using OrvSDK;
using R3;

namespace OrvGame;

/// <summary>Videos that bring a reward. No advertiser is reached, so a notice stands where theirs would run.</summary>
public sealed class GameAdManager : Singleton<GameAdManager>
{
    public enum RvAdsPlacementType { Battle, BoxHero, BoxSoilder, None, Shop, LuckyWheel }

    public enum RvAdsStatus { FailedDisplay, DisplayedAd, ClosedAd, ClickedAd, PlayCompleted }

    GameAdManager() { }

    /// <summary>There is one to watch.</summary>
    public ReactiveProperty<bool> RvAdsReady { get; } = new(true);

    public bool IsRewardedAdReady(RvAdsPlacementType placementType) =>
        RvAdsReady.Value && PlayerProxy.Instance.CurrentLevel.Value > 0;

    /// <summary>Calls back when the player has seen all of it; who leaves earlier gets nothing.</summary>
    public void ShowRewardedVideoAds(RvAdsPlacementType placementType, Action receivedRewardCallback)
    {
        if (!RvAdsReady.Value) return;
        UIManager.Instance.ShowUI<RewardedVideoUI>(() =>
        {
            if (placementType == RvAdsPlacementType.Battle) PlayerProxy.Instance.AddLevelRVTimes();
            receivedRewardCallback();
        });
    }
}
