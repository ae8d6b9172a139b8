using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;

namespace OrvEngine;

/// <summary>All drawings of the game by name: of the kit, of the icons, and the names that the game gives them.</summary>
public static partial class Sprites
{
    const float UsualSize = 128;

    static readonly Dictionary<string, Sprite?> sKnown = [];
    static readonly Dictionary<string, string> sOtherNames = [];
    static readonly Dictionary<string, Vector4?> sMargins = [];
    static ContentStore? sContent;

    public static void Load(ContentStore content)
    {
        sContent = content;
        sKnown.Clear();
        sOtherNames.Clear();
        sMargins.Clear();
        foreach (var line in Lines("art/names"))
        {
            var sides = line.Split('=', 2, StringSplitOptions.TrimEntries);
            if (sides.Length == 2) sOtherNames[sides[0]] = sides[1];
        }
        foreach (var line in Lines("art/kit/margins"))
        {
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            sMargins["kit/" + words[0]] = words.Length < 7
                ? null
                : new Vector4(Number(words[3]), Number(words[4]), Number(words[5]), Number(words[6]));
        }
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

    static Sprite? Read(string place) => sContent?.ReadText("art/" + place) is { } svg
        ? new(place, SizeOf(place, svg), sMargins.GetValueOrDefault(place))
        : null;

    // The drawing's own box says how large it is: viewBox="0 0 width height".
    static Vector2 SizeOf(string place, string svg)
    {
        var box = BoxPattern().Match(svg).Groups;
        if (box[0].Success) return new(Number(box[1].Value), Number(box[2].Value));
        Log.Error($"art/{place}.svg does not tell its size.");
        return new(UsualSize);
    }

    [GeneratedRegex(@"viewBox=""0 0 ([\d.]+) ([\d.]+)""")]
    private static partial Regex BoxPattern();

    static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    static IEnumerable<string> Lines(string place) =>
        (sContent?.ReadText(place) ?? "").Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
        .Where(line => !line.StartsWith('#'));
}
