using OrvEngine;

namespace OrvGame;

/// <summary>The fight stands still.</summary>
public sealed class BattlePauseUI : UIBase
{
    public Button btnResume, btnQuit;

    protected override void OnCreated()
    {
        (currentUIType.type, currentUIType.lucenyType) = (UIFormType.PopUp, UIFormLucenyType.ImPenetrable);
        canCloseByClickBlackBgWhenPopu = false;
    }
}
