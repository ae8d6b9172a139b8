namespace OrvGame;

/// <summary>Names the goal of the Newcomers' Muster, and leads to its page.</summary>
public sealed class WebActivityTipsUIMediator : UIBaseMediator<WebActivityTipsUI>
{
    public override void OnRegister()
    {
        View.closeBtn.OnClickWithSound(View.CloseUI);
        View.goBtn.OnClickWithSound(() => NativeManager.OpenURL(TableManager.GetConfig().BeginnerEventUrl));
    }

    // It goes when the event is over.
    protected override void Refresh()
    {
        View.tipsTxt.Value = I18N.T("ui_beginner_dec", "num", WebActivityDataProxy.StageToReach);
        View.timeText.Run(WebActivityDataProxy.Instance.EndAt, ended: View.CloseUI);
    }
}
