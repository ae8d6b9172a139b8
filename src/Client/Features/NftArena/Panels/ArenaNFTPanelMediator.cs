using OrvEngine;

namespace OrvGame;

/// <summary>A popup of the Triad Ring that shows something of the running loop.</summary>
public abstract class ArenaNFTPanel : UIPopup
{
    public Button btnClose;
}

/// <summary>Closes its panel by the button, and when the ring opens or closes.</summary>
public abstract class ArenaNFTPanelMediator<TPanel> : UIBaseMediator<TPanel> where TPanel : ArenaNFTPanel
{
    protected static ArenaNFTProxy Ring => ArenaNFTProxy.Instance;

    public override void OnRegister()
    {
        View.btnClose.OnClickWithSound(View.CloseUI);
        On(ApplicationFacade.NFT_ARENA_STATUS_CHANGED, View.CloseUI);
    }

    protected static void Track(string click) => TrackingManager.Instance.TrackingClick(click);
}
