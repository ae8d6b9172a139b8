using OrvEngine;

namespace OrvGame;

/// <summary>A name on the text that it sits on: cut to its box, or in full and smaller while its form's names are open.</summary>
public sealed class PlayerName : Component
{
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

/// <summary>Whether a form shows its players' names in full. They are cut again when it closes.</summary>
public sealed class NameFold : Component
{
    public bool Open
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            foreach (var name in Object.GetAllInChildren<PlayerName>()) name.Fit(value);
        }
    }

    /// <summary>That of the form which this is, or is a part of.</summary>
    public static NameFold Of(Component part) =>
        (part.Object.GetInParents<UIBase>()?.Object ?? part.Object).GetOrAddComponent<NameFold>();

    public void Toggle() => Open = !Open;

    protected override void OnDisabled() => Open = false;
}
