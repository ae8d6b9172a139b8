/*
 * Turns a particle of one of the large shapes into triangles in mCorners, which Draw uploads. Add
 * hands over the shapes it has no case for, and AddCut picks the builder. Bands and spikes keep
 * their true place in the world; stars, crescents, bolts and shells lie flat to the picture and
 * pass through Sign, which brings them nearer to the eye. All this relies on mEye, mRight and mUp,
 * which Gather sets before it adds anything.
 */
using System.Numerics;
using OrvEngine;

namespace OrvDesktop;

// The large shapes of skills. They are cut from coloured paper, so that they are as clear on sand and snow as on dark rock.
sealed partial class WorldParticles
{
    const int RingPieces = 18, CrescentPieces = 10, BoltPieces = 7, StarPoints = 4, ShellCorners = 6;

    // Signs come this share of the way to the eye, or the crowd would hide them.
    const float BeforeCrowd = .12f;

    const float OverTiles = .16f, ShellRim = .86f, StarWaist = .24f;

    static readonly Colour sShade = new(.66f, .62f, .74f);

    void AddCut(in Particle particle, in Matrix4x4 place, Vector3 at, float scale)
    {
        var (radius, length) = (particle.Size * scale / 2, particle.Length * scale);
        // The heart is white but takes the particle's alpha, so both fade together.
        var (colour, heart) = (Cover(particle.Colour), Cover(Colour.White.Fade(particle.Colour.A)));
        var (sin, cos) = MathF.SinCos(particle.Spin);
        // The camera's axes, turned by Spin and stretched to the radius.
        var (x, y) = ((mRight * cos + mUp * sin) * radius, (mUp * cos - mRight * sin) * radius);
        switch (particle.Shape)
        {
            case ParticleShape.Ring or ParticleShape.Wall:
                AddBand(particle, place, colour);
                break;
            case ParticleShape.Spike:
                // Way must not be zero, or Normalize has no direction to give. The colour goes in
                // unpacked, because AddSpike makes a light and a dark one from it.
                AddSpike(at, Vector3.Normalize(Vector3.TransformNormal(particle.Way, place)) * length, radius, particle.Colour);
                break;
            case ParticleShape.Star:
                AddStar(at, x, y, colour, heart);
                break;
            case ParticleShape.Crescent:
                // Length goes in unscaled: here it is a share of the radius, and y already carries
                // the scale.
                AddCrescent(at, x, y, particle.Length, colour, heart);
                break;
            case ParticleShape.Bolt:
                // The seed moves on with each eighth that Spin grows, and the bolt jumps into
                // another zigzag.
                AddBolt(at, radius, length, (int)(particle.Spin * 8), colour, heart);
                break;
            default:
                AddShell(at, x, y, colour);
                break;
        }
    }

    // Full along its circle; a ring thins out towards the middle, a wall upwards.
    void AddBand(in Particle particle, in Matrix4x4 place, uint colour)
    {
        // No scale is applied here, since the points are laid out in the effect's own space and
        // place brings its scale along.
        var (radius, isWall) = (particle.Size / 2, particle.Shape == ParticleShape.Wall);
        var (middle, thin) = (particle.Position + new Vector3(0, OverTiles, 0), Faded(colour, isWall ? 0 : .3f));
        var (lastFull, lastThin) = (default(Corner), default(Corner));
        for (var i = 0; i <= RingPieces; i++)
        {
            // The arc lies evenly about +Z: half a turn runs from -90 to 90 degrees in steps of
            // 10. Eighteen pieces have 19 edges, so the first pass only stores its corners.
            var (sin, cos) = MathF.SinCos(particle.Arc * (i / (float)RingPieces - .5f));
            var way = new Vector3(sin, 0, cos);
            var edge = middle + way * radius;
            // Min stops the inner edge at the middle: with radius 1 and Length 3 it lands at 0,
            // not at -2 on the far side.
            var other = isWall ? edge + Vector3.UnitY * particle.Length : edge - way * MathF.Min(particle.Length, radius);
            var full = new Corner(Vector3.Transform(edge, place), default, colour);
            var faint = new Corner(Vector3.Transform(other, place), default, thin);
            if (i > 0)
            {
                Triangle(lastFull, full, faint);
                Triangle(lastFull, faint, lastThin);
            }
            (lastFull, lastThin) = (full, faint);
        }
    }

    void AddSpike(Vector3 at, Vector3 toTip, float radius, Colour colour)
    {
        // The ridge stands off from the line between the two feet, so the light and the dark face
        // meet in an edge.
        var (side, ridge) = (mRight * radius, at - Vector3.Cross(mRight, Vector3.UnitY) * radius);
        var (light, dark) = (Cover(colour), Cover(sShade * colour));
        Triangle(new(at - side, default, light), new(ridge, default, light), new(at + toTip, default, light));
        Triangle(new(ridge, default, dark), new(at + side, default, dark), new(at + toTip, default, dark));
    }

    void AddStar(Vector3 at, Vector3 x, Vector3 y, uint colour, uint heart)
    {
        for (var i = 0; i < StarPoints; i++)
        {
            // The tip lies at x, and the waists between it and its neighbours, about .34 of the
            // radius from the middle (.24 times the root of 2). The swap below then turns both
            // axes by 90 degrees for the next point.
            var tip = Sign(at + x, colour);
            Triangle(Sign(at, heart), Sign(at + (x - y) * StarWaist, colour), tip);
            Triangle(Sign(at, heart), tip, Sign(at + (x + y) * StarWaist, colour));
            (x, y) = (y, -x);
        }
    }

    // Its belly bulges by a share of its radius; the edge is white.
    void AddCrescent(Vector3 at, Vector3 x, Vector3 y, float belly, uint colour, uint heart)
    {
        Corner On(int piece, float depth, uint tone)
        {
            var (sin, cos) = MathF.SinCos(piece * MathF.PI / CrescentPieces);
            // Depth flattens y alone. At both ends the sine is 0, so the bands run together into
            // points at +x and -x.
            return Sign(at + x * cos + y * sin * belly * depth, tone);
        }
        for (var i = 0; i < CrescentPieces; i++)
        {
            Strip(On(i, 1, heart), On(i + 1, 1, heart), On(i + 1, .85f, colour), On(i, .85f, colour));
            Strip(On(i, .85f, colour), On(i + 1, .85f, colour), On(i + 1, .45f, colour), On(i, .45f, colour));
        }
    }

    void AddBolt(Vector3 at, float radius, float height, int seed, uint colour, uint heart)
    {
        var (from, side) = (at, mRight * radius);
        for (var i = 1; i <= BoltPieces; i++)
        {
            // Odd joints swing to one side and even ones to the other. Only the foot is sure to
            // lie on the middle line.
            var to = at + mUp * height * i / BoltPieces + side * (i % 2 == 0 ? 3 : -3) * Noise.At(i, seed);
            Strip(Sign(from - side, colour), Sign(from, heart), Sign(to, heart), Sign(to - side, colour));
            Strip(Sign(from + side, colour), Sign(from, heart), Sign(to, heart), Sign(to + side, colour));
            from = to;
        }
    }

    void AddShell(Vector3 at, Vector3 x, Vector3 y, uint colour)
    {
        Corner On(int corner, float reach, uint tone)
        {
            var (sin, cos) = MathF.SinCos(corner * MathF.Tau / ShellCorners);
            return Sign(at + (x * sin + y * cos) * reach, tone);
        }
        var pane = Faded(colour, .35f);
        for (var i = 0; i < ShellCorners; i++)
        {
            // The pane is clear in the middle and grows to .35 of the colour at ShellRim, where
            // the full rim sets in.
            Triangle(Sign(at, 0), On(i, ShellRim, pane), On(i + 1, ShellRim, pane));
            Strip(On(i, ShellRim, colour), On(i + 1, ShellRim, colour), On(i + 1, 1, colour), On(i, 1, colour));
        }
    }

    /// <summary>
    /// Each corner slides along its own line of sight, so place and size in the picture stay and
    /// the depth alone changes: 10 metres become 8.8.
    /// </summary>
    Corner Sign(Vector3 at, uint colour) => new(Vector3.Lerp(at, mEye, BeforeCrowd), default, colour);

    /// <summary>
    /// The corners must go round the outline, as the two triangles share the diagonal from a to c.
    /// </summary>
    void Strip(in Corner a, in Corner b, in Corner c, in Corner d)
    {
        Triangle(a, b, c);
        Triangle(a, c, d);
    }
}
