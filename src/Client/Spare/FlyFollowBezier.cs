/*
 * Gives FlyFollowPath the position and tangent at t, on a curve chosen by the number of points.
 */
using System.Numerics;

namespace OrvGame;

/// <summary>In a bow that three or four points draw.</summary>
public sealed class FlyFollowBezier(float duration, Vector3[] wayPoints, Action finished)
    : FlyFollowPath(duration, wayPoints, finished)
{
    /// <summary>
    /// Any count but three reads indexes 0 to 3: fewer points throw, a fifth is ignored.
    /// </summary>
    protected override Vector3 Evaluate(float t, out Vector3 tan) => mWayPoints.Length == 3
        ? Spline.BezierInterpolation(mWayPoints[0], mWayPoints[1], mWayPoints[2], t, out tan)
        : Spline.BezierInterpolation(mWayPoints[0], mWayPoints[1], mWayPoints[2], mWayPoints[3], t, out tan);
}
