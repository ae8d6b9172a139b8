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
