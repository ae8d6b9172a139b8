/*
 * Draws a figure's facets into a small depth grid, from many views and in several poses, and marks
 * those that come out nearest anywhere. Find poses the facets and calls Look for each view; Look
 * first lets Cover write the nearest depths of all facets turned to the view, then asks it about
 * the facets not yet seen. The marks only add up over views and poses, while the depths start anew
 * for each view. The result has one entry per facet, in the order of the list.
 */
using System.Numerics;
using System.Runtime.CompilerServices;

namespace OrvEngine;

/// <summary>Finds the facets of a figure that are ever seen; the others lie inside it, whatever it does.</summary>
static class VisibleFacets
{
    const int Grid = 96;
    /// <summary>
    /// Tolerance is a depth in the figure's own units: a facet up to .002 behind the nearest still
    /// counts as seen, so facets lying on each other both stay.
    /// </summary>
    const float SmallestFar = .0059f, Tolerance = 2e-3f;

    static readonly (string Clip, float At)[] sPoses =
        [("idle", 0), ("run", .3f), ("attack", .38f), ("victory", .3f)];

    // From all around at three heights, and from straight above. Only what tumbles is seen from below.
    static readonly Vector3[] sViews =
    [
        .. from turn in Enumerable.Range(0, 8)
           from height in new[] { .05f, .45f, 1.05f }
           let angle = MathF.Tau * (turn + height) / 8
           select Vector3.Normalize(new(MathF.Cos(angle), height, MathF.Sin(angle))),
        Vector3.UnitY,
    ];

    public static bool[] Find(FigureModel model, List<Facet> facets, bool far)
    {
        var seen = new bool[facets.Count];
        var posed = new Facet[facets.Count];
        var normals = new Vector3[facets.Count];
        var depths = new float[Grid * Grid];
        Span<Matrix4x4> joints = stackalloc Matrix4x4[Joints.Count];
        Span<Vector3> pose = stackalloc Vector3[FigureClip.Tracks];
        // A thing of one piece looks the same in every pose.
        var poses = facets.TrueForAll(facet => facet.Joint == Joints.Body) ? sPoses[..1] : sPoses;
        foreach (var (clip, at) in poses)
        {
            // The buffer serves all poses in turn, so what the last clip left must go. A clip the
            // model lacks adds nothing, and the cleared pose is looked at.
            pose.Clear();
            model.Clip(clip)?.AddTo(pose, at, 1);
            model.Pose(pose, Matrix4x4.Identity, joints);
            for (var i = 0; i < posed.Length; i++)
            {
                posed[i] = facets[i].Moved(joints[facets[i].Joint]);
                normals[i] = posed[i].Normal;
            }
            // There are 25 views, or 50 for what tumbles, so a jointed figure in four poses is
            // looked at 100 or 200 times.
            foreach (var view in model.Tumbles ? sViews.Concat(sViews.Select(Vector3.Negate)) : sViews)
                Look(posed, normals, view, depths, seen);
        }
        // From afar, facets under the smallest area are dropped even if seen; the area is taken
        // before posing.
        for (var i = 0; far && i < seen.Length; i++) seen[i] &= facets[i].Area >= SmallestFar;
        return seen;
    }

    static void Look(Facet[] facets, Vector3[] normals, Vector3 view, float[] depths, bool[] seen)
    {
        // Looking straight down, a cross product with the y axis would be zero and could not be
        // normalized, so z takes its place.
        var right = Vector3.Normalize(Vector3.Cross(view, MathF.Abs(view.Y) > .99f ? Vector3.UnitZ : Vector3.UnitY));
        var up = Vector3.Cross(right, view);
        var (low, high) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var facet in facets)
            foreach (var corner in (ReadOnlySpan<Vector3>)[facet.A, facet.B, facet.C])
            {
                var flat = new Vector2(Vector3.Dot(corner, right), Vector3.Dot(corner, up));
                (low, high) = (Vector2.MinNative(low, flat), Vector2.MaxNative(high, flat));
            }
        // One scale for both directions keeps the proportions and fits the longer one to the grid:
        // a figure 2 high and 1 wide gets 47.5 steps per unit.
        var scale = (Grid - 1) / MathF.Max(high.X - low.X, high.Y - low.Y);
        Vector3 Seen(Vector3 corner)
        {
            var flat = (new Vector2(Vector3.Dot(corner, right), Vector3.Dot(corner, up)) - low) * scale;
            // The view points from the figure to the eye, so a larger depth is nearer.
            return new(flat, Vector3.Dot(corner, view));
        }

        Array.Fill(depths, float.MinValue);
        // All depths must be written before any facet is tested, or a facet could pass before the
        // one hiding it is drawn. Facets already seen still hide others, so only the second pass
        // skips them.
        for (var pass = 0; pass < 2; pass++)
            for (var i = 0; i < facets.Length; i++)
            {
                if ((pass == 1 && seen[i]) || Vector3.Dot(normals[i], view) < .04f) continue;
                var (a, b, c) = (Seen(facets[i].A), Seen(facets[i].B), Seen(facets[i].C));
                if (pass == 0) Cover(a, b, c, depths, write: true);
                else seen[i] = Cover(a, b, c, depths, write: false);
            }
    }

    // Writes the nearest depths, or tells whether the triangle is the nearest anywhere.
    static bool Cover(Vector3 a, Vector3 b, Vector3 c, float[] depths, bool write)
    {
        var area = (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
        if (MathF.Abs(area) < 1e-6f) return false;
        // The shares of the three corners in a point: at the origin, and what a step to the right or up adds.
        var atOrigin = new Vector3(b.X * c.Y - b.Y * c.X, c.X * a.Y - c.Y * a.X, a.X * b.Y - a.Y * b.X) / area;
        var rightwards = new Vector3(b.Y - c.Y, c.Y - a.Y, a.Y - b.Y) / area;
        var upwards = new Vector3(c.X - b.X, a.X - c.X, b.X - a.X) / area;
        var cornerDepths = new Vector3(a.Z, b.Z, c.Z);
        // Depth changes by this much with each step to the right, so a row needs no new division.
        var slope = Vector3.Dot(rightwards, cornerDepths);
        var (low, high) = (Vector3.MinNative(a, Vector3.MinNative(b, c)), Vector3.MaxNative(a, Vector3.MaxNative(b, c)));
        var covered = false;
        for (var y = (int)MathF.Ceiling(low.Y); y <= high.Y; y++)
        {
            var shares = atOrigin + upwards * y;
            var (left, right) = (low.X, high.X);
            // Where each corner's share becomes 0 in this row. A share that stays the same along
            // the row divides by 0 here, but Narrow passes it over.
            var edges = -shares / rightwards;
            Narrow(edges.X, rightwards.X, ref left, ref right);
            Narrow(edges.Y, rightwards.Y, ref left, ref right);
            Narrow(edges.Z, rightwards.Z, ref left, ref right);
            if (left > right) continue;
            // A row can slip between two grid points: from .3 to .7 gives first 1 and last 0, an
            // empty span that covers nothing.
            var (first, last) = ((int)MathF.Ceiling(left), (int)right);
            var depth = Vector3.Dot(shares, cornerDepths) + slope * first;
            covered |= first <= last;
            foreach (ref var nearest in depths.AsSpan(y * Grid + first, last - first + 1))
            {
                if (write) nearest = float.MaxNative(nearest, depth);
                else if (depth >= nearest - Tolerance) return true;
                depth += slope;
            }
        }
        if (covered || write) return false;
        // Smaller than the grid: its middle decides, with the tolerance of one cell.
        var middle = (a + b + c) / 3;
        // A point nothing was drawn on still holds the lowest depth, so a tiny facet there counts
        // as seen.
        return middle.Z >= depths[(int)middle.Y * Grid + (int)middle.X] - Tolerance * 5;
    }

    // A row lies in the triangle as far as no corner's share is below 0.
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static void Narrow(float edge, float rightwards, ref float left, ref float right)
    {
        if (rightwards > 0) left = float.MaxNative(left, edge);
        else if (rightwards < 0) right = float.MinNative(right, edge);
    }
}
