using System.Numerics;
using OrvEngine;
using R3;

namespace OrvGame;

/// <summary>Values to tune the game by. They are set here; the console changes some while the game runs.</summary>
public sealed class ConfigParam : ComponentSingleton<ConfigParam>
{
    /// <summary>The speed of game time follows it.</summary>
    public ReactiveProperty<float> timeScale { get; } = new(1);

    public AnimParam reinforcementAnim { get; set; } = new(new Curve((0, 0), (0.6f, 0.9f), (1, 1)), 0.6f);

    /// <summary>Where reinforcements come from.</summary>
    public Vector3 reinforcementInitPos { get; set; } = new(4, 0, -12);

    /// <summary>Hides the controls of a fight, for recordings.</summary>
    public bool closeBattleUIWhenFighting { get; set; }

    /// <summary>Fights against players are counted like stages.</summary>
    public bool pveSimulatePvp { get; set; }

    public Colour soldierSpeedSlowColor { get; set; } = Colour.Parse("7FC0FA");

    public Colour soldierHighLightColor { get; set; } = Colour.Parse("FFF0A8");

    /// <summary>Seconds that a soldier stays highlighted.</summary>
    public float highLightDuration { get; set; } = 2;

    /// <summary>Units that stand around a full war chest; empty takes the player's own.</summary>
    public List<int> randomBlueFighterIds { get; set; } = [];

    /// <summary>Seconds until a press on a soldier card is a long one.</summary>
    public float SoldierCardLongPressTime { get; set; } = 0.5f;

    /// <summary>Milliseconds of vibration when a soldier is picked up.</summary>
    public long SoldierCardLongPressVibrateTime { get; set; } = 100;

    /// <summary>The same when two merge.</summary>
    public long MergeSoldierVibrateTime { get; set; } = 100;

    /// <summary>How chests that were won fly to their places.</summary>
    public AnimParam boxFlyAnimParam { get; set; } = new(new Curve((0, 0), (0.25f, 0.125f), (0.75f, 0.875f), (1, 1)), 0.6f);

    /// <summary>Own soldiers come from the player's formation, not from the level's file.</summary>
    public bool campSwitch { get; set; } = true;

    public bool guideSwitch { get; set; } = true;

    public DailyMoneyParam dailyMoney { get; set; } = new();

    public ShakeParam shakeParam { get; set; } = new();

    protected override void OnCreated() => timeScale.Subscribe(scale => Time.Scale = scale).AddTo(this);
}

/// <summary>How the waves of the daily gold fight follow one another.</summary>
public sealed record DailyMoneyParam
{
    public float waitForNextWave { get; init; } = 1;

    /// <summary>Seconds in which a new line-up walks to its place.</summary>
    public float duration { get; init; } = 1;

    /// <summary>Share of the field at which the next wave forms up.</summary>
    public float reLineupPercent { get; init; } = 0.75f;

    public float distanceZ { get; init; } = 10;

    public float moveSpeed { get; init; } = 5;

    /// <summary>Share of the way after which the next step begins.</summary>
    public float percent { get; init; } = 0.8f;

    public float cameraCutDuration { get; init; } = 1;

    /// <summary>Metres ahead of the fight's cut. It steps back, so that the rear ranks stand clear of the buttons.</summary>
    public float cameraCutZOffset { get; init; } = -5;
}

/// <summary>How the camera of a fight shakes.</summary>
public sealed record ShakeParam
{
    public float duration { get; init; } = 0.3f;

    /// <summary>In canvas units, however near the camera is.</summary>
    public float strength { get; init; } = 20;

    public int vibrato { get; init; } = 24;

    /// <summary>From 0, along one line, to 90, every way.</summary>
    public float randomness { get; init; } = 90;

    public bool fadeOut { get; init; } = true;
}
