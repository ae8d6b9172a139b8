namespace OrvGame;

/// <summary>Tells, over the main screens, that the server is being repaired.</summary>
public sealed class ServerMaintainUI : UIBase
{
    ConfirmationUI? mDialog;

    public void Show(ConfirmationVO vo)
    {
        mDialog?.Object.Destroy();
        // Among the questions: whatever opens meanwhile would hide the form, and its notice with it.
        mDialog = ConfirmationUI.Open(vo, UIManager.Instance.transComfirTrans!);
        mDialog?.onClosedAction = () =>
        {
            mDialog.Object.Destroy();
            CloseUI();
        };
    }

    protected override void OnCreated()
    {
        currentUIType.type = UIFormType.PopUp;
        currentUIType.lucenyType = UIFormLucenyType.None;
    }
}
