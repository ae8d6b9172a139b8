/*
 * Turns a one-letter shape and its numbers into facets that belong to one joint. Build looks up
 * the builder of the letter, which works in the shape's own space and hands its triangles to a
 * Solid. Solid.Face moves each one to its place, drops it if it has no area, and winds it away
 * from Middle. A builder therefore has to set Middle before its first face, as Prism and Block do
 * by themselves. Seen from afar, shapes other than the ball and the mark can get by with fewer
 * facets.
 */
using System.Numerics;

namespace OrvEngine;

/// <summary>The seven shapes that every figure and prop is built from.</summary>
static class Shapes
{
    delegate void Builder(Solid into, Sizes size, bool far);

    /// <summary>
    /// The numbers of "p" are sides, lower radius, upper radius, height and, if given, a depth that
    /// stretches z.
    /// </summary>
    static readonly Dictionary<string, Builder> sAll = new()
    {
        ["p"] = (into, size, far) => into.Prism(FewerSides(size, far), size[1], size[2], 0, size[3], size.Get(4, 1)),
        ["b"] = Box,
        ["g"] = Gem,
        ["k"] = Blade,
        ["i"] = Ball,
        ["o"] = Arc,
        ["q"] = Mark,
    };

    /// <summary>Facets of a shape; `far` builds it with fewer.</summary>
    public static IEnumerable<Facet> Build(string shape, float[] numbers, Paint paint, in Matrix4x4 place, int joint, bool far)
    {
        var solid = new Solid(paint, place, joint);
        // An unknown letter throws KeyNotFoundException and a missing number FormatException;
        // RecipeLine.Read catches both and adds file and line when the call runs inside it.
        sAll[shape](solid, new(numbers), far);
        return solid.Facets;
    }

    public static bool Exists(string shape) => sAll.ContainsKey(shape);

    /// <summary>
    /// From afar 6 sides or more become 5, 5 become 4, and fewer become 3 if the second number, a
    /// radius, is under .125. So 8 gives 5, and 4 with radius .1 gives 3.
    /// </summary>
    static int FewerSides(Sizes size, bool far)
    {
        var sides = (int)size[0];
        if (!far) return sides;
        return sides > 5 ? 5 : sides > 4 ? 4 : size[1] < .125f ? 3 : sides;
    }

    static void Box(Solid into, Sizes size, bool far)
    {
        var (width, height, depth) = (size[0], size[1], size[2]);
        // A thin post becomes three-sided, 8 facets in place of 12, and loses its taper.
        if (far && width < .11f && depth < .11f && height > .2f)
        {
            into.Prism(3, width * .62f, width * .62f, 0, height, 1);
            return;
        }
        // The fourth number scales the top against the bottom; the fifth does it for z and follows
        // the fourth when missing. Width 2 with .5 ends in a top 1 wide.
        var above = size.Get(3, 1);
        var (x, z) = (width / 2, depth / 2);
        into.Block(x, z, height, x * above, z * size.Get(4, above));
    }

    static void Gem(Solid into, Sizes size, bool far)
    {
        var (sides, radius, half, depth) = (FewerSides(size, far), size[1], size[2] / 2, size.Get(3, 1));
        // Two cones meet in the same ring at y = 0; caps there would lie inside the gem.
        into.Prism(sides, 0, radius, -half, half, depth, caps: false);
        into.Prism(sides, radius, 0, 0, half, depth, caps: false);
    }

    /// <summary>
    /// Near by, it widens a little over 78% of its length and runs to a point over the rest; from
    /// afar one cone of 4 facets does for both.
    /// </summary>
    static void Blade(Solid into, Sizes size, bool far)
    {
        var (width, length, depth) = (size[0], size[1], size.Get(2, .3f));
        if (far)
        {
            into.Prism(4, width * .72f, 0, 0, length, depth, caps: false);
            return;
        }
        into.Prism(4, width * .62f, width * .7f, 0, length * .78f, depth);
        into.Prism(4, width * .7f, 0, length * .78f, length * .22f, depth, caps: false);
    }

    static void Mark(Solid into, Sizes size, bool far)
    {
        var (x, height, above) = (size[0] / 2, size[1], size.Get(2, 1));
        // A flat sheet has no inside, so Middle is put behind it and both triangles face +z.
        into.Middle = new(0, height / 2, -1);
        into.Quad(new(-x, 0, 0), new(x, 0, 0), new(x * above, height, 0), new(-x * above, height, 0));
    }

    static readonly Vector3[] sBallCorners = BallCorners();

    static readonly int[] sBallFaces =
    [
        0, 11, 5, 0, 5, 1, 0, 1, 7, 0, 7, 10, 0, 10, 11, 1, 5, 9, 5, 11, 4, 11, 10, 2, 10, 7, 6, 7, 1, 8,
        3, 9, 4, 3, 4, 2, 3, 2, 6, 3, 6, 8, 3, 8, 9, 4, 9, 5, 2, 4, 11, 6, 2, 10, 8, 6, 7, 9, 8, 1,
    ];

    static Vector3[] BallCorners()
    {
        // These corners lie about 1.9 from the centre; Ball brings them to length 1 before it
        // applies the radius.
        var golden = (1 + MathF.Sqrt(5)) / 2;
        return
        [
            new(-1, golden, 0), new(1, golden, 0), new(-1, -golden, 0), new(1, -golden, 0),
            new(0, -1, golden), new(0, 1, golden), new(0, -1, -golden), new(0, 1, -golden),
            new(golden, 0, -1), new(golden, 0, 1), new(-golden, 0, -1), new(-golden, 0, 1),
        ];
    }

    static void Ball(Solid into, Sizes size, bool far)
    {
        var (radius, height, rough) = (size[0], size.Get(1, 1), size.Get(2, 0));
        var corners = new Vector3[sBallCorners.Length];
        for (var i = 0; i < corners.Length; i++)
        {
            var way = Vector3.Normalize(sBallCorners[i]) * radius;
            // Corners are shifted once, before faces share them, so a rough ball stays closed. The
            // noise is read where the ball stands, so equal balls can differ from place to place.
            corners[i] = way * (1 + rough * (Noise.At(way + into.Place.Translation) - .5f)) * new Vector3(1, height, 1);
        }
        into.Middle = Vector3.Zero;
        for (var i = 0; i < sBallFaces.Length; i += 3)
            into.Face(corners[sBallFaces[i]], corners[sBallFaces[i + 1]], corners[sBallFaces[i + 2]]);
    }

    static void Arc(Solid into, Sizes size, bool far)
    {
        var (segments, radius, width, half) = ((int)size[0], size[1], size[2], size[3] / 2);
        if (far) segments = Math.Max(3, segments - 2);
        var (from, to, ends) = (size[4] * MathF.PI / 180, size[5] * MathF.PI / 180, size.Get(6, 1));
        // A full turn is 6.2832 and counts as closed; below about 359.8 degrees both ends get a
        // cover.
        var open = to - from < 6.28f;
        Vector3[] Cut(int at)
        {
            var share = at / (float)segments;
            var way = new Vector3(MathF.Cos(from + (to - from) * share), MathF.Sin(from + (to - from) * share), 0);
            // Full width halfway, narrowing evenly towards both ends: width .2 with ends .5
            // reaches .1 to each side of the radius in the middle and .05 at the ends.
            var wide = width / 2 * (1 - (1 - ends) * MathF.Abs(2 * share - 1));
            var (outer, inner, depth) = (way * (radius + wide), way * (radius - wide), new Vector3(0, 0, half));
            return [outer - depth, outer + depth, inner + depth, inner - depth];
        }
        for (var i = 0; i < segments; i++)
        {
            var (a, b) = (Cut(i), Cut(i + 1));
            // Each segment has a middle of its own; measured from the centre of the ring, the
            // inner sides would be turned the wrong way.
            into.Middle = (a[0] + a[1] + a[2] + a[3] + b[0] + b[1] + b[2] + b[3]) / 8;
            for (var side = 0; side < 4; side++) into.Quad(a[side], a[(side + 1) % 4], b[(side + 1) % 4], b[side]);
            if (open && i == 0) into.Quad(a[0], a[1], a[2], a[3]);
            if (open && i == segments - 1) into.Quad(b[0], b[1], b[2], b[3]);
        }
    }

    readonly struct Sizes(float[] numbers)
    {
        public float this[int place] =>
            place < numbers.Length ? numbers[place] : throw new FormatException($"the shape needs {place + 1} numbers");

        public float Get(int place, float missing) => place < numbers.Length ? numbers[place] : missing;
    }

    // Collects the facets of one shape; every face is turned away from the middle.
    sealed class Solid(Paint paint, Matrix4x4 place, int joint)
    {
        public List<Facet> Facets { get; } = [];

        public Matrix4x4 Place => place;

        public Vector3 Middle { get; set; }

        public void Face(Vector3 a, Vector3 b, Vector3 c)
        {
            // The turning is judged after the move, so a place that mirrors still gets its faces
            // outwards. A triangle fallen together, as at the top of a pyramid, has almost no
            // normal and is dropped.
            var facet = new Facet(a, b, c, paint, joint).Moved(place);
            var normal = Vector3.Cross(facet.B - facet.A, facet.C - facet.A);
            if (normal.LengthSquared() < 1e-12f) return;
            var outwards = Vector3.Dot(normal, facet.Middle - Vector3.Transform(Middle, place)) >= 0;
            Facets.Add(outwards ? facet : facet with { B = facet.C, C = facet.B });
        }

        /// <summary>
        /// The corners must run round the edge in order, since the cut goes from a to c.
        /// </summary>
        public void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d)
        {
            Face(a, b, c);
            Face(a, c, d);
        }

        public void Block(float x, float z, float height, float topX, float topZ)
        {
            Middle = new(0, height / 2, 0);
            Vector3[] below = [new(-x, 0, -z), new(x, 0, -z), new(x, 0, z), new(-x, 0, z)];
            Vector3[] above =
                [new(-topX, height, -topZ), new(topX, height, -topZ), new(topX, height, topZ), new(-topX, height, topZ)];
            Quad(below[0], below[1], below[2], below[3]);
            Quad(above[0], above[1], above[2], above[3]);
            for (var i = 0; i < 4; i++) Quad(below[i], below[(i + 1) % 4], above[(i + 1) % 4], above[i]);
        }

        /// <summary>
        /// The height counts upwards from the start, not from 0. A radius of 0 makes a point: the
        /// triangles and the cap that would collapse there are left out.
        /// </summary>
        public void Prism(int sides, float below, float above, float from, float height, float depth, bool caps = true)
        {
            Middle = new(0, from + height / 2, 0);
            Vector3 Corner(int i, float radius, float y)
            {
                // With the half step, 4 sides have their corners at 45, 135, 225 and 315 degrees,
                // so flat sides face the axes.
                var turn = MathF.Tau * (i + .5f) / sides;
                return new(MathF.Cos(turn) * radius, from + y, MathF.Sin(turn) * radius * depth);
            }
            for (var i = 0; i < sides; i++)
            {
                if (below > 0) Face(Corner(i, below, 0), Corner(i + 1, below, 0), Corner(i, above, height));
                if (above > 0) Face(Corner(i + 1, below, 0), Corner(i + 1, above, height), Corner(i, above, height));
            }
            for (var i = 1; caps && i < sides - 1; i++)
            {
                if (below > 0) Face(Corner(0, below, 0), Corner(i, below, 0), Corner(i + 1, below, 0));
                if (above > 0) Face(Corner(0, above, height), Corner(i, above, height), Corner(i + 1, above, height));
            }
        }
    }
}
