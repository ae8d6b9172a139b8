namespace OrvTests;

/// <summary>Takes the place of the tracking services and notes what they are told.</summary>
sealed class RecordingChannel : TrackingChannelBase
{
    public RecordingChannel() => TrackingManager.Instance.Channel = this;

    public List<(string Name, IReadOnlyDictionary<string, object> Data)> Events { get; } = [];

    /// <summary>Such as "app Login 1" or "attribution Purchased 5 USD".</summary>
    public List<string> Milestones { get; } = [];

    public bool AppEventsWork { get; set; } = true;

    /// <summary>The data of all events of this name.</summary>
    public IEnumerable<IReadOnlyDictionary<string, object>> this[string name] =>
        Events.Where(told => told.Name == name).Select(told => told.Data);

    public override bool TakesAppEvents => AppEventsWork;

    public override void LogEvent(string eventName, IReadOnlyDictionary<string, object> eventData) =>
        Events.Add((eventName, eventData));

    public override void LogAppEvent(string eventName, float? valueToSum, IReadOnlyDictionary<string, object>? parameters) =>
        Milestones.Add($"app {eventName} {valueToSum}");

    public override void LogAppPurchase(float value, string currency) => Milestones.Add($"paid {value} {currency}");

    public override void LogAttribution(string token, (double Amount, string Currency)? revenue)
    {
        var name = TrackingManager.AttributionTokens.Single(row => row.Value == token).Key;
        Milestones.Add($"attribution {name} {revenue?.Amount} {revenue?.Currency}".TrimEnd());
    }
}
