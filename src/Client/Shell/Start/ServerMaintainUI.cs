using OrvEngine;

namespace OrvGame;

/// <summary>Tells, over the main screens, that the server is being repaired.</summary>
public sealed class ServerMaintainUI : UIBase
{
    ConfirmationUI? mDialog;

    public void Show(ConfirmationVO vo)
    {
        mDialog?.Object.Destroy();
        var template = AssetLoader.LoadAsset<Template>(Res.PREFAB_CONFIRMATION_PANEL);
        mDialog = template?.Instantiate(Transform).GetComponent<ConfirmationUI>();
        if (mDialog == null) return;
        mDialog.onClosedAction = CloseUI;
        mDialog.Show(vo);
    }

    protected override void OnCreated()
    {
        currentUIType.type = UIFormType.PopUp;
        currentUIType.lucenyType = UIFormLucenyType.None;
    }
}
