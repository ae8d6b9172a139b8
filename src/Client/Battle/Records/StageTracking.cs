using static OrvGame.UserDataManager;

namespace OrvGame;

/// <summary>Reports how far a newcomer has come on the road: each of the first stages is three steps of his way.</summary>
public sealed class StageTracking() : LevelTracking(levelType: 0, RecordLevelRePlayTimes, GetLevelReplayTimes)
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

    public override void Started(Battle battle)
    {
        Step(sBegan, Stage);
        base.Started(battle);
    }

    /// <summary>By then the player stands before the next stage.</summary>
    public static void Won() => Step(sWon, Stage - 1);

    protected override int LevelOf(Battle battle) => Stage;

    static void Step(int[] steps, int stage)
    {
        if (stage > 0 && stage <= steps.Length) Events.TrackingGuide(steps[stage - 1]);
    }
}
