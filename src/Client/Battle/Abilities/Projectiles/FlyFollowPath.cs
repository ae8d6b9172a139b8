using System.Numerics;

namespace OrvGame;

/// <summary>Flies along a path in a given time, however long the path is.</summary>
public abstract class FlyFollowPath(float duration, Vector3[] wayPoints, Action finished) : Flight(wayPoints[0], finished)
{
    float mDt;

    protected Vector3[] mWayPoints => wayPoints;

    protected sealed override bool Fly(float seconds)
    {
        mDt += seconds;
        var t = mDt < duration ? mDt / duration : 1;
        Position = Evaluate(t, out var tan);
        Direction = tan;
        return t >= 1;
    }

    /// <summary>Where it is after a share of the time.</summary>
    protected abstract Vector3 Evaluate(float t, out Vector3 tan);
}

/// <summary>Straight from point to point, at one speed.</summary>
public sealed class FlyFollowLinear : FlyFollowPath
{
    readonly float[] mLengths;

    public FlyFollowLinear(float duration, Vector3[] wayPoints, Action finished) : base(duration, wayPoints, finished) =>
        mLengths = [.. wayPoints.Zip(wayPoints.Skip(1), Vector3.Distance)];

    protected override Vector3 Evaluate(float t, out Vector3 tan)
    {
        var (way, leg) = (t * mLengths.Sum(), 0);
        for (; leg < mLengths.Length - 1 && way > mLengths[leg]; leg++) way -= mLengths[leg];
        var share = mLengths[leg] > 0 ? way / mLengths[leg] : 1;
        return Spline.LinearInterpolation(mWayPoints[leg], mWayPoints[leg + 1], share, out tan);
    }
}

/// <summary>Smoothly through all points but the first and the last, which only bend the curve.</summary>
public sealed class FlyFollowCatmullRom : FlyFollowPath
{
    const int totalSubdivisionsPerNodeForLookupTable = 5;

    // The way flown after each equal part of the curve's own parameter.
    readonly float[] mLengthAt;

    public FlyFollowCatmullRom(float duration, Vector3[] wayPoints, Action finished) : base(duration, wayPoints, finished)
    {
        mLengthAt = new float[wayPoints.Length * totalSubdivisionsPerNodeForLookupTable + 1];
        var last = At(0, out _);
        for (var i = 1; i < mLengthAt.Length; i++)
        {
            var next = At(i / (mLengthAt.Length - 1f), out _);
            mLengthAt[i] = mLengthAt[i - 1] + Vector3.Distance(last, next);
            last = next;
        }
    }

    // At one speed, though the curve's parameter runs faster where its points lie apart.
    protected override Vector3 Evaluate(float t, out Vector3 tan)
    {
        var wanted = mLengthAt[^1] * t;
        var part = 1;
        while (part < mLengthAt.Length - 1 && mLengthAt[part] < wanted) part++;
        var length = mLengthAt[part] - mLengthAt[part - 1];
        return At((part - 1 + (length > 0 ? (wanted - mLengthAt[part - 1]) / length : 1)) / (mLengthAt.Length - 1), out tan);
    }

    Vector3 At(float u, out Vector3 tan)
    {
        var sections = mWayPoints.Length - 3;
        var i = Math.Min((int)(u * sections), sections - 1);
        return Spline.CatmullRomInterpolation(mWayPoints[i], mWayPoints[i + 1], mWayPoints[i + 2], mWayPoints[i + 3],
            u * sections - i, out tan);
    }
}
