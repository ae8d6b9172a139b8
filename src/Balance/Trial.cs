using OrvGame;
using OrvPacker;

namespace OrvBalance;

/// <summary>One fight of a mode, for players who have just reached a stage of the road.</summary>
/// <param name="Number">Its line in the mode's file; further waves follow it.</param>
public sealed record Trial(LevelSeries Series, int Number, int Stage, BattleType Type)
{
    public const double UsualShare = 0.74;

    public const int LastStage = 150;

    // Every fifth stage is a wall, and who has waited before it comes stronger to the next. So five are taken together.
    const int Around = 2;

    /// <summary>The species in their order. Each is the foe of the one before it.</summary>
    public static readonly string[] Circle = ["Human", "Orc", "Elf", "Undead"];

    /// <summary>How much it gets of the strength that holds up half of the players who come there.</summary>
    public double Share { get; init; } = UsualShare;

    /// <summary>Its strength stays as its author wrote it.</summary>
    public bool IsHandMade { get; init; }

    /// <summary>The power of each wave before it is calibrated, measured by the player's.</summary>
    public double[] Waves { get; init; } = [1];

    /// <summary>The boss, and its share of the enemy's power.</summary>
    public (char Letter, double Share)? Boss { get; init; }

    /// <summary>The only species that the player may bring. It meets its foe.</summary>
    public string? Species { get; init; }

    public IEnumerable<int> LevelIds => Enumerable.Range(Series.IdBase + Number, Waves.Length);

    /// <summary>What careful players bring.</summary>
    public Stage[] Armies(Content content) => [.. content.Armies.Where(army => army.Number == Stage).Select(Allowed)];

    /// <summary>The power with which they come, as the game shows it.</summary>
    public double PowerThere(Content content)
    {
        var around = Math.Min(Around, LastStage - Stage);
        return content.Armies.Where(army => Math.Abs(army.Number - Stage) <= around)
            .Average(army => Allowed(army).Power * (army.ShownPower ?? army.Power) / army.Power);
    }

    Stage Allowed(Stage army) => Species == null ? army : army with
    {
        Rows = OrvPacker.Stage.InRows([.. army.Rows.SelectMany(row => row).Where(troop => troop.Unit.Species == Species)]),
        Heroes = army.Heroes.FindAll(hero => hero.Unit.Species == Species),
    };
}
