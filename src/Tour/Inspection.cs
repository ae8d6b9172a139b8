using System.Numerics;
using System.Text.RegularExpressions;
using OrvEngine;

namespace OrvTour;

/// <summary>Looks at the screen as a player would, and finds what is missing, too small or out of place.</summary>
static partial class Inspection
{
    // Outlines and rounding may stick out a little.
    const float Tolerance = 4;

    const float LeastTextScale = .7f;

    /// <summary>Each fault of what is drawn now, behind the path of the thing that has it.</summary>
    public static List<string> Faults() => Faults(drawn => ReadingFaultOf(drawn.Graphic as Text) ?? LayoutFaultOf(drawn));

    public static List<string> Faults(Func<Drawn, string?> faultOf) =>
    [
        .. from drawn in InterfaceTree.Collect()
           let fault = faultOf(drawn)
           where fault != null
           select $"{PathOf(drawn.Graphic.Transform)} {fault}",
    ];

    public static string? LayoutFaultOf(Drawn drawn)
    {
        var graphic = drawn.Graphic;
        if (graphic is Image { Sprite: null } image && image.Colour == Colour.White) return "has no drawing";
        if (graphic is Text { Value: "" }) return null;
        if (graphic is Text text)
        {
            var laid = text.Laid;
            var letters = laid.Size - new Vector2(0, text.FontSize * laid.Scale * (text.Lead - 1));
            var room = text.Rect.Size + new Vector2(Tolerance);
            if (letters.X > room.X || letters.Y > room.Y)
                return $"needs {letters:0} for \"{text.Value}\", its box is {text.Rect.Size:0}";
        }
        // Decoration may reach over the edge, what is read or touched may not.
        if (graphic is not Text && graphic.GetComponent<Control>() == null || drawn.Clip != ClipRect.None) return null;
        // Marks leave it together with their units.
        if (graphic.Object.GetInParents<FieldMark>() != null) return null;
        return IsOutside(graphic.Rect) && !IsOnMap(graphic) ? "leaves the window" : null;
    }

    static bool IsOutside(RectTransform rect)
    {
        var box = ClipRect.Of(rect);
        // In a wide window the field reaches beyond the screens.
        var room = rect.Object.GetInParents<FieldMark>() == null ? Screen.CanvasSize : Screen.Size / Screen.Scale;
        var edge = (room / 2 + new Vector2(Tolerance)) / Screen.UnitsPerWorld;
        var farthest = Vector2.Max(Vector2.Abs(box.Min), Vector2.Abs(box.Max));
        return farthest.X > edge.X || farthest.Y > edge.Y;
    }

    // What is larger than the window and follows the finger can be pulled into sight.
    static bool IsOnMap(Graphic graphic) =>
        graphic.Object.GetInParents<IDrag>() is Component { Transform: RectTransform map }
        && (map.Size.X > Screen.CanvasSize.X || map.Size.Y > Screen.CanvasSize.Y);

    static string? ReadingFaultOf(Text? text)
    {
        if (text is null or { Value: "" }) return null;
        if (text.Laid.Letters.Any(letter => letter.Glyph == 0)) return $"has no font for a sign of \"{text.Value}\"";
        if (text.Laid.SplitsWord && text.Markup) return $"splits a word of \"{text.Value}\", its box is {text.Rect.Size:0}";
        if (UnfinishedPattern().IsMatch(text.Value)) return $"shows \"{text.Value}\"";
        return text.Laid.Scale < LeastTextScale ? $"shrinks to {text.Laid.Scale:0%} for \"{text.Value}\"" : null;
    }

    public static string PathOf(Transform at) =>
        at.Parent == null || at.GetComponent<UIBase>() != null ? at.Name : $"{PathOf(at.Parent)}/{at.Name}";

    // A key in place of its text, or a place for a value that nobody has filled.
    [GeneratedRegex(@"^@?[a-z]+(_[A-Za-z0-9]+)+$|<[%$]\w+[%$]>")]
    private static partial Regex UnfinishedPattern();
}
