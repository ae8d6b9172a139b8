/*
 * Shows one ConsoleLine, coloured by its kind, and fits the row's height to the wrapped text.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>A line in the console's list, as high as its text needs.</summary>
public sealed class ConsoleRow : Component
{
    static readonly Dictionary<string, Colour> sColours = new()
    {
        ["typed"] = Colour.Parse("8FD8FF"), ["warn"] = Colour.Parse("FFD45A"), ["error"] = Colour.Parse("FF8A80"),
    };

    public Text text;

    public void Show(ConsoleLine line)
    {
        // Without this, the angle brackets in a usage such as "ai <itemId>" could be read as tags.
        text.Markup = false;
        text.Value = line.Text;
        text.Colour = sColours.GetValueOrDefault(line.Kind, Colour.White);
        var size = Object.Rect.SizeDelta;
        // The height is measured from the text, so the text must be set first.
        Object.Rect.SizeDelta = size with { Y = text.SizeWithin(text.Rect.Size.X).Y };
    }
}
