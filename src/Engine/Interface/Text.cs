using System.Numerics;

namespace OrvEngine;

/// <summary>A line or a few of letters. Its letters are placed without a window, so a test sees what a player sees.</summary>
public class Text : Graphic
{
    string mValue = "";
    LaidText? mLaid, mFree;

    public string Value
    {
        get => mValue;
        set => mValue = value ?? "";
    }

    /// <summary>Cut, outline and usual size, by the name that templates use: "title", "label", "paper".</summary>
    public TextStyle Style { get; set; } = TextStyle.Paper;

    /// <summary>Height of the letters; 0 takes the style's.</summary>
    public float Size { get; set; }

    /// <summary>-1 left, 0 middle, 1 right.</summary>
    public int Align { get; set; }

    /// <summary>How many lines it may take before it shrinks.</summary>
    public int Lines { get; set; } = 1;

    /// <summary>From line to line, in sizes.</summary>
    public float Lead { get; set; } = 1.35f;

    /// <summary>Reads colour and size tags. Off for what players wrote.</summary>
    public bool Markup { get; set; } = true;

    /// <summary>Colour of the outline; none takes the style's.</summary>
    public Colour? Outline { get; set; }

    /// <summary>It is the text of a field, whose lines hold still while it grows.</summary>
    internal bool Typed { get; set; }

    public float FontSize => Size > 0 ? Size : Style.Size;

    /// <summary>The letters in their places, made anew only when something about them has changed.</summary>
    public LaidText Laid => Lay(ref mLaid, Rect.Size);

    /// <summary>Drawings that stand where their names do.</summary>
    protected IReadOnlyDictionary<string, float>? IconHeights { get; set; }

    /// <summary>Width that the text takes when no box limits it.</summary>
    public float PreferredWidth => NativeSize.X;

    public override Vector2 NativeSize => Lay(ref mFree, Vector2.Zero).Size;

    /// <summary>What it covers when it breaks into as many lines as this width asks for.</summary>
    public Vector2 SizeWithin(float width) =>
        TextLayout.Place(new(mValue, Style.Cut, FontSize, new(width, 0), Align, int.MaxValue, Lead, Markup, IconHeights)).Size;

    /// <summary>How wide another text would be in this one's letters.</summary>
    public float WidthOf(string text) => TextLayout.Measure(text, Style.Cut, FontSize);

    LaidText Lay(ref LaidText? known, Vector2 box)
    {
        var shape = new TextShape(mValue, Style.Cut, FontSize, box, Align, Lines, Lead, Markup, IconHeights, Typed);
        return known?.Shape == shape ? known : known = TextLayout.Place(shape);
    }
}
