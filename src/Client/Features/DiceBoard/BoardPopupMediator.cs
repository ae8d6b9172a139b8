using Logic;

namespace OrvGame;

/// <summary>Drives a popup of the board, which closes as soon as the week is over.</summary>
public abstract class BoardPopupMediator<TForm> : UIBaseMediator<TForm> where TForm : UIBase
{
    protected static DiceBoardProxy Board => DiceBoardProxy.Instance;

    public override void OnRegister() => On<ActiveDiceStatus>(ApplicationFacade.CHECKERBOARD_STATE_CHANGED, status =>
    {
        if (status != ActiveDiceStatus.DiceNormal) View.CloseUI();
    });
}
