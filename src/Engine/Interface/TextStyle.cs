/*
 * Holds the named text styles in one table that Find searches; a Text takes its cut from its
 * style, and its size unless it sets one.
 */
namespace OrvEngine;

public enum FontCut { Heavy, HeavyNarrow, Bold, SemiBold }

/// <summary>How letters look.</summary>
public sealed record TextStyle(string Name, float Size, FontCut Cut, Colour Colour, bool Outlined)
{
    static readonly Colour sOnPaper = Colour.Parse("4A2C2A"), sQuiet = Colour.Parse("8A6A5A");

    /// <summary>
    /// Static fields are set from top to bottom: below sAll this would still be null there, and
    /// reading its Name would throw.
    /// </summary>
    public static readonly TextStyle Paper = new("paper", 42, FontCut.Bold, sOnPaper, false);

    /// <summary>
    /// Names must differ, or ToDictionary throws.
    /// </summary>
    static readonly Dictionary<string, TextStyle> sAll = new TextStyle[]
    {
        new("huge", 104, FontCut.Heavy, Colour.White, true),
        new("big", 76, FontCut.Heavy, Colour.White, true),
        new("title", 54, FontCut.Heavy, Colour.White, true),
        new("button", 54, FontCut.Heavy, Colour.White, true),
        new("value", 42, FontCut.HeavyNarrow, Colour.White, true),
        new("number", 38, FontCut.HeavyNarrow, Colour.White, true),
        new("label", 32, FontCut.HeavyNarrow, Colour.White, true),
        new("small", 28, FontCut.HeavyNarrow, Colour.White, true),
        Paper,
        new("quiet", 38, FontCut.SemiBold, sQuiet, false),
    }.ToDictionary(style => style.Name);

    /// <summary>
    /// An unknown name gives null, not Paper; upper and lower case differ.
    /// </summary>
    public static TextStyle? Find(string name) => sAll.GetValueOrDefault(name);
}
