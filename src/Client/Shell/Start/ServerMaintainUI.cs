namespace OrvGame;

/// <summary>Tells, over the main screens, that the server is being repaired.</summary>
public sealed class ServerMaintainUI : UIBase
{
    ConfirmationUI? mDialog;

    public void Show(ConfirmationVO vo)
    {
        mDialog?.Object.Destroy();
        mDialog = ConfirmationUI.Open(vo, Transform);
        mDialog?.onClosedAction = CloseUI;
    }

    protected override void OnCreated()
    {
        currentUIType.type = UIFormType.PopUp;
        currentUIType.lucenyType = UIFormLucenyType.None;
    }
}
