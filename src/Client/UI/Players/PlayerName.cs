using OrvEngine;

namespace OrvGame;

/// <summary>A name on the text that it sits on: cut to its box, or in full and smaller while its form's names are open.</summary>
public sealed class PlayerName : Component
{
    const float SmallSize = 35;

    string mName = "";

    /// <summary>A name is cut when it leaves less than this of its box free.</summary>
    public float fitMargin { get; set; } = 45;

    /// <summary>What a cut name leaves free for its dots.</summary>
    public float cutMargin { get; set; } = 75;

    /// <summary>Keeps the share of a name's letters that the room is of its length, and adds dots.</summary>
    public static string Cut(string name, float length, float room)
    {
        var kept = Math.Clamp((int)(room / length * name.Length), 0, name.Length);
        if (kept > 0 && char.IsHighSurrogate(name[kept - 1])) kept--;
        return name[..kept] + "...";
    }

    /// <summary>For a row whose button or pictures leave a name little room.</summary>
    public void MakeSmall() => GetComponent<Text>()!.Size = SmallSize;

    public void Show(string name)
    {
        mName = name;
        Fit(NameFold.Of(this).Open);
    }

    public void Fit(bool inFull)
    {
        var label = GetComponent<Text>()!;
        var (length, width) = (label.WidthOf(mName), label.Rect.Width);
        label.Value = inFull || length <= width - fitMargin ? mName : Cut(mName, length, width - cutMargin);
    }

    protected override void OnCreated() => GetComponent<Text>()!.Markup = false;
}
