namespace OrvGame;

/// <summary>No advertiser is reached: a notice, always ready, stands where a video would run.</summary>
public sealed class PracticeAdService : IAdService
{
    IAdListener mListener = null!;

    public void Start(string appId, IAdListener listener) => mListener = listener;

    public void Request(string placementId) => mListener.OnAvailable(placementId);

    public bool IsAvailable(string placementId) => true;

    public void Show(string placementId)
    {
        UIManager.Instance.ShowUI<RewardedVideoUI>(new VideoShowing(
            Watched: () => mListener.OnCompletion(placementId, userRewarded: true),
            Closed: () => mListener.OnHide(placementId)));
        mListener.OnShow(placementId, netPayout: 0);
    }
}
