/*
 * Tests GameAdManager with the test class itself as the ad service. The constructor puts it into
 * AdController, Start hands over the listener, and Request and Show answer that listener before
 * they return. Tests steer the outcome through mHasVideo, call the listener directly for endings
 * and failures, and move time with the stage.
 */
using static OrvGame.GameAdManager;

namespace OrvTests;

/// <summary>The manager of videos, against a service that does what the test says.</summary>
[Collection("host")]
public sealed class VideoTests : IAdService, IDisposable
{
    readonly ClientStage mStage = new();
    readonly RecordingChannel mTold;
    IAdListener mListener = null!;
    bool mHasVideo;
    int mRequests;

    public VideoTests()
    {
        mTold = new();
        AdController.Instance.Service = this;
    }

    static GameAdManager Videos => GameAdManager.Instance;

    /// <summary>
    /// Evaluated anew at each use, so it covers the events told up to that moment.
    /// </summary>
    IEnumerable<RvAdsStatus> Statuses => mTold.Events.Select(told => (RvAdsStatus)(int)told.Data["status_n"]);

    [Fact]
    public void A_failed_load_is_tried_twice_more_and_then_only_when_somebody_asks()
    {
        Assert.False(Videos.IsRewardedAdReady(RvAdsPlacementType.None));
        Assert.Equal(0, mRequests);
        mStage.Play(20);
        // One first attempt and two repeats. Asking again then sends the fourth request at once.
        Assert.Equal(3, mRequests);
        Assert.False(Videos.IsRewardedAdReady(RvAdsPlacementType.None));
        Assert.Equal(4, mRequests);
        mHasVideo = true;
        mStage.Play(4);
        Assert.True(Videos.RvAdsReady.Value);
    }

    [Fact]
    public void Only_the_last_show_is_paid_and_only_once_and_the_next_video_is_loaded()
    {
        mHasVideo = true;
        var paid = new List<string>();
        Videos.ShowRewardedVideoAds(RvAdsPlacementType.Shop, () => paid.Add("first"));
        Videos.ShowRewardedVideoAds(RvAdsPlacementType.Battle, () => paid.Add("second"));
        mStage.Play(2);
        // An ending without reward pays nothing, yet leaves the callback waiting: the next,
        // rewarded ending still pays it. The one after that finds nothing left to pay.
        mListener.OnCompletion("", userRewarded: false);
        Assert.Empty(paid);
        mListener.OnCompletion("", userRewarded: true);
        mListener.OnCompletion("", userRewarded: true);
        mListener.OnHide("");

        Assert.Equal(["second"], paid);
        Assert.Equal(1, UserDataManager.Instance.UserData.LevelRvTimes);
        Assert.Equal(2, mRequests);
        Assert.Equal([RvAdsStatus.DisplayedAd, RvAdsStatus.DisplayedAd, RvAdsStatus.PlayCompleted, RvAdsStatus.ClosedAd],
            Statuses);
        // Show reports a revenue of .002, which is told multiplied by a thousand.
        Assert.Equal(2.0, mTold.Events[0].Data["ad_revenue_n"]);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_show_counts_as_failed_unless_it_ends_within_a_second(bool ends)
    {
        mHasVideo = true;
        Videos.ShowRewardedVideoAds(RvAdsPlacementType.Shop, () => { });
        // The failure is not told at once. A rewarded ending after half a second withdraws it;
        // otherwise it is told by the time 1.5 seconds have passed.
        mListener.OnShowFailure("", 0);
        mStage.Play(.5);
        if (ends) mListener.OnCompletion("", userRewarded: true);
        mStage.Play(1);
        Assert.Equal(!ends, Statuses.Contains(RvAdsStatus.FailedDisplay));
    }

    void IDisposable.Dispose() => mStage.Dispose();

    void IAdService.Start(string appId, IAdListener listener) => mListener = listener;

    void IAdService.Request(string placementId)
    {
        mRequests++;
        if (mHasVideo) mListener.OnAvailable(placementId);
        else mListener.OnUnavailable(placementId);
    }

    bool IAdService.IsAvailable(string placementId) => mHasVideo;

    void IAdService.Show(string placementId) => mListener.OnShow(placementId, .002);
}
