using OrvGame;
using OrvPacker;

namespace OrvBalance;

/// <summary>A mode of the game: its levels, and which players each of them is made for.</summary>
/// <param name="Legend">
/// Says above the lines of a generated file what their numbers are; null where an author writes them.
/// </param>
public sealed record Mode(LevelSeries Series, string? Legend, Trial[] Trials)
{
    // The strengths before it are set by hand: they teach, and the first day ends among them.
    const int FirstBuiltStage = 36;

    // From here to there the steps become smaller.
    const int LastSteepStage = 45, FirstEvenStage = 75;

    // So much stronger than at first an army is when a stage falls that has held it up.
    const double Growth = 1.12;

    const int Floors = 30, FloorsForOneBoss = 10, GroundLevels = 10;
    const double FloorBossShare = 0.35, HuntBossShare = 0.7;

    static readonly int[] sTollStages = [22, 40, 60, 80, 105, 130];
    static readonly int[] sHuntStages = [37, 45, 55, 65, 75, 85, 95, 110, 125, 140];

    // Bosses by their letters.
    const string FloorBosses = "UQF", HuntBosses = "UUUUQQQFFF";

    public static readonly Mode Road = new(LevelSeries.Road, null, [.. Enumerable.Range(1, Trial.LastStage).Select(RoadStage)]);

    public static readonly Mode[] All =
    [
        Road,
        new(LevelSeries.Tower, "The floors of the Beacon Tower.", [.. Enumerable.Range(1, Floors).Select(Floor)]),
        new(LevelSeries.Grounds, "The Proving Grounds: 100 x the player's species + the level.",
            [.. Trial.Circle.Index().SelectMany(species => Grounds(species.Index + 1, species.Item))]),
        new(LevelSeries.Toll, "The Toll Road: 10 x the difficulty + the wave.",
            [.. sTollStages.Select((stage, i) => Toll(i + 1, stage))]),
        new(LevelSeries.Hunts, "The Beast Hunts.", [.. sHuntStages.Select((stage, i) => Hunt(i + 1, stage))]),
    ];

    // Every fifth stage is a wall, and the third after it a lower one. Late an army grows slowly, and a stage that asked for much
    // more than the one before would cost it a day.
    static Trial RoadStage(int stage)
    {
        var evenness = Math.Clamp((stage - LastSteepStage) / (double)(FirstEvenStage - LastSteepStage), 0, 1);
        return new(LevelSeries.Road, stage, stage, BattleType.PVE)
        {
            IsHandMade = stage < FirstBuiltStage,
            Share = Growth * (stage % 5) switch
            {
                0 => double.Lerp(1, 0.98, evenness),
                3 => double.Lerp(0.94, 0.96, evenness),
                _ => double.Lerp(0.88, 0.95, evenness),
            },
        };
    }

    static Trial Floor(int floor) => new(LevelSeries.Tower, floor, 25 + 4 * floor, BattleType.Tower)
    {
        Boss = floor % FloorsForOneBoss == 0 ? (FloorBosses[floor / FloorsForOneBoss - 1], FloorBossShare) : null,
    };

    static IEnumerable<Trial> Grounds(int number, string species) => Enumerable.Range(1, GroundLevels).Select(level =>
        new Trial(LevelSeries.Grounds, 100 * number + level, 20 + 8 * level, BattleType.SpDungeon1 + number - 1)
        {
            Species = species,
        });

    static Trial Toll(int difficulty, int stage) => new(LevelSeries.Toll, 10 * difficulty + 1, stage, BattleType.DailyMoney)
    {
        Waves = [0.4, 0.6, 0.8],
    };

    static Trial Hunt(int hunt, int stage) => new(LevelSeries.Hunts, hunt, stage, BattleType.DailyBoss)
    {
        Boss = (HuntBosses[hunt - 1], HuntBossShare),
    };
}
