using OrvEngine;

namespace OrvGame;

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

    public void Toggle()
    {
        PointerEvents.ForgetClicked(); // who clicks twice wants to read them
        Open = !Open;
    }

    protected override void OnDisabled() => Open = false;
}
