using OrvEngine;

namespace OrvGame;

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
