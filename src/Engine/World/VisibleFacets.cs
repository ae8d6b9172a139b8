using System.Numerics;

namespace OrvEngine;

/// <summary>Finds the facets of a figure that are ever seen; the others lie inside it, whatever it does.</summary>
static class VisibleFacets
{
    const int Grid = 96;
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
        var depths = new float[Grid * Grid];
        Span<Matrix4x4> joints = stackalloc Matrix4x4[Joints.Count];
        Span<Vector3> pose = stackalloc Vector3[FigureClip.Tracks];
        // A thing of one piece looks the same in every pose.
        var poses = facets.TrueForAll(facet => facet.Joint == Joints.Body) ? sPoses[..1] : sPoses;
        foreach (var (clip, at) in poses)
        {
            pose.Clear();
            model.Clip(clip)?.AddTo(pose, at, 1);
            model.Pose(pose, Matrix4x4.Identity, joints);
            for (var i = 0; i < posed.Length; i++) posed[i] = facets[i].Moved(joints[facets[i].Joint]);
            foreach (var view in model.Tumbles ? sViews.Concat(sViews.Select(Vector3.Negate)) : sViews)
                Look(posed, view, depths, seen);
        }
        for (var i = 0; far && i < seen.Length; i++) seen[i] &= facets[i].Area >= SmallestFar;
        return seen;
    }

    static void Look(Facet[] facets, Vector3 view, float[] depths, bool[] seen)
    {
        var right = Vector3.Normalize(Vector3.Cross(view, MathF.Abs(view.Y) > .99f ? Vector3.UnitZ : Vector3.UnitY));
        var up = Vector3.Cross(right, view);
        var (low, high) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var facet in facets)
            foreach (var corner in (ReadOnlySpan<Vector3>)[facet.A, facet.B, facet.C])
            {
                var flat = new Vector2(Vector3.Dot(corner, right), Vector3.Dot(corner, up));
                (low, high) = (Vector2.Min(low, flat), Vector2.Max(high, flat));
            }
        var scale = (Grid - 1) / MathF.Max(high.X - low.X, high.Y - low.Y);
        Vector3 Seen(Vector3 corner)
        {
            var flat = (new Vector2(Vector3.Dot(corner, right), Vector3.Dot(corner, up)) - low) * scale;
            return new(flat, Vector3.Dot(corner, view));
        }

        Array.Fill(depths, float.MinValue);
        for (var pass = 0; pass < 2; pass++)
            for (var i = 0; i < facets.Length; i++)
            {
                if ((pass == 1 && seen[i]) || Vector3.Dot(facets[i].Normal, view) < .04f) continue;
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
        var (left, right) = ((int)MathF.Ceiling(MathF.Min(a.X, MathF.Min(b.X, c.X))), (int)MathF.Max(a.X, MathF.Max(b.X, c.X)));
        var (bottom, top) = ((int)MathF.Ceiling(MathF.Min(a.Y, MathF.Min(b.Y, c.Y))), (int)MathF.Max(a.Y, MathF.Max(b.Y, c.Y)));
        var covered = false;
        for (var y = bottom; y <= top; y++)
            for (var x = left; x <= right; x++)
            {
                var u = ((b.X - x) * (c.Y - y) - (b.Y - y) * (c.X - x)) / area;
                var v = ((c.X - x) * (a.Y - y) - (c.Y - y) * (a.X - x)) / area;
                if (u < 0 || v < 0 || u + v > 1) continue;
                covered = true;
                var depth = a.Z * u + b.Z * v + c.Z * (1 - u - v);
                ref var nearest = ref depths[y * Grid + x];
                if (write) nearest = MathF.Max(nearest, depth);
                else if (depth >= nearest - Tolerance) return true;
            }
        if (covered || write) return false;
        // Smaller than the grid: its middle decides, with the tolerance of one cell.
        var middle = (a + b + c) / 3;
        return middle.Z >= depths[(int)middle.Y * Grid + (int)middle.X] - Tolerance * 5;
    }
}
