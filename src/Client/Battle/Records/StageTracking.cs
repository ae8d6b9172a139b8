namespace OrvGame;

/// <summary>Reports how far a newcomer has come on the road: each of the first stages is three steps of his way.</summary>
public static class StageTracking
{
    static readonly int[] sEntered = [300, 600, 1300, 1900, 2300, 3300];

    static readonly int[] sBegan =
    [
        400, 1100, 1400, 2000, 2400, 3600, 3900, 4200, 4500, 4800, 5300, 5600, 5900, 6200, 6500, 7500, 7900, 8400, 8700, 9200,
        10100, 10700,
    ];

    static readonly int[] sWon =
    [
        500, 1200, 1500, 2100, 2500, 3700, 4000, 4300, 4600, 4900, 5400, 5700, 6000, 6300, 6600, 7700, 8000, 8500, 8800, 9300,
        10200, 10800,
    ];

    static int Stage => PlayerProxy.Instance.CurrentLevel.Value;

    public static void Entered() => Step(sEntered, Stage);

    public static void Began()
    {
        Step(sBegan, Stage);
        var log = Battle.Instance.startLog;
        TrackingManager.Instance.TrackingLevelStart(0, Stage, log.setFormationCount, log.mergeTimes,
            UserDataManager.Instance.UserData.RecordLevelRePlayTimes() == 0, MainContainer.ClickButtonTimes == 2);
    }

    /// <summary>By then the player stands before the next stage.</summary>
    public static void Won() => Step(sWon, Stage - 1);

    static void Step(int[] steps, int stage)
    {
        if (stage > 0 && stage <= steps.Length) TrackingManager.Instance.TrackingGuide(steps[stage - 1]);
    }
}
