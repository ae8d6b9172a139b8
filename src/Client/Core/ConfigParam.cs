using OrvEngine;
using OrvSDK;
using R3;

namespace OrvGame;

/// <summary>Values to tune the game by while it runs.</summary>
public sealed class ConfigParam : ComponentSingleton<ConfigParam>
{
    /// <summary>The speed of game time follows it.</summary>
    public ReactiveProperty<float> timeScale { get; } = new(1);

    /// <summary>Where reinforcements come from.</summary>
    public System.Numerics.Vector3 reinforcementInitPos { get; set; } = new(13, 0, -7);

    /// <summary>Seconds that a soldier stays highlighted.</summary>
    public float highLightDuration { get; set; } = 2;

    /// <summary>Seconds until a press on a soldier card is a long one.</summary>
    public float SoldierCardLongPressTime { get; set; } = 0.5f;

    /// <summary>Own soldiers come from the player's formation, not from the level's file.</summary>
    public bool campSwitch { get; set; } = true;

    protected override void OnCreated() => timeScale.Subscribe(scale => Time.Scale = scale).AddTo(this);
}
