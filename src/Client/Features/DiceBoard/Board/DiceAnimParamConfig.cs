using OrvEngine;

namespace OrvGame;

/// <summary>How die and piece move. Times are seconds; a curve is pairs of the share of the time and of the way.</summary>
public sealed record DiceAnimParamConfig
{
    public float duration { get; init; } = 1;
    public float endRandomRadius { get; init; } = 5;

    /// <summary>Each throw goes sideways on a curve of its own between these two.</summary>
    public float[][] moveXLeast { get; init; } = [];
    public float[][] moveXMost { get; init; } = [];

    public float[][] moveY { get; init; } = [];
    public float[][] moveZ { get; init; } = [];
    public float[][] rotate { get; init; } = [];
    public float jumpDuration { get; init; }
    public float jumpHeight { get; init; }
    public float stayDurationOnTransfer { get; init; }
    public float intervalJumpItemOnPlatform { get; init; } = .25f;

    public static DiceAnimParamConfig Load() =>
        ConfigAssetManager.ReadAt<DiceAnimParamConfig>(Res.DICEANIMPARAM);

    public static Easing EaseOf(float[][] curve) => new Curve([.. curve.Select(key => (key[0], key[1]))]).Easing;
}
