using OrvEngine;

namespace OrvGame;

/// <summary>
/// The Escape key presses the button that it lies on, or is a tap beside its popup, if nothing else lies over that.
/// </summary>
public sealed class EscapeButton : Component
{
    /// <summary>What the key does instead, in a dialog or a bubble that is no form.</summary>
    public Action? Pressed { get; set; }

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
        if (stack.Count == 0) return false;
        var last = Foremost();
        if (last.Pressed != null) last.Pressed();
        else if (last.Object.GetInParents<Button>() is { } button)
        {
            if (IsInFront(button)) button.Click();
        }
        else if (last.Object.GetInParents<UIBase>() is { canCloseByClickBlackBgWhenPopu: true } form) form.CloseUI();
        return true;
    }

    // A button may appear late, in a form that a popup has covered meanwhile.
    EscapeButton Foremost()
    {
        var front = UIManager.IsNull() ? null : UIManager.Instance.CurrentStackTop.Form;
        var isCovered = FormOf(stack[^1])?.GetCurrentRenderSorting() < front?.GetCurrentRenderSorting();
        var last = (isCovered ? stack.FindLast(button => FormOf(button) == front) : null) ?? stack[^1];
        // What is no form, such as a question, may lie over a popup that has come later.
        return stack.Where(button => button == last || FormOf(button) == null).OrderBy(LayerOf).Last();

        static int LayerOf(EscapeButton button) => button.Object.GetInParents<Canvas>()?.SortingOrder ?? 0;

        // A page inside a form has no order of its own.
        static UIBase? FormOf(EscapeButton button)
        {
            var form = button.Object.GetInParents<UIBase>();
            while (form?.Transform.Parent?.Object.GetInParents<UIBase>() is { } around) form = around;
            return form;
        }
    }

    // What lies under a dialog that has no such button waits like everything else there.
    static bool IsInFront(Button button)
    {
        var rect = (RectTransform)button.Transform;
        var middle = Screen.WorldToScreen(rect.Middle);
        return PointerEvents.HitAt(middle)?.Object.GetInParents<Button>() == button;
    }

    protected override void OnUpdate()
    {
        if (Input.Released("Escape")) HandleEscapeButton();
    }
}
