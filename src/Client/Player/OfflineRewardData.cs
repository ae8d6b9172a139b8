namespace OrvGame;

/// <summary>The war chest that fills while nobody plays.</summary>
public sealed class OfflineRewardData
{
    /// <summary>What lies in it, by template.</summary>
    public Dictionary<int, long> Rewards { get; set; } = [];

    /// <summary>When it is full, on the server's clock.</summary>
    public long endTimestamp { get; set; }

    /// <summary>How often a quick reward can still be bought today.</summary>
    public int buyIdleRewardResidueTimes { get; set; }

    /// <summary>Seconds that it has been filling, at most until it was full.</summary>
    public long GetOfflineBoxFullDeltaTime()
    {
        long longest = PlayerProxy.Instance.MaxIdleChestDuration;
        return Math.Min(longest, (PlayerProxy.Instance.GetTimeStamp() + longest * 1000 - endTimestamp) / 1000);
    }
}
