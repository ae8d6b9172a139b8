using OrvEngine;

namespace OrvGame;

/// <summary>The fight stands still.</summary>
public sealed class BattlePauseUI : UIPopup
{
    public Button btnResume, btnQuit;
    public SceneObject pausedRibbon;

    protected override void OnCreated()
    {
        base.OnCreated();
        canCloseByClickBlackBgWhenPopu = false;
    }
}
