using OrvEngine;

namespace OrvGame;

/// <summary>
/// The Escape key presses the button that it lies on, or is a tap beside its popup, if nothing else lies over that.
/// </summary>
public sealed class EscapeButton : Component
{
    /// <summary>What the key does instead, in a dialog or a bubble that is no form.</summary>
    public Action? Pressed { get; set; }

    internal Button? Button => Pressed == null ? Object.GetInParents<Button>() : null;

    protected override void OnEnabled() => EscapeButtonManager.Instance.Register(this);

    protected override void OnDisabled()
    {
        if (!EscapeButtonManager.IsNull()) EscapeButtonManager.Instance.UnRegister(this);
    }
}

/// <summary>Hands the Escape key to the button that lies on top.</summary>
public sealed class EscapeButtonManager : ComponentSingleton<EscapeButtonManager>
{
    readonly List<EscapeButton> stack = [];

    public void Register(EscapeButton button) => stack.Add(button);

    public void UnRegister(EscapeButton button) => stack.Remove(button);

    /// <summary>False when nobody wants the key. Whoever is typing only ends that, and keeps the text.</summary>
    public bool HandleEscapeButton()
    {
        if (Input.TextTarget is { } typing)
        {
            typing.EndTyping();
            return true;
        }
        // While a die rolls, or a page looks for its next lesson, there is nothing to press.
        if (!PointerEvents.Enabled) return false;
        // In one layer the last to come goes first, such as a bubble before the cross beside it.
        if (stack.OrderBy(LayerOf).LastOrDefault(IsInReach) is not { } front) return false;
        if (front.Pressed != null) front.Pressed();
        else if (front.Button is { } button) button.Click();
        else if (front.Object.GetInParents<UIBase>() is { canCloseByClickBlackBgWhenPopu: true } form) form.CloseUI();
        return true;
    }

    static int LayerOf(Component? thing) => thing?.Object.GetInParents<Canvas>()?.SortingOrder ?? 0;

    // A finger could press it too. Where there is no button, no higher layer covers the middle of the screen.
    static bool IsInReach(EscapeButton key) => key.Button is { } button
        ? PointerEvents.HitAt(Screen.WorldToScreen(button.Object.Rect.Middle))?.Object.GetInParents<Button>() == button
        : LayerOf(PointerEvents.HitAt(Screen.Size / 2)) <= LayerOf(key);

    protected override void OnUpdate()
    {
        if (Input.Released("Escape")) HandleEscapeButton();
    }
}
