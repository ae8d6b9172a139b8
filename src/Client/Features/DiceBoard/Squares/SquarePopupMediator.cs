using OrvTable;

namespace OrvGame;

/// <summary>Drives the popup of the square on which the piece has stopped; it is opened with that square's id.</summary>
public abstract class SquarePopupMediator<TForm> : BoardPopupMediator<TForm> where TForm : UIBase
{
    protected Tab_ActivityDice Square => TableManager.GetActivityDiceByID((int)View.uiData!)!;

    public override void OnRegister()
    {
        base.OnRegister();
        View.AskToLeave = AskToLeave;
    }

    public override void OnClose() => Notify(ApplicationFacade.WITHDRAW_CONFIRMATION, this);

    protected static long InBag(int item) => PlayerProxy.Instance.GetItemCountByTemplateId(item);

    /// <summary>Only the next stop on the square opens it again, so leaving is asked about.</summary>
    protected void AskToLeave(Action leave) =>
        Notify(ApplicationFacade.SHOW_CONFIRMATION, ConfirmationVO.Question(I18N.T("ui_p2e_bank_leave"), leave, subject: this));
}
