using OrvEngine;

namespace OrvGame;

/// <summary>Covers the whole screen while something loads that must not be seen half done.</summary>
public sealed class ScreenLoading : Component
{
    public SceneObject background;

    public void Show(bool isHideBg)
    {
        background.Active = !isHideBg;
        Object.Active = true;
    }

    public void Hide() => Object.Active = false;
}
