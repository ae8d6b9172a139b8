using System.Numerics;

namespace OrvGame;

/// <summary>An area on the ground that points are looked for in.</summary>
public interface IRegion
{
    /// <summary>Where the search begins.</summary>
    Vector3 Start { get; }

    bool Contains(Vector3 point);

    /// <summary>Whether it may reach into a part of the field of which this is the nearest point.</summary>
    bool Reaches(Vector3 nearest);
}

/// <summary>Between two circles around one centre.</summary>
public readonly struct RingRegion(Vector3 centre, float minRadius, float maxRadius) : IRegion
{
    readonly float mMin = minRadius * minRadius, mMax = maxRadius * maxRadius;

    public Vector3 Start => centre;

    public bool Contains(Vector3 point) =>
        Vector3.DistanceSquared(point, centre) is var distance && distance >= mMin && distance <= mMax;

    public bool Reaches(Vector3 nearest) => Vector3.DistanceSquared(nearest, centre) <= mMax;
}

public readonly struct BoxRegion(Vector3 min, Vector3 max) : IRegion
{
    public Vector3 Start => (min + max) / 2;

    public bool Contains(Vector3 point) => Vector3.Clamp(point, min, max) == point;

    public bool Reaches(Vector3 nearest) => Contains(nearest);
}

/// <summary>A slice around +z, from the origin; the angle counts from its middle to its edge.</summary>
public readonly struct SectorRegion(float radius, float angle) : IRegion
{
    const float Tolerance = -0.0001f;

    readonly float mSlope = angle == 90 ? 0 : MathF.Tan(angle * -0.017453292f + 1.5707964f);

    public Vector3 Start => new(0, 0, radius / 2);

    public bool Contains(Vector3 point) => point.Z - mSlope * point.X > Tolerance && point.Z + mSlope * point.X > Tolerance
        && point.LengthSquared() <= radius * radius;

    public bool Reaches(Vector3 nearest) => Contains(nearest);
}
