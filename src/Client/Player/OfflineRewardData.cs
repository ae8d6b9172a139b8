namespace OrvGame;

/// <summary>The war chest that fills while nobody plays.</summary>
public sealed class OfflineRewardData
{
    const int RefreshEvery = 11;

    int mFreshFrequency;

    /// <summary>When it was last emptied, on the server's clock in milliseconds; 0 before the first time.</summary>
    public long LastReceiveTimestamp { get; private set; }

    /// <summary>What lies in it, by template.</summary>
    public Dictionary<int, long> Rewards { get; set; } = [];

    /// <summary>When it is full, on the server's clock.</summary>
    public long endTimestamp { get; set; }

    /// <summary>How often a quick reward can still be bought today.</summary>
    public int buyIdleRewardResidueTimes { get; set; }

    static PlayerProxy Player => PlayerProxy.Instance;

    /// <summary>The chest's own level there; -1 where none is known.</summary>
    public static int LevelAt(int stage) => IdleRules.RowAt(stage)?.RewardLevel ?? -1;

    /// <summary>Seconds that it has been filling, at most until it was full.</summary>
    public long GetOfflineBoxFullDeltaTime()
    {
        long longest = Player.MaxIdleChestDuration;
        return Math.Min(longest, (Player.GetTimeStamp() + longest * 1000 - endTimestamp) / 1000);
    }

    /// <summary>Seconds until it is full; negative since then.</summary>
    public long GetOfflineBoxDurationToFull() => (endTimestamp - Player.GetTimeStamp()) / 1000;

    /// <summary>Milliseconds since it was last emptied.</summary>
    public long GetOfflineDeltaTime() =>
        LastReceiveTimestamp == 0 ? 0 : Player.GetTimeStamp() - LastReceiveTimestamp;

    /// <summary>It was emptied and fills anew.</summary>
    public void SaveReceiveTimestamp()
    {
        LastReceiveTimestamp = Player.GetTimeStamp();
        endTimestamp = Player.GetTimeStamp() + Player.MaxIdleChestDuration * 1000L;
        Rewards = [];
    }

    /// <summary>Called again and again while the home page shows; now and then it asks the server what has come in.</summary>
    public void RefreshBox()
    {
        if (++mFreshFrequency < RefreshEvery) return;
        mFreshFrequency = 0;
        PlayerProxy.AskForIdleReward();
    }
}
