using OrvEngine;
using OrvSDK;

namespace OrvGame;

/// <summary>Beside a button: the Escape key presses it, if it is the last one that has appeared.</summary>
public sealed class EscapeButton : Component
{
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

    /// <summary>False when nobody wants the key.</summary>
    public bool HandleEscapeButton()
    {
        if (stack.Count == 0) return false;
        stack[^1].GetComponent<Button>()?.Click();
        return true;
    }

    protected override void OnUpdate()
    {
        if (Input.Released("Escape")) HandleEscapeButton();
    }
}
