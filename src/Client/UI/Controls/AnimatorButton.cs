using OrvEngine;
using OrvSDK;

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

/// <summary>A button with a look for each state, such as a chest that is ready, still closed, or missing.</summary>
public sealed class AnimatorButton : Component
{
    public Button highImage, commonImage;
    public SceneObject disableImage, chestObj;

    public void Register(UIButtonState state, Action action)
    {
        if (state == UIButtonState.High) highImage.OnClickWithSound(action);
        if (state == UIButtonState.Common) commonImage.OnClickWithSound(action);
    }

    public void SetState(UIButtonState state)
    {
        highImage.Object.Active = state == UIButtonState.High;
        commonImage.Object.Active = state == UIButtonState.Common;
        disableImage.Active = state == UIButtonState.None;
        chestObj.Active = state != UIButtonState.None;
    }
}

/// <summary>Moves when it is tapped.</summary>
public sealed class CommonClickAniButton : Component
{
    public ClipPlayer animator;
    public Image touchImage;

    /// <summary>The clip to play; without one nothing moves.</summary>
    public string stateName { get; set; } = "";

    protected override void OnCreated()
    {
        if (stateName != "") touchImage.OnClickWithSound(() => animator.Play(stateName));
    }
}
