namespace OrvEngine;

/// <summary>How a movement spends its time: takes and gives shares from 0 to 1.</summary>
public delegate float Easing(float share);

public static class Ease
{
    public static readonly Easing Linear = t => t;
    public static readonly Easing InQuad = t => t * t;
    public static readonly Easing OutQuad = t => t * (2 - t);
    public static readonly Easing InOutQuad = t => t < .5f ? 2 * t * t : 1 - 2 * (1 - t) * (1 - t);
    public static readonly Easing InCubic = t => t * t * t;
    public static readonly Easing OutCubic = t => 1 - MathF.Pow(1 - t, 3);
    public static readonly Easing InOutCubic = t => t < .5f ? 4 * t * t * t : 1 - 4 * MathF.Pow(1 - t, 3);
    public static readonly Easing OutCirc = t => MathF.Sqrt(1 - (t - 1) * (t - 1));
    public static readonly Easing InOutCirc = t =>
        t < .5f ? (1 - MathF.Sqrt(1 - 4 * t * t)) / 2 : (MathF.Sqrt(1 - MathF.Pow(2 - 2 * t, 2)) + 1) / 2;
    public static readonly Easing InOutQuart = t => t < .5f ? 8 * MathF.Pow(t, 4) : 1 - 8 * MathF.Pow(1 - t, 4);
    public static readonly Easing InOutSine = t => (1 - MathF.Cos(MathF.PI * t)) / 2;
    public static readonly Easing OutBack = Back(1.4f);

    static readonly Dictionary<string, Easing> sNames = new()
    {
        ["linear"] = Linear, ["inQuad"] = InQuad, ["outQuad"] = OutQuad, ["inOutQuad"] = InOutQuad, ["inCubic"] = InCubic,
        ["outCubic"] = OutCubic, ["inOutCubic"] = InOutCubic, ["outCirc"] = OutCirc, ["inOutCirc"] = InOutCirc,
        ["inOutQuart"] = InOutQuart, ["inOutSine"] = InOutSine, ["backOut"] = OutBack,
    };

    /// <summary>Goes a little too far and comes back.</summary>
    public static Easing Back(float overshoot) => t => 1 + (overshoot + 1) * MathF.Pow(t - 1, 3) + overshoot * (t - 1) * (t - 1);

    /// <summary>Lies between two others, so that things which start together part on their way.</summary>
    public static Easing Between(Easing one, Easing other, float share) => t => float.Lerp(one(t), other(t), share);

    /// <summary>The easing of this name in templates, or none.</summary>
    public static Easing? Find(string name) => sNames.GetValueOrDefault(name);
}
