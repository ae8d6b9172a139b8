/*
 * Collects triangles for effects, beams and bursts on the processor and sends them to the graphics
 * card in one call. Gather refills mCorners for one camera, Any tells whether there is something
 * to draw, and Draw uploads the list and draws it. The lens must have looked through the same
 * camera before Gather, as it decides what belongs to the picture. Colours are premultiplied by
 * Light or Cover, which lets glowing and covering shapes share one blend function, set outside
 * this class.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using OrvEngine;
using Silk.NET.OpenGL;

namespace OrvDesktop;

/// <summary>All particles that a camera sees, as triangles turned towards it, in one draw.</summary>
sealed unsafe partial class WorldParticles : IDisposable
{
    const int SwingPieces = 8;
    const float Dimming = .45f;
    const float SwingFrom = -.35f, SwingTo = 1.05f; // shares of a quarter turn

    /// <summary>
    /// 24 bytes: the position at 0, Across at 12, the colour at 20, as the constructor describes
    /// them. Across runs from -1 to 1 over glows and beams and stays zero for the other shapes.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    readonly record struct Corner(Vector3 Position, Vector2 Across, uint Colour);

    readonly GL mGl;
    readonly uint mArray, mBuffer;
    readonly List<Corner> mCorners = [];
    /// <summary>
    /// Scratch room that each effect overwrites; its particles are turned into corners before the
    /// next effect comes.
    /// </summary>
    Particle[] mParticles = new Particle[128];
    /// <summary>
    /// The eye and the camera's axes in the world. Gather sets them anew, and the shapes are built
    /// on them.
    /// </summary>
    Vector3 mEye, mRight, mUp;

    public WorldParticles(GL gl)
    {
        mGl = gl;
        (mArray, mBuffer) = (gl.GenVertexArray(), gl.GenBuffer());
        gl.BindVertexArray(mArray);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, mBuffer);
        var size = (uint)sizeof(Corner);
        gl.VertexAttribPointer(0, 3, VertexAttribPointerType.Float, false, size, (void*)0);
        gl.VertexAttribPointer(1, 2, VertexAttribPointerType.Float, false, size, (void*)12);
        gl.VertexAttribPointer(2, 4, VertexAttribPointerType.UnsignedByte, true, size, (void*)20);
        for (var i = 0u; i < 3; i++) gl.EnableVertexAttribArray(i);
        gl.BindVertexArray(0);
    }

    public bool Any => mCorners.Count > 0;

    public void Gather(Camera camera, WorldLens lens)
    {
        mCorners.Clear();
        mEye = camera.Transform.Position;
        mRight = Vector3.Transform(Vector3.UnitX, camera.Transform.Rotation);
        mUp = Vector3.Transform(Vector3.UnitY, camera.Transform.Rotation);
        for (var i = 0; i < EffectPlayer.All.Count; i++)
        {
            var player = EffectPlayer.All[i];
            // Finished players and those without an effect are passed over. StoppedAt goes along,
            // so the recipe can take account of a player that was stopped.
            if (player is { Effect: { } effect, Finished: false } && lens.IsInWorld(player))
                Add(effect, player.Age, player.Transform.World, player.StoppedAt);
        }
        for (var i = 0; i < Beam.All.Count; i++)
            if (lens.IsInWorld(Beam.All[i])) Add(Beam.All[i]);
        // A camera with a subject shows that object alone, and bursts are not tested against the
        // lens, so they are left out here.
        if (camera.Subject != null) return;
        foreach (ref readonly var burst in Effects.Bursts)
            if (burst.Seen) Add(burst.Effect!, burst.Age, burst.Place);
    }

    /// <summary>One triangle, shrunk to a point.</summary>
    public void GatherSample()
    {
        // This throws away what Gather collected, so Gather has to run again before a real
        // picture.
        mCorners.Clear();
        Triangle(default, default, default);
    }

    public void Draw()
    {
        mGl.BindVertexArray(mArray);
        mGl.BindBuffer(BufferTargetARB.ArrayBuffer, mBuffer);
        // The whole list is sent anew at each draw, as the corners depend on where the camera
        // stands.
        mGl.BufferData<Corner>(BufferTargetARB.ArrayBuffer, CollectionsMarshal.AsSpan(mCorners), BufferUsageARB.StreamDraw);
        using var call = DrawCalls.Begin();
        mGl.DrawArrays(PrimitiveType.Triangles, 0, (uint)mCorners.Count);
    }

    public void Dispose()
    {
        mGl.DeleteVertexArray(mArray);
        mGl.DeleteBuffer(mBuffer);
    }

    void Add(Beam beam)
    {
        // At right angles to both the beam and the line to the eye, so the ribbon shows its broad
        // side.
        var side = Vector3.Cross(beam.To - beam.From, mEye - beam.From);
        // Too short a beam, or an eye in line with it, leaves no side to speak of, and Normalize
        // would then yield NaN.
        if (side.LengthSquared() < 1e-8f) return;
        // Half a unit, since widths count from edge to edge: a StartWidth of .4 puts the edges .2
        // from the middle.
        side = Vector3.Normalize(side) / 2;
        var (start, end, colour) = (side * beam.StartWidth, side * beam.EndWidth, Light(beam.Colour));
        var (a, b) = (new Corner(beam.From - start, new(-1, 0), colour), new Corner(beam.To + end, new(1, 0), colour));
        Triangle(a, new(beam.From + start, new(1, 0), colour), b);
        Triangle(a, b, new(beam.To - end, new(-1, 0), colour));
    }

    void Add(EffectRecipe effect, float age, in Matrix4x4 place, float stopped = float.PositiveInfinity)
    {
        // Growing to twice the need spares the next larger effect a new array: 200 particles make
        // room for 400. The old contents are not needed.
        if (mParticles.Length < effect.MostParticles) mParticles = new Particle[effect.MostParticles * 2];
        var count = effect.At(age, mParticles, stopped);
        // The length of the second row tells how much place stretches the y axis. It stands for
        // all directions, so an uneven scale is not followed.
        var scale = new Vector3(place.M21, place.M22, place.M23).Length();
        for (var i = 0; i < count; i++) Add(mParticles[i], place, scale);
    }

    void Add(in Particle particle, in Matrix4x4 place, float scale)
    {
        var at = Vector3.Transform(particle.Position, place);
        var (half, shine) = (particle.Size * scale / 2, Light(particle.Colour));
        switch (particle.Shape)
        {
            case ParticleShape.Glow:
                var (x, y) = (mRight * half, mUp * half);
                // The lower two corners alone are lifted over the ground. Across names the corner,
                // from (-1, -1) to (1, 1).
                var (low, high) =
                    (new Corner(OverGround(at - x - y), new(-1, -1), shine), new Corner(at + x + y, new(1, 1), shine));
                Triangle(low, new(OverGround(at + x - y), new(1, -1), shine), high);
                Triangle(low, high, new(at - x + y, new(-1, 1), shine));
                break;
            case ParticleShape.Streak:
                // What stands still in a flying thing streams out behind it; sparks point where they fly.
                var ahead = particle.Way == Vector3.UnitY ? Vector3.UnitZ : particle.Way;
                var way = Vector3.Normalize(Vector3.TransformNormal(ahead, place));
                var side = Vector3.Normalize(Vector3.Cross(way, mEye - at)) * half;
                var (left, right) = (new Corner(at - side, default, shine), new Corner(at + side, default, shine));
                // The tail thins out to nothing over Length. The nose reaches ahead by the
                // particle's full size and keeps its colour.
                Triangle(left, right, new(at - way * particle.Length * scale, default, 0));
                Triangle(left, new(at + way * half * 2, default, shine), right);
                break;
            case ParticleShape.Scrap:
                var (sin, cos) = MathF.SinCos(particle.Spin);
                var a = (mRight * cos + mUp * sin) * half;
                // The cosine narrows one side to nothing and opens it again the other way round,
                // at another pace than the spin.
                var b = (mUp * cos - mRight * sin) * half * MathF.Cos(particle.Spin * 1.7f); // it also tumbles
                Quad(at - a - b, at + a - b, at + a + b, at - a + b, Cover(particle.Colour));
                break;
            case ParticleShape.Puff:
                AddPuff(at, half, particle);
                break;
            case ParticleShape.Swing:
                // Here Size is the radius itself, so the halving above is undone.
                AddSwing(at, half * 2, place, shine);
                break;
            default:
                AddCut(particle, place, at, scale);
                break;
        }
    }

    // A glow would end in a hard line where it dips into the ground: there it comes nearer to the eye, at the same place of the
    // picture.
    Vector3 OverGround(Vector3 corner) =>
        corner.Y >= 0 || mEye.Y <= 0 ? corner : Vector3.Lerp(corner, mEye, corner.Y / (corner.Y - mEye.Y));

    // Cut from paper like the clouds: light above, shade below.
    void AddPuff(Vector3 at, float radius, in Particle particle)
    {
        // Both tones keep the particle's alpha, so the puff fades as a whole.
        var (light, dark) = (Cover(particle.Colour), Cover(new Colour(.8f, .78f, .86f) * particle.Colour));
        var turned = particle.Spin * .2f;
        Vector3 Way(int corner)
        {
            var (sin, cos) = MathF.SinCos(turned + corner * MathF.Tau / 6);
            return (mRight * cos + mUp * sin) * radius;
        }
        for (var i = 0; i < 6; i++)
        {
            var (p, q) = (Way(i), Way(i + 1));
            // p + q points to the middle of the facet. Facets that look up and to the left are
            // light, whatever the spin, so the light seems to stay in its place while the puff
            // turns.
            var colour = Vector3.Dot(p + q, mUp - mRight * .6f) > 0 ? light : dark;
            Triangle(new(at, default, colour), new(at + p, default, colour), new(at + q, default, colour));
        }
    }

    // Part of a ring before the figure, brightest where the blade is now.
    void AddSwing(Vector3 at, float radius, in Matrix4x4 place, uint colour)
    {
        var middle = at;
        // The plane of the swing rises ahead by a quarter, about 14 degrees. Both axes are
        // normalized, so the scale comes in through the radius alone.
        var (across, ahead) = (Vector3.TransformNormal(Vector3.UnitX, place), Vector3.TransformNormal(new(0, .25f, 1), place));
        (across, ahead) = (Vector3.Normalize(across), Vector3.Normalize(ahead));
        Vector3 On(int piece, float reach)
        {
            // From -31.5 degrees, a little behind the figure's side, to 94.5, just past straight
            // ahead.
            var (sin, cos) = MathF.SinCos(float.Lerp(SwingFrom, SwingTo, piece / (float)SwingPieces) * MathF.PI / 2);
            return middle + (across * cos + ahead * sin) * radius * reach;
        }
        // The band starts with no breadth and widens to .45 of the radius at the last piece.
        static float Inner(int piece) => 1 - .45f * piece / SwingPieces;
        for (var i = 0; i < SwingPieces; i++)
        {
            var (c0, c1) = (Faded(colour, i / (float)SwingPieces), Faded(colour, (i + 1) / (float)SwingPieces));
            // The outer edge brightens from nothing at piece 0 to the full colour at the end,
            // while the inner edge is wholly clear.
            Triangle(new(On(i, 1), default, c0), new(On(i + 1, 1), default, c1), new(On(i + 1, Inner(i + 1)), default, 0));
            Triangle(new(On(i, 1), default, c0), new(On(i + 1, Inner(i + 1)), default, 0), new(On(i, Inner(i)), default, 0));
        }
    }

    void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, uint colour) =>
        Strip(new(a, default, colour), new(b, default, colour), new(c, default, colour), new(d, default, colour));

    /// <summary>
    /// Corners are not shared through indices, so each triangle costs three entries and the count
    /// stays a multiple of three.
    /// </summary>
    void Triangle(in Corner a, in Corner b, in Corner c)
    {
        mCorners.Add(a);
        mCorners.Add(b);
        mCorners.Add(c);
    }

    // Premultiplied: light is added to the picture. It dims what lies behind a little, or on a sunny meadow all would be white.
    static uint Light(Colour colour) =>
        new Colour(colour.R * colour.A, colour.G * colour.A, colour.B * colour.A, colour.A * Dimming).Packed;

    /// <summary>
    /// Unlike Light it keeps the full alpha, so the shape hides what lies behind it. An alpha of .5
    /// gives .5 here and .225 there.
    /// </summary>
    static uint Cover(Colour colour) =>
        new Colour(colour.R * colour.A, colour.G * colour.A, colour.B * colour.A, colour.A).Packed;

    /// <summary>
    /// Scales all four bytes, alpha included, as a premultiplied colour needs: at .5 a byte of 200
    /// becomes 100. The share must lie between 0 and 1, or a byte could spill into the next one.
    /// </summary>
    static uint Faded(uint colour, float share)
    {
        uint result = 0;
        for (var shift = 0; shift < 32; shift += 8) result |= (uint)((colour >> shift & 255) * share) << shift;
        return result;
    }
}
