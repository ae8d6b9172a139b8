namespace OrvEngine;

/// <summary>A text with small drawings among its letters.</summary>
public sealed class RichText : Text
{
    // Beside letters a drawing is a little higher than they are.
    const float UsualHeight = 1.4f;
    const string Tag = "[pic=";

    readonly Dictionary<string, float> mHeights = [];
    IReadOnlyList<string> mIcons = [];

    /// <summary>What is replaced by a drawing wherever it stands in the text: its name, or a whole tag "[pic=name]".</summary>
    public IReadOnlyList<string> Icons
    {
        get => mIcons;
        set
        {
            mIcons = value;
            // "coin2" must be found before "coin".
            IconHeights = value.Distinct().OrderByDescending(name => name.Length)
                .ToDictionary(name => name, name => mHeights.GetValueOrDefault(name, FontSize * UsualHeight));
        }
    }

    internal static string DrawingOf(string icon) => icon.StartsWith(Tag) ? icon[Tag.Length..^1] : icon;

    internal void SetHeight(string icon, float height) => mHeights[icon] = height;
}
