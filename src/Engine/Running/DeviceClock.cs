namespace OrvEngine;

/// <summary>
/// This machine's own clock, which the player can set and a test cannot. It is for tokens, for stamps on reports and for
/// measuring; no rule and no countdown may read it.
/// </summary>
public static class DeviceClock
{
    public static DateTimeOffset UtcNow => TimeProvider.System.GetUtcNow();
}
