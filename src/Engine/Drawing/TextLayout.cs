/*
 * Turns a text into placed letters and icons. Read takes the text apart into signs, with tags and
 * icon names already resolved; Break gathers these into lines and is run again at smaller scales
 * until they suit the box; the inner Place then gives the signs their positions. Signs keep their
 * unscaled sizes all the way, so the scale widens the box before breaking and is multiplied in
 * only when placing.
 */
using System.Globalization;
using System.Text;

namespace OrvEngine;

/// <summary>Measures and places letters.</summary>
/// <remarks>
/// A text that takes more than its lines shrinks, to 70 % at most; then it breaks into more. Lines are centred by their capitals.
/// </remarks>
public static class TextLayout
{
    const float LeastScale = 0.7f, ScaleStep = 0.05f, HalfCapital = 0.357f;

    readonly record struct Sign(FontSign Font, float Size, Colour? Colour, Rune Rune, Sprite? Icon)
    {
        public bool Space => Rune.Value is ' ' or '\t';

        public bool Break => Rune.Value == '\n';

        /// <summary>
        /// An icon keeps the proportions of its drawing: 40 high with a drawing of 60 by 30, it is
        /// 80 wide.
        /// </summary>
        public float Width => Break ? 0 : Icon != null ? Size * Icon.Size.X / Icon.Size.Y : Font.Advance * Size;
    }

    /// <summary>
    /// From is the line's first sign and To the one behind its last; a sign between To and the next
    /// From is the space or line break dropped there.
    /// </summary>
    readonly record struct Line(int From, int To, float Width, bool SplitsWord = false);

    /// <summary>Width of a text on one line, tags included as letters.</summary>
    public static float Measure(string text, FontCut cut, float size)
    {
        var face = FontFace.Of(cut);
        var width = 0f;
        foreach (var rune in text.EnumerateRunes()) width += face.Find(rune).Advance;
        return width * size;
    }

    /// <summary>The room of every sign, and the end behind the last one: where a cursor may stand.</summary>
    public static List<LetterRoom> RoomsOf(TextShape shape)
    {
        var rooms = new List<LetterRoom>();
        // Only the rooms matter here, one for each sign and one more. Tags and carriage returns
        // are no signs, so an index into the rooms is not one into the text.
        Place(shape, rooms);
        return rooms;
    }

    public static LaidText Place(TextShape shape) => Place(shape, null);

    static LaidText Place(TextShape shape, List<LetterRoom>? rooms)
    {
        var signs = Read(shape);
        // Without a limit only the text's own line breaks count. Even an empty text gives one
        // line, which Max relies on below.
        var lines = Break(shape, signs, float.PositiveInfinity);
        var scale = 1f;
        if (shape.Box.X > 0)
        {
            var allowed = Math.Max(shape.Lines, lines.Count);
            var widest = lines.Max(line => line.Width);
            // Where no line may break, the right size is known; else smaller ones are tried.
            if (allowed == lines.Count) scale = Math.Clamp(shape.Box.X / Math.Max(widest, 1), LeastScale, 1);
            // Signs are unscaled, so the limit grows instead: with a box of 300 and a widest line
            // of 400 the scale is 0.75 and the limit 400. With a box of 200, 0.5 is raised to 0.7,
            // the limit is about 286, and the line breaks.
            lines = Break(shape, signs, shape.Box.X / scale);
            // A split word is as good a reason to shrink as a line too many; at the least scale
            // both are accepted.
            while ((lines.Count > allowed || lines.Exists(line => line.SplitsWord)) && scale > LeastScale)
            {
                scale = MathF.Max(LeastScale, scale - ScaleStep);
                lines = Break(shape, signs, shape.Box.X / scale);
            }
        }
        return Place(shape, signs, lines, scale, rooms);
    }

    static LaidText Place(TextShape shape, List<Sign> signs, List<Line> lines, float scale, List<LetterRoom>? rooms)
    {
        var letters = new List<Letter>(signs.Count);
        var icons = new List<InlineIcon>();
        var heights = lines.ConvertAll(line => Height(shape, signs, line) * scale);
        // Y grows upwards and the block is centred: in a box 100 high, lines of 60 in all reach
        // from 80 down to 20.
        var top = (shape.Box.Y + heights.Sum()) / 2;
        for (var i = 0; i < lines.Count; i++)
        {
            var line = lines[i];
            var middle = top - heights[i] / 2;
            var baseline = middle - LetterSize(shape, signs, line) * scale * HalfCapital;
            // Align runs from -1 at the left over 0 in the middle to 1 at the right.
            var x = (shape.Box.X - line.Width * scale) * (shape.Align + 1) / 2;
            for (var at = line.From; at < line.To; at++)
            {
                var sign = signs[at];
                var size = sign.Size * scale;
                if (sign.Icon != null) icons.Add(new(sign.Icon, new(x, middle - size / 2), new(sign.Width * scale, size)));
                else if (!sign.Space) letters.Add(new(sign.Font.Face, sign.Font.Glyph, size, new(x, baseline), sign.Colour));
                rooms?.Add(new(x, x + sign.Width * scale, middle));
                x += sign.Width * scale;
            }
            // The space or the sign that breaks a line has no room of its own, and neither has the end.
            var next = i + 1 < lines.Count ? lines[i + 1].From : signs.Count + 1;
            for (var at = line.To; at < next; at++) rooms?.Add(new(x, x, middle));
            top -= heights[i];
        }
        return new()
        {
            Shape = shape, Letters = letters, Icons = icons, LineCount = lines.Count, Scale = scale,
            Size = new(lines.Max(line => line.Width) * scale, heights.Sum()),
            SplitsWord = lines.Exists(line => line.SplitsWord),
        };
    }

    static float Height(TextShape shape, List<Sign> signs, Line line)
    {
        // The lead applies to letters only: size 40 with a lead of 1.2 gives 48, and an icon of 60
        // raises the line to 60.
        var height = LetterSize(shape, signs, line) * shape.Lead;
        for (var i = line.From; i < line.To; i++)
            if (signs[i].Icon != null) height = MathF.Max(height, signs[i].Size);
        return height;
    }

    // The largest letters of the line; an empty one is as high as the text's own.
    static float LetterSize(TextShape shape, List<Sign> signs, Line line)
    {
        var size = 0f;
        for (var i = line.From; i < line.To; i++)
            if (signs[i].Icon == null) size = MathF.Max(size, signs[i].Size);
        return size > 0 ? size : shape.Size;
    }

    static List<Line> Break(TextShape shape, List<Sign> signs, float width)
    {
        var lines = new List<Line>();
        var (from, x, first) = (0, 0f, 0);
        // Where the line may end, how wide it is there, and where the next one begins.
        var (end, endWidth, next) = (-1, 0f, 0);
        for (var i = 0; i < signs.Count; i++)
        {
            var sign = signs[i];
            if (sign.Break)
            {
                Close(i);
                (from, x, end, first) = (i + 1, 0, -1, lines.Count);
                continue;
            }
            if (sign.Space) (end, endWidth, next) = (i, x, i + 1);
            // A space may hang over the edge. Another sign can pass here twice: first the line
            // ends at the last good place, then, if what was carried down is still too wide, the
            // word is split. A sign that begins its line stays even when wider than the box, which
            // ends the loop. The 0.01 absorbs rounding from the division by the scale.
            while (!sign.Space && x + sign.Width > width + 0.01f && i > from)
            {
                var splitsWord = end < 0;
                if (splitsWord) (end, endWidth, next) = (i, x, i);
                lines.Add(new(from, end, endWidth, splitsWord));
                (from, x, end) = (next, WidthOf(next, i), -1);
            }
            x += sign.Width;
            if (!sign.Space && i + 1 < signs.Count && LineBreaks.Between(sign.Rune, signs[i + 1].Rune))
                (end, endWidth, next) = (i + 1, x, i + 1);
        }
        Close(signs.Count);
        return lines;

        // A single Chinese sign does not stand alone on a last line: what is before it comes along. In a field it would jump
        // to and fro under the player's hands.
        void Close(int to)
        {
            var isAlone = to - from == 1 || to - from == 2 && !LineBreaks.Between(signs[from].Rune, signs[from + 1].Rune);
            // The line above must belong to the same paragraph and have broken without dropping a
            // space or splitting a word.
            if (isAlone && !shape.Typed && lines.Count > first && lines[^1] is { SplitsWord: false } above && above.To == from)
            {
                var at = from - 1;
                while (at > above.From && !signs[at - 1].Space && !LineBreaks.Between(signs[at - 1].Rune, signs[at].Rune)) at--;
                if (at > above.From && !signs[at - 1].Space && WidthOf(at, to) <= width)
                {
                    lines[^1] = above with { To = at, Width = WidthOf(above.From, at) };
                    (from, x) = (at, WidthOf(at, to));
                }
            }
            lines.Add(new(from, to, x));
        }

        float WidthOf(int start, int behind)
        {
            var sum = 0f;
            for (var at = start; at < behind; at++) sum += signs[at].Width;
            return sum;
        }
    }

    static List<Sign> Read(TextShape shape)
    {
        var signs = new List<Sign>(shape.Value.Length);
        var face = FontFace.Of(shape.Cut);
        var colours = new Stack<Colour>();
        var sizes = new Stack<float>([shape.Size]);
        var rest = shape.Value.AsSpan();
        while (rest.Length > 0)
        {
            if (shape.Markup && rest[0] == '<' && ReadTag(rest, colours, sizes) is var tag and > 0)
            {
                rest = rest[tag..];
                continue;
            }
            if (shape.Icons != null && ReadIcon(rest, shape, signs) is var name and > 0)
            {
                rest = rest[name..];
                continue;
            }
            Rune.DecodeFromUtf16(rest, out var rune, out var length);
            rest = rest[length..];
            if (rune.Value == '\r') continue;
            signs.Add(new(face.Find(rune), sizes.Peek(), colours.TryPeek(out var colour) ? colour : null, rune, null));
        }
        return signs;
    }

    // Length of the tag, or 0 where the text only has a "<".
    static int ReadTag(ReadOnlySpan<char> text, Stack<Colour> colours, Stack<float> sizes)
    {
        var length = text.IndexOf('>') + 1;
        if (length == 0) return 0;
        var tag = text[1..(length - 1)];
        // A closing colour too many is swallowed, but a closing size too many stays as text: the
        // lowest entry, the text's own size, must remain for Peek.
        if (tag.SequenceEqual("/color")) colours.TryPop(out _);
        else if (tag.SequenceEqual("/size") && sizes.Count > 1) sizes.Pop();
        else if (tag.StartsWith("color=") && Colour.TryParse(tag[6..].ToString(), out var colour)) colours.Push(colour);
        else if (tag.StartsWith("size=") && float.TryParse(tag[5..], CultureInfo.InvariantCulture, out var size) && size > 0)
            sizes.Push(size);
        else return 0;
        return length;
    }

    static int ReadIcon(ReadOnlySpan<char> text, TextShape shape, List<Sign> signs)
    {
        foreach (var (name, height) in shape.Icons!)
        {
            // The first match in the order of the icons wins, so a name that begins another must
            // come after it. A name without a drawing is passed over.
            if (!text.StartsWith(name) || Sprites.Find(RichText.DrawingOf(name)) is not { } sprite) continue;
            signs.Add(new(default, height, null, LineBreaks.Picture, sprite));
            return name.Length;
        }
        return 0;
    }
}
