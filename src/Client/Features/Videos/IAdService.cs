namespace OrvGame;

/// <summary>Whoever supplies the videos. It answers to its listener, on the main thread.</summary>
public interface IAdService
{
    void Start(string appId, IAdListener listener);

    void Request(string placementId);

    bool IsAvailable(string placementId);

    void Show(string placementId);
}

/// <summary>Hears what becomes of the videos of a placement; a payout is in dollars.</summary>
public interface IAdListener
{
    void OnAvailable(string placementId);

    void OnUnavailable(string placementId);

    void OnShow(string placementId, double netPayout);

    void OnShowFailure(string placementId, double netPayout);

    void OnClick(string placementId);

    void OnCompletion(string placementId, bool userRewarded);

    void OnHide(string placementId);
}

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
