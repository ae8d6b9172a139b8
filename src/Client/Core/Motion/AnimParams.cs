using OrvEngine;

namespace OrvSDK;

/// <summary>How something moves: its easing and how long it takes.</summary>
public sealed record AnimParam(Curve curve, float duration);

/// <summary>The same with an easing for each direction, for ways that are not straight.</summary>
public sealed record XYAnimParam(Curve CurveX, Curve CurveY, float duration);

public sealed record XYZAnimParam(Curve CurveX, Curve CurveY, Curve CurveZ, float duration);

/// <summary>The same for a movement that differs each time.</summary>
public sealed record AnimMinMaxParam(MinMaxCurve minMaxCurve, float duration);

/// <summary>An easing somewhere between two curves.</summary>
public sealed class MinMaxCurve(Curve min, Curve max)
{
    float mLerpFactor = 0.5f;

    public float Evaluate(float share) => float.Lerp(min.Evaluate(share), max.Evaluate(share), mLerpFactor);

    /// <summary>Chooses another one between the two.</summary>
    public void RandomLerpFactor() => mLerpFactor = GameHost.Current.Random.NextSingle();
}
