using System.Numerics;
using System.Text.RegularExpressions;
using static OrvEngine.RecipeLine;

namespace OrvEngine;

/// <summary>All drawings of the game by name: of the kit, of the icons, and the names that the game gives them.</summary>
public static partial class Sprites
{
    const float UsualSize = 128;
    const string SoftMark = "<svg class=\"soft\"";

    static readonly Dictionary<string, Sprite?> sKnown = [];
    static readonly Dictionary<string, string> sOtherNames = [];
    static readonly Dictionary<string, Vector4?> sMargins = [];
    static ContentStore? sContent;

    internal static void Load(ContentStore content)
    {
        sContent = content;
        sKnown.Clear();
        sOtherNames.Clear();
        sMargins.Clear();
        foreach (var line in RecipeLine.In(content, "art/names"))
            line.Read(words => AddOnce(sOtherNames, words[0], words is [_, "=", var drawing]
                ? drawing
                : throw new FormatException("a name stands before = and its drawing behind")));
        foreach (var line in RecipeLine.In(content, "art/margins"))
            line.Read(words => AddOnce(sMargins, "kit/" + words[0], words is [_, _, _, "-"]
                ? null
                : new Vector4(ToNumber(words[3]), ToNumber(words[4]), ToNumber(words[5]), ToNumber(words[6]))));
    }

    /// <summary>
    /// "btn_gold", "icons/lock" or just "lock", or a name of the game's own, with or without ".png"; none when nothing answers.
    /// </summary>
    public static Sprite? Find(string name)
    {
        if (name.EndsWith(".png", StringComparison.Ordinal)) name = name[..^4];
        if (sKnown.TryGetValue(name, out var known)) return known;
        var drawing = sOtherNames.GetValueOrDefault(name, name);
        return sKnown[name] = drawing.Contains('/') ? Read(drawing) : Read("kit/" + drawing) ?? Read("icons/" + drawing);
    }

    /// <summary>The drawing itself, as SVG.</summary>
    public static string Source(Sprite sprite) =>
        sContent?.ReadText("art/" + sprite.Name) ?? throw new FileNotFoundException(sprite.Name);

    /// <summary>The SVG of every drawing there is.</summary>
    public static IEnumerable<string> Sources() => sContent is { } content
        ? content.List("art").Where(place => content.NameOf(place).EndsWith(".svg", StringComparison.Ordinal))
            .Select(place => content.ReadText(place)!)
        : [];

    static Sprite? Read(string place) => sContent?.ReadText("art/" + place) is { } svg
        ? new(place, SizeOf(place, svg), sMargins.GetValueOrDefault(place)) { IsSoft = svg.Contains(SoftMark) }
        : null;

    // The drawing's own box says how large it is: viewBox="0 0 width height".
    static Vector2 SizeOf(string place, string svg)
    {
        var box = BoxPattern().Match(svg).Groups;
        if (box[0].Success) return new(ToNumber(box[1].Value), ToNumber(box[2].Value));
        Log.Error($"art/{place}.svg does not tell its size.");
        return new(UsualSize);
    }

    [GeneratedRegex(@"viewBox=""0 0 ([\d.]+) ([\d.]+)""")]
    private static partial Regex BoxPattern();
}
