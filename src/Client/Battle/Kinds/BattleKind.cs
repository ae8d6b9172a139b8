using Logic;

namespace OrvGame;

/// <summary>All that is special about one kind of battle. Everything else is the same in all of them.</summary>
public sealed partial record BattleKind
{
    /// <summary>The player's formation that fights.</summary>
    public required FormationType Formation { get; init; }

    /// <summary>The formation whose open rows are to be seen, if that is another one.</summary>
    public FormationType? Rows { get; init; }

    /// <summary>Where it takes place, and against whom.</summary>
    public required Func<LoadBattleInfo, Level> Prepare { get; init; }

    /// <summary>Without the camp, the level brings the player's side too.</summary>
    public bool LevelBringsBlue { get; init; }

    /// <summary>Shows the open cells as they are, and nothing of the locked ones.</summary>
    public bool OwnArea { get; init; }

    /// <summary>Where the player's open cells lie to one side, the enemy's do too.</summary>
    public bool EnemyStandsOpposite { get; init; }

    /// <summary>What a difference of levels does to both sides.</summary>
    public Func<LoadBattleInfo, (float Blue, float Red)> Suppress { get; init; } = _ => (1, 1);

    /// <summary>Areas of abilities are this much larger, for an enemy that is itself large.</summary>
    public float Reach { get; init; }

    /// <summary>Abilities that nobody in the battle has, and that work all the same.</summary>
    public List<string> Skills { get; init; } = [];

    /// <summary>In the grounds of a species both sides show their colours: each one fights the next.</summary>
    public int? Species { get; init; }

    /// <summary>It waits while the player looks at another program.</summary>
    public bool IsSupportPauseWhenResumeBackground { get; init; } = true;

    /// <summary>Three heroes fight as one troop each, so reports count them among the soldiers.</summary>
    public bool HeroesAreSoldiers { get; init; }

    /// <summary>Stands above the field and on the button; against other players their names do.</summary>
    public Func<LoadBattleInfo, string> Caption { get; init; } = _ => "";

    public (string Blue, string Red) SideIcons { get; init; } = (BlueSide, Beasts);

    /// <summary>Fallen enemies leave coins, for all to see.</summary>
    public bool CountsCoins { get; init; }

    /// <summary>The player may send more soldiers.</summary>
    public bool HasReinforcements { get; init; }

    /// <summary>Runs faster for whoever has that privilege.</summary>
    public bool HasSpeedUp { get; init; }

    /// <summary>The next level may begin by itself.</summary>
    public bool CanMarchOn { get; init; }

    /// <summary>One enemy counts alone: his health is shown instead of their number.</summary>
    public bool HasBoss { get; init; }

    /// <summary>Keeps to itself how strong the enemy's heroes are.</summary>
    public bool HidesEnemyLevels { get; init; }

    /// <summary>Nobody fights: the player arranges an army that others will meet, and saves it.</summary>
    public bool IsOnlyArranged { get; init; }

    /// <summary>Heroes from a wallet without whom the army neither fights, nor is saved or left.</summary>
    public Func<int> LeastHeroes { get; init; } = () => 0;

    public Func<bool> CanPause { get; init; } = () => true;

    /// <summary>Seconds that the fight may last; without a limit it waits in a pause.</summary>
    public Func<int>? TimeLimit { get; init; }

    public BattleTracking Tracking { get; init; } = new();

    /// <summary>How the report of what each unit has done calls it; most kinds have none.</summary>
    public int? UnitReportCode { get; init; }
}
