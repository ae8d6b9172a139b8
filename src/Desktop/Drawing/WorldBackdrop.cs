/*
 * Builds the triangles of the backdrop once, in the constructor, and afterwards draws runs of that
 * one buffer. mDots holds them in drawing order: the solid sky, then rays and clouds, then the
 * vignette; mSolidCount and mSkyCount mark where one run ends and the next begins. DrawSky belongs
 * before the world and DrawVignette after it. Neither picks a shader or a blend function, so both
 * must be set beforehand.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using OrvEngine;
using Silk.NET.OpenGL;

namespace OrvDesktop;

/// <summary>Sky and dark corners of a picture: flat colours on the canvas, behind and before the world.</summary>
sealed unsafe class WorldBackdrop : IDisposable
{
    // Canvas units of sky on every side, enough for a window that spans two wide screens.
    const float Beyond = 4000;

    /// <summary>
    /// Taken off each canvas point, so that the buffer counts from the middle of the picture.
    /// </summary>
    static readonly Vector2 sMiddle = Screen.Reference / 2;

    // Clouds are cut from paper: a white piece and its grey lower side.
    static readonly Vector2[] sCloud =
    [
        new(-2, .4f), new(-1.5f, 0), new(-.9f, -.1f), new(-.5f, -.6f), new(.3f, -.7f), new(.7f, -.2f), new(1.3f, -.15f),
        new(1.9f, .4f),
    ];

    static readonly Vector2[] sCloudShade = [new(-2, .4f), new(-1.1f, .15f), new(.2f, .2f), new(1.9f, .4f)];

    /// <summary>
    /// Twelve bytes, the position at 0 and the colour at 8. The constructor's attribute pointers
    /// repeat these offsets, so both change together.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    readonly record struct Dot(Vector2 Position, uint Colour);

    readonly GL mGl;
    readonly uint mArray, mBuffer;
    /// <summary>
    /// After the upload its count still ends the vignette's run, so nothing may be added later.
    /// </summary>
    readonly List<Dot> mDots = [];
    readonly int mSolidCount, mSkyCount;

    public WorldBackdrop(GL gl, Air air)
    {
        mGl = gl;
        // The order of these steps is the order of painting and fixes the runs. A run that stays
        // empty is skipped by Draw.
        if (air.Sky != null) AddSky(air);
        mSolidCount = mDots.Count;
        if (air.Rays) AddRays(new(640, 420), 1500, 12, Colour.Parse("FFE9A0").Fade(.42f));
        if (air.Clouds) AddClouds(air.Horizon);
        mSkyCount = mDots.Count;
        if (air.Vignette > 0) AddVignette(Colour.Parse("1E1448"), air.Vignette);
        (mArray, mBuffer) = (gl.GenVertexArray(), gl.GenBuffer());
        gl.BindVertexArray(mArray);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, mBuffer);
        gl.BufferData<Dot>(BufferTargetARB.ArrayBuffer, CollectionsMarshal.AsSpan(mDots), BufferUsageARB.StaticDraw);
        gl.VertexAttribPointer(0, 2, VertexAttribPointerType.Float, false, (uint)sizeof(Dot), (void*)0);
        gl.VertexAttribPointer(1, 4, VertexAttribPointerType.UnsignedByte, true, (uint)sizeof(Dot), (void*)8);
        gl.EnableVertexAttribArray(0);
        gl.EnableVertexAttribArray(1);
        gl.BindVertexArray(0);
    }

    // Nothing shines through the sky itself, and mixing a whole picture is slow without a graphics card.
    public void DrawSky()
    {
        Draw(0, mSolidCount);
        mGl.Enable(EnableCap.Blend);
        Draw(mSolidCount, mSkyCount - mSolidCount);
        mGl.Disable(EnableCap.Blend);
    }

    public void DrawVignette()
    {
        mGl.Enable(EnableCap.Blend);
        Draw(mSkyCount, mDots.Count - mSkyCount);
        mGl.Disable(EnableCap.Blend);
    }

    public void Dispose()
    {
        mGl.DeleteVertexArray(mArray);
        mGl.DeleteBuffer(mBuffer);
    }

    void Draw(int first, int count)
    {
        if (count == 0) return;
        mGl.BindVertexArray(mArray);
        using var call = DrawCalls.Begin();
        mGl.DrawArrays(PrimitiveType.Triangles, first, (uint)count);
    }

    void AddSky(Air air)
    {
        // Needs three colours at least. With a horizon of 500 the first blend ends at 300 and the
        // second at 500; the bands above and below are flat and go on far past the canvas.
        var (top, middle, low) = (air.Sky![0], air.Sky[1], air.Sky[2]);
        Band(-Beyond, 0, top, top);
        Band(0, air.Horizon * .6f, top, middle);
        Band(air.Horizon * .6f, air.Horizon, middle, low);
        Band(air.Horizon, Screen.Reference.Y + Beyond, low, low);
    }

    void AddClouds(float horizon)
    {
        for (var i = 0; i < 9; i++)
        {
            var at = new Vector2(Noise.At(i, 41) * 1500 - 100, horizon * (.25f + Noise.At(i, 42) * .62f));
            var size = 60 + Noise.At(i, 43) * 70;
            // The shade is added second, so it is mixed over the white.
            Fan(sCloud, at, size, Colour.White.Fade(.69f));
            Fan(sCloudShade, at, size, Colour.Parse("D8E4FF").Fade(.38f));
        }
    }

    void AddRays(Vector2 from, float length, int rays, Colour colour)
    {
        for (var i = 0; i < rays; i++)
        {
            // Turn 0 points up, since y grows downwards here. Each of 12 rays has 30 degrees to
            // itself and fills .44 of them, about 13.
            Vector2 Way(float turn) => new(MathF.Sin((i + turn) * MathF.Tau / rays), -MathF.Cos((i + turn) * MathF.Tau / rays));
            Triangle(from, from + Way(-.22f) * length, from + Way(.22f) * length, colour, colour.Fade(0), colour.Fade(0));
        }
    }

    // Nothing in the middle, darker towards the corners.
    void AddVignette(Colour colour, float strength)
    {
        const int Pieces = 32;
        var (middle, radius) = (new Vector2(sMiddle.X, Screen.Reference.Y * .46f), Screen.Reference.Y * .62f);
        for (var i = 0; i < Pieces; i++)
        {
            var (a, b) = (Way(i), Way(i + 1));
            // The first ring darkens from nothing to full strength, the second holds that strength
            // out to three radii. Inside .58 nothing is drawn at all.
            Ring(.58f, 1, 0, strength);
            Ring(1, 3, strength, strength);

            void Ring(float inner, float outer, float from, float to)
            {
                var (p, q) = (middle + a * radius * inner, middle + a * radius * outer);
                var (r, s) = (middle + b * radius * outer, middle + b * radius * inner);
                Triangle(p, q, r, colour.Fade(from), colour.Fade(to), colour.Fade(to));
                Triangle(p, r, s, colour.Fade(from), colour.Fade(to), colour.Fade(from));
            }
        }

        static Vector2 Way(int i) => new(MathF.Cos(i * MathF.Tau / Pieces), MathF.Sin(i * MathF.Tau / Pieces));
    }

    void Band(float from, float to, Colour above, Colour below)
    {
        var (left, right) = (-Beyond, Screen.Reference.X + Beyond);
        // Both halves share the diagonal from upper left to lower right, with the same colours at
        // its ends, so the blend has no seam.
        Triangle(new(left, from), new(right, from), new(right, to), above, above, below);
        Triangle(new(left, from), new(right, to), new(left, to), above, below, below);
    }

    void Fan(Vector2[] corners, Vector2 at, float size, Colour colour)
    {
        // Each triangle starts at corner 0, so n corners give n - 2 of them: six for the cloud,
        // two for its shade.
        for (var i = 1; i < corners.Length - 1; i++)
            Triangle(at + corners[0] * size, at + corners[i] * size, at + corners[i + 1] * size, colour, colour, colour);
    }

    void Triangle(Vector2 a, Vector2 b, Vector2 c, Colour colourA, Colour colourB, Colour colourC)
    {
        Add(a, colourA);
        Add(b, colourB);
        Add(c, colourC);

        // Turns canvas points, with y downwards, into points around the middle with y upwards.
        void Add(Vector2 at, Colour colour) => mDots.Add(new(new(at.X - sMiddle.X, sMiddle.Y - at.Y), colour.Packed));
    }
}
