using OrvEngine;

namespace OrvGame;

/// <summary>Something can be had, there is nothing special, or it is not possible.</summary>
public enum UIButtonState { High, Common, None }

/// <summary>A button that turns grey when there is nothing to do, and still answers to say why.</summary>
public sealed class AnimatorCommonButton : Component
{
    readonly Dictionary<UIButtonState, Action> mActions = [];
    UIButtonState mCurrentState = UIButtonState.High;

    public Button highImage;

    /// <summary>What a tap does in one of the two states that answer.</summary>
    public void Register(UIButtonState state, Action action)
    {
        if (state != UIButtonState.Common) mActions[state] = action;
    }

    public void SetState(UIButtonState state)
    {
        SetStateNotGray(state);
        highImage.Object.SetGrey(state == UIButtonState.None);
    }

    public void SetStateNotGray(UIButtonState state) => mCurrentState = state;

    protected override void OnCreated() =>
        highImage.OnClickWithSound(() => mActions.GetValueOrDefault(mCurrentState)?.Invoke());
}
