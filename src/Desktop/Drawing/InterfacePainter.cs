using System.Numerics;
using OrvEngine;

namespace OrvDesktop;

/// <summary>Turns the interface into quads: whole drawings, nine slices, letters, pictures that code gives.</summary>
sealed class InterfacePainter(Atlas atlas, QuadBuffer quads, Func<Texture, uint> textureOf)
{
    // What a pressed button looks like: smaller, lower and darker.
    const float PressedScale = 0.95f, PressedDrop = 8, PressedShade = 0.84f;

    // Larger pictures are drawn at half the size and stretched: there is nothing fine in them.
    const int LargestDrawing = 1400;

    // No letter reaches further from its place on the baseline than so many times its size.
    const float LetterReach = 2;

    static readonly Colour sInk = Colour.Parse("1E1B3A");

    /// <summary>
    /// How a rectangle lies in the window. Its drawing is measured in pixels of its own, which are the window's unless the
    /// rectangle is turned or on the move; then an exact place is worth more than a sharp edge.
    /// </summary>
    readonly record struct Plane(Vector2 Origin, Vector2 Right, Vector2 Up, Vector2 Size, float Detail, bool Upright)
    {
        public bool IsTurned => MathF.Abs(Right.Y) > 1e-3f;

        public Vector2 At(float x, float y) => Origin + Right * x + Up * y;

        public Plane Pressed(Vector2 middle, float depth)
        {
            var scale = float.Lerp(1, PressedScale, depth);
            var drop = new Vector2(0, PressedDrop * Screen.Scale * depth);
            return new(middle - drop + (Origin - middle) * scale, Right * scale, Up * scale, Size, Detail, Upright: false);
        }
    }

    readonly InterfaceParticles mParticles = new(atlas, quads);

    // What the quads of one graphic have in common.
    uint mColour;
    float mGrey;
    Vector2 mShownMin, mShownMax;
    ClipRect mSeen;

    public void Paint()
    {
        var drawn = InterfaceTree.Collect();
        for (var i = 0; i < drawn.Count; i++)
        {
            var (graphic, alpha, clip, pressed) = drawn[i];
            var plane = PlaneOf(graphic.Rect);
            var colour = graphic.Colour with { A = graphic.Colour.A * alpha };
            if (pressed != null)
            {
                plane = plane.Pressed(Screen.WorldToScreen(pressed.Transform.Position), pressed.Depth);
                var shade = float.Lerp(1, PressedShade, pressed.Depth);
                colour = new(colour.R * shade, colour.G * shade, colour.B * shade, colour.A);
            }
            if (colour.A <= 0) continue;
            mColour = colour.Packed;
            mGrey = graphic.GreyStrength;
            mShownMin = new(float.NegativeInfinity);
            mShownMax = new(float.PositiveInfinity);
            var cut = clip == ClipRect.None ? clip : new(Pixel(clip.Min), Pixel(clip.Max));
            mSeen = cut.Cut(new(Vector2.Zero, Screen.Size));
            switch (graphic)
            {
                case Image image:
                    quads.Use(atlas.Texture, cut);
                    Paint(image, plane);
                    break;
                case Text text:
                    quads.Use(atlas.Texture, cut);
                    Paint(text, plane, colour);
                    break;
                case HoleMask mask:
                    quads.Use(atlas.Texture, cut);
                    Paint(mask, plane);
                    break;
                case EffectImage effect:
                    quads.Use(atlas.Texture, cut);
                    mParticles.Paint(effect.Player, PlaceOf(plane), colour);
                    break;
                case RawImage { Texture: { } texture } when textureOf(texture) is var uploaded and not 0:
                    quads.Use(uploaded, cut);
                    if (plane.IsTurned) PaintTurned(plane, new(0, 0), new(1, 1));
                    else PaintPicture(plane);
                    break;
            }
        }
    }

    static Vector2 Pixel(Vector2 point) => Screen.WorldToScreen(new(point, 0));

    static Plane PlaneOf(RectTransform rect)
    {
        ref readonly var world = ref rect.World;
        var pixels = Screen.UnitsPerWorld * Screen.Scale;
        var right = new Vector2(world.M11, world.M12) * pixels;
        var up = new Vector2(world.M21, world.M22) * pixels;
        var scale = MathF.Max(right.Length(), up.Length()) / Screen.Scale;
        // Drawings are made for the size of the design, and anew only when they are shown much larger or smaller.
        var detail = Screen.Scale * (scale > 0 ? MathF.Pow(2, MathF.Ceiling(MathF.Log2(scale / 1.15f))) : 1);
        (right, up) = (right / detail, up / detail);
        var upright = Vector2.DistanceSquared(right, Vector2.UnitX) < 1e-5f && Vector2.DistanceSquared(up, Vector2.UnitY) < 1e-5f;
        var corner = rect.Corner * detail;
        var origin = Pixel(new(world.M41, world.M42)) + right * corner.X + up * corner.Y;
        return upright
            ? new(origin, Vector2.UnitX, Vector2.UnitY, rect.Size * detail, detail, true)
            : new(origin, right, up, rect.Size * detail, detail, false);
    }

    // A long list holds much that is scrolled away, which would take time and room in the atlas.
    bool IsOutOfSight(Vector2 middle, Vector2 reach) =>
        Vector2.GreaterThanAny(middle - reach, mSeen.Max) || Vector2.LessThanAny(middle + reach, mSeen.Min);

    void Paint(Image image, Plane plane)
    {
        if (plane.Upright)
        {
            var (from, to) = (Round(plane.Origin), Round(plane.Origin + plane.Size));
            Widen(ref from.X, ref to.X);
            plane = plane with { Origin = from, Size = to - from };
        }
        var half = plane.Size / 2;
        if (IsOutOfSight(plane.At(half.X, half.Y), Vector2.Abs(plane.Right * half.X) + Vector2.Abs(plane.Up * half.Y))) return;
        if (image.Fill < 1 && image.FillFrom == FillFrom.Turn)
        {
            PaintTurn(image, plane);
            return;
        }
        Cut(image, plane.Size);
        PaintDrawing(image, plane);
        if (image.ShineAt is { } shineAt) PaintShine(image, plane, shineAt);
    }

    // Bands of the drawing itself are added to it as light, each inside the one before.
    void PaintShine(Image image, Plane plane, float at)
    {
        const int Bands = 3;
        const float Strength = .2f;
        var opacity = (mColour >> 24) / 255f;
        (mColour, mGrey) = (Colour.White.Fade(opacity * Strength).Packed, -1);
        for (var band = Bands; band > 0; band--)
        {
            var reach = Image.ShineWidth * band / Bands;
            mShownMin.X = MathF.Max(mShownMin.X, plane.Size.X * (at - reach));
            mShownMax.X = MathF.Min(mShownMax.X, plane.Size.X * (at + reach));
            PaintDrawing(image, plane);
        }
    }

    void PaintDrawing(Image image, Plane plane)
    {
        if (image is { Sprite: null, Fill: >= 1, ShineAt: null } && plane.IsTurned)
        {
            var white = new Vector2(atlas.White.X + atlas.White.Width / 2f, atlas.White.Y + atlas.White.Height / 2f) / atlas.Side;
            PaintTurned(plane, white, white);
        }
        else if (image.Sprite is not { } sprite) Quad(plane, 0, 0, plane.Size.X, plane.Size.Y, atlas.White);
        else if (sprite.Margins is { } margins) PaintSlices(image, sprite, margins, plane);
        else Quad(plane, 0, 0, plane.Size.X, plane.Size.Y, Whole(sprite, plane.Size));
    }

    // A rectangle that is filled to its edge would show stairs when turned, so its outermost pixel fades.
    void PaintTurned(in Plane plane, Vector2 lowerLeft, Vector2 upperRight)
    {
        ReadOnlySpan<Vector2> shares = [new(0, 0), new(1, 0), new(1, 1), new(0, 1)];
        var pixel = Vector2.Min(new(1 / plane.Right.Length(), 1 / plane.Up.Length()), plane.Size);
        Span<Vertex> inner = stackalloc Vertex[4], outer = stackalloc Vertex[4];
        for (var i = 0; i < 4; i++)
        {
            var (corner, outwards) = (shares[i] * plane.Size, (shares[i] - new Vector2(.5f)) * pixel);
            var source = Vector2.Lerp(lowerLeft, upperRight, shares[i]);
            inner[i] = new(plane.At(corner.X - outwards.X, corner.Y - outwards.Y), source, mColour, mGrey);
            outer[i] = new(plane.At(corner.X + outwards.X, corner.Y + outwards.Y), source, Colour: 0, mGrey);
        }
        inner.CopyTo(quads.Add());
        for (var i = 0; i < 4; i++)
        {
            var rim = quads.Add();
            (rim[0], rim[1], rim[2], rim[3]) = (outer[i], outer[(i + 1) % 4], inner[(i + 1) % 4], inner[i]);
        }
    }

    void PaintPicture(Plane plane)
    {
        if (plane.Upright)
        {
            var (left, right) = (plane.Origin.X, plane.Origin.X + plane.Size.X);
            Widen(ref left, ref right);
            plane = plane with { Origin = plane.Origin with { X = left }, Size = plane.Size with { X = right - left } };
        }
        Quad(plane, 0, 0, plane.Size.X, plane.Size.Y, 0, 0, 1, 1);
    }

    // Beside the canvas of a wide window lies only the world. What covers the whole width of the canvas covers the window too.
    static void Widen(ref float left, ref float right)
    {
        var beside = (Screen.Size.X - Screen.CanvasSize.X * Screen.Scale) / 2;
        if (beside < 1 || left > beside + 1 || right < Screen.Size.X - beside - 1) return;
        left = MathF.Min(left, 0);
        right = MathF.Max(right, Screen.Size.X);
    }

    // An effect is measured as in the world, from the middle of its rectangle.
    static Matrix3x2 PlaceOf(in Plane plane)
    {
        var unit = Screen.UnitsPerWorld * plane.Detail;
        var (right, up, middle) = (plane.Right * unit, plane.Up * unit, plane.At(plane.Size.X / 2, plane.Size.Y / 2));
        return new(right.X, right.Y, up.X, up.Y, middle.X, middle.Y);
    }

    // Four bands around the hole.
    void Paint(HoleMask mask, Plane plane)
    {
        var (low, high) = mask.HoleCorners;
        (low, high) = ((low - mask.Rect.Corner) * plane.Detail, (high - mask.Rect.Corner) * plane.Detail);
        Quad(plane, 0, 0, plane.Size.X, low.Y, atlas.White);
        Quad(plane, 0, high.Y, plane.Size.X, plane.Size.Y, atlas.White);
        Quad(plane, 0, low.Y, low.X, high.Y, atlas.White);
        Quad(plane, high.X, low.Y, plane.Size.X, high.Y, atlas.White);
    }

    Spot Whole(Sprite sprite, Vector2 size)
    {
        if (sprite.IsSoft) size = sprite.Size;
        while (MathF.Max(size.X, size.Y) > LargestDrawing) size /= 2;
        return atlas.Drawing(sprite, (int)MathF.Round(size.X), (int)MathF.Round(size.Y));
    }

    // Only the filled share shows.
    void Cut(Image image, Vector2 size)
    {
        var share = Math.Clamp(image.Fill, 0, 1);
        switch (image.FillFrom)
        {
            case FillFrom.Left:
                mShownMax.X = size.X * share;
                break;
            case FillFrom.Right:
                mShownMin.X = size.X * (1 - share);
                break;
            case FillFrom.Bottom:
                mShownMax.Y = size.Y * share;
                break;
            case FillFrom.Top:
                mShownMin.Y = size.Y * (1 - share);
                break;
        }
    }

    void PaintSlices(Image image, Sprite sprite, Vector4 margins, Plane plane)
    {
        var scale = image.CornerScale * plane.Detail;
        var spot = atlas.Drawing(sprite, (int)MathF.Round(sprite.Size.X * scale), (int)MathF.Round(sprite.Size.Y * scale));
        Span<float> x = stackalloc float[4], y = stackalloc float[4], u = stackalloc float[4], v = stackalloc float[4];
        Slice(plane.Size.X, spot.Width, MathF.Round(margins.X * scale), MathF.Round(margins.Z * scale), x, u);
        Slice(plane.Size.Y, spot.Height, MathF.Round(margins.W * scale), MathF.Round(margins.Y * scale), y, v);
        for (var row = 0; row < 3; row++)
            for (var column = 0; column < 3; column++)
            {
                if (x[column + 1] <= x[column] || y[row + 1] <= y[row]) continue;
                var (left, right) = Inset(u[column], u[column + 1], x[column + 1] - x[column]);
                var (bottom, top) = Inset(v[row], v[row + 1], y[row + 1] - y[row]);
                Quad(plane, x[column], y[row], x[column + 1], y[row + 1],
                    spot.X + left, spot.Y + spot.Height - bottom, spot.X + right, spot.Y + spot.Height - top, atlas.Side);
            }
    }

    // Where the slices begin and end, in the rectangle and in the drawing. Corners that find no room share what there is.
    static void Slice(float size, float drawing, float first, float last, Span<float> places, Span<float> sources)
    {
        (places[0], places[1], places[2], places[3]) = (0, first, size - last, size);
        (sources[0], sources[1], sources[2], sources[3]) = (0, first, drawing - last, drawing);
        if (places[2] < places[1]) places[1] = places[2] = MathF.Round(size * first / (first + last));
    }

    // What is stretched must not borrow from its neighbours at its ends.
    static (float, float) Inset(float from, float to, float shown) =>
        MathF.Abs(to - from - shown) > 0.5f && to - from > 1 ? (from + 0.5f, to - 0.5f) : (from, to);

    // A sector that ends at the top; its other end moves on like the hand of a clock as the share gets smaller.
    void PaintTurn(Image image, Plane plane)
    {
        var spot = image.Sprite is { } sprite ? Whole(sprite, plane.Size) : atlas.White;
        var share = Math.Clamp(image.Fill, 0, 1);
        var middle = new Vector2(0.5f);
        // Between two corners of the rectangle the edge of the sector is straight.
        for (var from = 1 - share; from < 1;)
        {
            var to = MathF.Min(1, MathF.Floor(from * 8 + 1.001f) / 8);
            var corners = quads.Add();
            corners[0] = corners[3] = At(middle);
            corners[1] = At(Edge(from));
            corners[2] = At(Edge(to));
            from = to;
        }

        Vertex At(Vector2 part) => new(plane.At(part.X * plane.Size.X, part.Y * plane.Size.Y),
            new Vector2(spot.X + part.X * spot.Width, spot.Y + (1 - part.Y) * spot.Height) / atlas.Side, mColour, mGrey);

        static Vector2 Edge(float turn)
        {
            var (x, y) = MathF.SinCos(turn * MathF.Tau);
            return new Vector2(0.5f) + new Vector2(x, y) / (2 * MathF.Max(MathF.Abs(x), MathF.Abs(y)));
        }
    }

    void Paint(Text text, Plane plane, Colour colour)
    {
        var laid = text.Laid;
        if (text.Style.Outlined || text.Outline != null)
        {
            for (var i = 0; i < laid.Letters.Count; i++)
            {
                // The tone of a button sets off white letters; a red price needs ink.
                var isWhite = (laid.Letters[i].Colour ?? text.Colour).Fade(1) == Colour.White;
                mColour = (isWhite ? text.Outline ?? sInk : sInk).Fade(colour.A).Packed;
                Paint(laid.Letters[i], plane, outline: true);
            }
        }
        for (var i = 0; i < laid.Letters.Count; i++)
        {
            var own = laid.Letters[i].Colour;
            mColour = (own?.Fade(own.Value.A * colour.A) ?? colour).Packed;
            Paint(laid.Letters[i], plane, outline: false);
        }
        mColour = Colour.White.Fade(colour.A).Packed;
        for (var i = 0; i < laid.Icons.Count; i++)
        {
            var (sprite, corner, size) = laid.Icons[i];
            var (from, to) = (Round(corner * plane.Detail), Round((corner + size) * plane.Detail));
            Quad(plane, from.X, from.Y, to.X, to.Y, Whole(sprite, to - from));
        }
    }

    void Paint(in Letter letter, Plane plane, bool outline)
    {
        var place = letter.Base * plane.Detail;
        var reach = (Vector2.Abs(plane.Right) + Vector2.Abs(plane.Up)) * (letter.Size * plane.Detail * LetterReach);
        if (IsOutOfSight(plane.At(place.X, place.Y), reach)) return;
        var phase = 0;
        if (plane.Upright)
        {
            var at = plane.Origin + place;
            var quarters = (int)MathF.Round(at.X * Atlas.Phases);
            phase = quarters & Atlas.Phases - 1;
            place = new Vector2((quarters - phase) / Atlas.Phases, MathF.Round(at.Y)) - plane.Origin;
        }
        var spot = atlas.Letter(letter.Face, letter.Glyph, letter.Size * plane.Detail, phase, outline);
        if (spot.Width == 0) return;
        var (x, y) = (place.X + spot.Offset.X, place.Y + spot.Offset.Y);
        Quad(plane, x, y, x + spot.Width, y + spot.Height, spot);
    }

    void Quad(in Plane plane, float left, float bottom, float right, float top, Spot spot)
    {
        var (u0, u1) = Inset(spot.X, spot.X + spot.Width, right - left);
        var (v0, v1) = Inset(spot.Y, spot.Y + spot.Height, top - bottom);
        Quad(plane, left, bottom, right, top, u0, v1, u1, v0, atlas.Side);
    }

    // u0 v0 belong to the lower left corner, u1 v1 to the upper right one.
    void Quad(in Plane plane, float left, float bottom, float right, float top,
        float u0, float v0, float u1, float v1, float side = 1)
    {
        var from = Vector2.Max(new(left, bottom), mShownMin);
        var to = Vector2.Min(new(right, top), mShownMax);
        if (to.X <= from.X || to.Y <= from.Y) return;
        var (width, height) = (right - left, top - bottom);
        var corners = quads.Add();
        corners[0] = Corner(plane, from.X, from.Y);
        corners[1] = Corner(plane, to.X, from.Y);
        corners[2] = Corner(plane, to.X, to.Y);
        corners[3] = Corner(plane, from.X, to.Y);

        Vertex Corner(in Plane plane, float x, float y) => new(plane.At(x, y),
            new Vector2(u0 + (u1 - u0) * (x - left) / width, v0 + (v1 - v0) * (y - bottom) / height) / side, mColour, mGrey);
    }

    static Vector2 Round(Vector2 point) => new(MathF.Round(point.X), MathF.Round(point.Y));
}
