namespace OrvEngine;

/// <summary>The dark tone of coloured surfaces. Letters on them are outlined in it, elsewhere in ink.</summary>
public static class LetterTones
{
    static readonly Dictionary<string, Colour> sTones = new()
    {
        ["kit/btn_gold"] = Colour.Parse("7A3A0A"), ["kit/btn_blue"] = Colour.Parse("123C7A"),
        ["kit/btn_green"] = Colour.Parse("1E5210"), ["kit/btn_red"] = Colour.Parse("6E1412"),
        ["kit/btn_grey"] = Colour.Parse("4A4868"), ["kit/btn_fight"] = Colour.Parse("8A3F0E"),
        ["kit/ribbon"] = Colour.Parse("36186E"), ["kit/ribbon_gold"] = Colour.Parse("8A3F0E"),
        ["kit/tab_bottom"] = Colour.Parse("7A3A0A"),
    };

    /// <summary>The tone of what a text lies on: an image around it, or one drawn before it. None is ink.</summary>
    public static Colour? Below(RectTransform text)
    {
        var middle = text.Middle;
        for (Transform at = text; at.Parent is { } parent; at = parent)
        {
            for (var i = at.SiblingIndex - 1; i >= 0; i--)
                if (parent.Children[i] is RectTransform before && Surface(before) is { } found && before.Contains(middle))
                    return Of(found);
            if (Surface(parent) is { } around) return Of(around);
        }
        return null;
    }

    public static Colour? Of(Sprite surface) => sTones.TryGetValue(surface.Name, out var tone) ? tone : null;

    // Icons and the like lie beside letters, not below them.
    static Sprite? Surface(Transform at) =>
        at.GetComponent<Image>()?.Sprite is { Margins: not null } sprite ? sprite : null;
}
