namespace OrvEngine;

/// <summary>A text with small drawings among its letters.</summary>
public sealed class RichText : Text
{
    // Beside letters a drawing is a little higher than they are.
    const float UsualHeight = 1.4f;

    readonly Dictionary<string, float> mHeights = [];
    IReadOnlyList<string> mIcons = [];

    /// <summary>Names of drawings that show wherever these names stand in the text.</summary>
    public IReadOnlyList<string> Icons
    {
        get => mIcons;
        set
        {
            mIcons = value;
            // "coin2" must be found before "coin".
            IconHeights = value.OrderByDescending(name => name.Length)
                .ToDictionary(name => name, name => mHeights.GetValueOrDefault(name, FontSize * UsualHeight));
        }
    }

    internal void SetHeight(string icon, float height) => mHeights[icon] = height;
}
