using OrvEngine;

namespace OrvSDK;

/// <summary>An easing somewhere between two curves.</summary>
public sealed class MinMaxCurve(Curve min, Curve max)
{
    float mLerpFactor = 0.5f;

    public float Evaluate(float share) => float.Lerp(min.Evaluate(share), max.Evaluate(share), mLerpFactor);

    /// <summary>Chooses another one between the two.</summary>
    public void RandomLerpFactor() => mLerpFactor = GameHost.Current.Random.NextSingle();
}

/// <summary>An <see cref="AnimParam"/> for a movement that differs each time.</summary>
public sealed record AnimMinMaxParam(MinMaxCurve minMaxCurve, float duration);

/// <summary>One with an easing for each direction, for ways that are not straight.</summary>
public sealed record XYAnimParam(Curve CurveX, Curve CurveY, float duration);

public sealed record XYZAnimParam(Curve CurveX, Curve CurveY, Curve CurveZ, float duration);
