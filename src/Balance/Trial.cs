using OrvGame;
using OrvPacker;

namespace OrvBalance;

/// <summary>One fight of a mode, for players who have just reached a stage of the road.</summary>
/// <param name="Number">Its line in the mode's file; further waves follow it.</param>
public sealed record Trial(LevelSeries Series, int Number, int Stage, BattleType Type)
{
    public const double UsualShare = 0.74;

    /// <summary>The species in their order. Each is the foe of the one before it.</summary>
    public static readonly string[] Circle = ["Human", "Orc", "Elf", "Undead"];

    /// <summary>How much it gets of the strength that holds up half of all players.</summary>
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

    Stage Allowed(Stage army) => Species == null ? army : army with
    {
        Rows = OrvPacker.Stage.InRows([.. army.Rows.SelectMany(row => row).Where(troop => troop.Unit.Species == Species)]),
        Heroes = army.Heroes.FindAll(hero => hero.Unit.Species == Species),
    };
}
