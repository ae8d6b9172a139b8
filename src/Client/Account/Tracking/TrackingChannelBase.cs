namespace OrvGame;

/// <summary>Which advertisement has brought the player, as the attribution service knows it.</summary>
public sealed record InstallAttribution(string TrackerToken, string TrackerName, string Network, string Creative,
    string ClickLabel, string Campaign, string Adid, string Adgroup);

/// <summary>Where reports go: to analytics, to a social network's app events and to attribution. This one drops them.</summary>
public class TrackingChannelBase
{
    /// <summary>The social network takes app events.</summary>
    public virtual bool TakesAppEvents => true;

    /// <summary>None until the attribution service knows how the game came here.</summary>
    public virtual InstallAttribution? Attribution => null;

    public virtual void Init() { }

    public virtual void LogEvent(string eventName, IReadOnlyDictionary<string, object> eventData) { }

    /// <summary>Writes properties of the player anew.</summary>
    public virtual void UserSet(IReadOnlyDictionary<string, object> properties) { }

    /// <summary>Writes only those that were never written.</summary>
    public virtual void UserSetOnce(IReadOnlyDictionary<string, object> properties) { }

    /// <summary>The channel's own name for this installation.</summary>
    public virtual string GetDistinctId() => "";

    public virtual void Login(string userID) { }

    public virtual void Logout() { }

    /// <summary>Events are dated by the game server's clock, in milliseconds since 1970.</summary>
    public virtual void CalibrateTime(long serverTime) { }

    public virtual void LogAppEvent(string eventName, float? valueToSum, IReadOnlyDictionary<string, object>? parameters) { }

    public virtual void LogAppPurchase(float value, string currency) { }

    /// <summary>An event for attribution, named by the token that the service has issued for it.</summary>
    public virtual void LogAttribution(string token, (double Amount, string Currency)? revenue) { }
}
