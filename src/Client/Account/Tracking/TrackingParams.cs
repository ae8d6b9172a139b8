namespace OrvGame;

/// <summary>What reports are filled from.</summary>
public static class TrackingParams
{
    /// <summary>The opponent of a fight against another player.</summary>
    public sealed class PvpLogInfo
    {
        public string apponentId = "";
        public long apponentPower;
        public int apponentPoint, apponentRank;
    }
}
