/*
 * Holds the controls of the pause window, which a tap on the dark background does not close.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>The fight stands still.</summary>
public sealed class BattlePauseUI : UIPopup
{
    public Button btnResume, btnQuit;
    public Text txtPaused;

    protected override void OnCreated()
    {
        base.OnCreated();
        canCloseByClickBlackBgWhenPopu = false;
    }
}
