using System.Text.RegularExpressions;
using OrvEngine;

namespace OrvTour;

/// <summary>What a player reads, sees and can press on the screen, in words that can be compared.</summary>
sealed partial class Snapshot
{
    readonly ILookup<(string Form, string Part), string> mLooks;
    readonly HashSet<string> mForms = [.. Scenes.FindAll<UIBase>().Select(form => form.GetType().Name)];

    public Snapshot() => mLooks = (
        from drawn in InterfaceTree.Collect().ToArray()
        let graphic = drawn.Graphic
        let form = graphic.Object.GetInParents<UIBase>()
        where form != null && !IsCutAway(drawn) && graphic.Object.GetInParents<WorldPin>() == null
        let look = LookOf(graphic)
        where look != null
        let place = graphic.Rect.Middle
        orderby MathF.Round(place.Y, 2) descending, MathF.Round(place.X, 2)
        select (Part: (form.GetType().Name, PartOf(graphic.Transform, form.Transform)), Look: look))
        .ToLookup(line => line.Part, line => line.Look);

    /// <summary>A line for each part that both forms show, but not alike: "BagUI item/countText shows "2", anew "0"".</summary>
    public List<string> DifferencesFrom(Snapshot anew) =>
    [
        .. from part in mLooks.Concat(anew.mLooks).Select(looks => looks.Key).Distinct()
           where mForms.Contains(part.Form) && anew.mForms.Contains(part.Form) && !mLooks[part].SequenceEqual(anew.mLooks[part])
           let here = Rest(mLooks[part], anew.mLooks[part])
           let there = Rest(anew.mLooks[part], mLooks[part])
           select $"{part.Form} {part.Part} shows " + (here == there ? "another order than anew" : $"{here}, anew {there}"),
    ];

    // Of a long list only what the other one lacks.
    static string Rest(IEnumerable<string> looks, IEnumerable<string> others)
    {
        var rest = looks.ToList();
        foreach (var other in others) rest.Remove(other);
        return rest.Count > 0 ? string.Join(" + ", rest) : "nothing";
    }

    static bool IsCutAway(Drawn drawn)
    {
        var (box, clip) = (ClipRect.Of(drawn.Graphic.Rect), drawn.Clip);
        return box.Max.X < clip.Min.X || box.Min.X > clip.Max.X || box.Max.Y < clip.Min.Y || box.Min.Y > clip.Max.Y;
    }

    // Pictures of scenes and effects move by themselves.
    static string? LookOf(Graphic graphic)
    {
        var look = graphic switch
        {
            Text { Value: not "" } text => $"\"{Clock().Replace(text.Value, "$1").ReplaceLineEndings(" ")}\"",
            Image { Sprite: { } sprite, Fill: var fill } => fill < 1 ? $"{sprite.Name} {fill:0%}" : sprite.Name,
            _ => null,
        };
        if (look == null) return null;
        if (graphic.Grey) look += " in grey";
        return graphic.GetComponent<Button>() is { } button ? look + ReachOf(button) : look;
    }

    // Behind a popup nothing can be pressed, whatever it shows.
    static string ReachOf(Button button)
    {
        if (!button.Interactable) return " (off)";
        if (Front?.Object.GetAllInChildren<Button>(inactive: false).Contains(button) != true) return "";
        var hit = PointerEvents.HitAt(Screen.WorldToScreen(((RectTransform)button.Transform).Middle));
        return hit?.Object.GetInParents<Button>() == button ? "" : $" (under {hit?.Name ?? "nothing"})";
    }

    // Its name and that of the thing around it, without the unnamed boxes between.
    static string PartOf(Transform at, Transform form)
    {
        var names = new List<string>();
        for (; at != form && names.Count < 2; at = at.Parent!)
            if (!IsUnnamed().IsMatch(at.Name)) names.Insert(0, at.Name);
        return names.Count > 0 ? string.Join('/', names) : "background";
    }

    // Deadlines differ by a few seconds from login to login.
    [GeneratedRegex(@"(\d\d:\d\d):\d\d")]
    private static partial Regex Clock();

    // Templates name the rest after their elements.
    [GeneratedRegex("^(Box|Row|Column|Grid|Image|Text|RichText|content)$")]
    private static partial Regex IsUnnamed();
}
