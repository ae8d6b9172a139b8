using System.Text;
using SkiaSharp;

namespace OrvEngine;

/// <summary>Whose way of writing is meant: the same Chinese sign has another shape in each.</summary>
/// <param name="Tag">What systems call the language.</param>
/// <param name="FamilyEnding">How the names of its font families end.</param>
public sealed record Handwriting(string Tag, string FamilyEnding)
{
    public static readonly Handwriting Simplified = new("zh-Hans", " SC"), Traditional = new("zh-Hant", " TC");
    public static readonly Handwriting Korean = new("ko", " KR");
}

/// <summary>Finds bold fonts of the system for the signs that the game's own lack.</summary>
sealed class SystemFonts(Handwriting handwriting)
{
    readonly List<FontFace> mOpened = [];
    readonly IEnumerator<SKTypeface?> mUnopened = Installed(handwriting).GetEnumerator();

    public FontFace? With(Rune rune)
    {
        if (mOpened.Find(face => face.Has(rune)) is { } known) return known;
        var match = SKFontManager.Default.MatchCharacter(null, SKFontStyle.Bold, [handwriting.Tag], rune.Value);
        if (Open(match, rune) is { } matching) return matching;
        // Where the system cannot be asked by sign, its fonts are opened one by one, each only once.
        while (mUnopened.MoveNext())
            if (Open(mUnopened.Current, rune) is { } found) return found;
        return null;
    }

    FontFace? Open(SKTypeface? typeface, Rune wanted)
    {
        if (typeface == null) return null;
        mOpened.Add(new(typeface));
        return mOpened[^1].Has(wanted) ? mOpened[^1] : null;
    }

    // Those made for the handwriting come first.
    static IEnumerable<SKTypeface?> Installed(Handwriting handwriting)
    {
        var families = SKFontManager.Default.FontFamilies
            .Where(family => family.EndsWith(handwriting.FamilyEnding, StringComparison.Ordinal))
            .Where(family => family.Contains("Sans") && !family.Contains("Mono"));
        var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        var everywhere = new EnumerationOptions { RecurseSubdirectories = true, IgnoreInaccessible = true };
        var folders = new[] { "/usr/share/fonts", "/usr/local/share/fonts", home + "/.local/share/fonts", home + "/.fonts" };
        var files = folders.Where(Directory.Exists)
            .SelectMany(folder => Directory.EnumerateFiles(folder, "*.?t?", everywhere))
            .OrderByDescending(file => file.Contains("Bold")).ThenBy(file => file.Contains("Serif"));
        return families.Select(family => SKFontManager.Default.MatchFamily(family, SKFontStyle.Bold))
            .Concat(files.Select(FaceIn));

        // One file may hold a face for each handwriting, all with the same signs, and the first is the Japanese one.
        SKTypeface? FaceIn(string file) => Enumerable.Range(0, int.MaxValue)
            .Select(index => SKTypeface.FromFile(file, index)).TakeWhile(face => face != null)
            .MaxBy(face => face.FamilyName.EndsWith(handwriting.FamilyEnding, StringComparison.Ordinal));
    }
}
