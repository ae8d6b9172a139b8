using System.Globalization;
using System.Numerics;

namespace OrvEngine;

/// <summary>Stands in a running game where a template could not be read, and says why.</summary>
static class BrokenPart
{
    static readonly Colour sShade = Colour.Parse("B02060C0");

    /// <summary>In place of a whole template.</summary>
    public static SceneObject MakeWhole(TemplateException problem, Transform? parent)
    {
        var made = Make(problem, parent);
        made.FinishTree();
        return made;
    }

    public static SceneObject Make(TemplateException problem, Transform? parent, TemplateNode? node = null)
    {
        var made = new SceneObject("broken", flat: true, created: false);
        made.Transform.SetParent(parent);
        Place(made.Rect, node?.Attributes.GetValueOrDefault("box"));
        made.AddComponent<Image>().Colour = sShade;
        var said = new SceneObject("problem", flat: true, created: false);
        said.Transform.SetParent(made.Transform);
        said.Rect.Stretch();
        var text = said.AddComponent<Text>();
        (text.Style, text.Colour, text.Markup, text.Lines) = (TextStyle.Find("small")!, Colour.White, false, 4);
        text.Value = problem.Message;
        return made;
    }

    // As well as it can be told: the box itself may be what is broken.
    static void Place(RectTransform rect, string? box)
    {
        rect.Stretch();
        var numbers = (box ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(word => float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : 0)
            .ToArray();
        if (numbers.Length < 4) return;
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = new(0, 1);
        rect.AnchoredPosition = new(numbers[0], -numbers[1]);
        rect.Size = new Vector2(numbers[2], numbers[3]);
    }
}
