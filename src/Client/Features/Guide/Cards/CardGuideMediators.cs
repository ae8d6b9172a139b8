namespace OrvGame;

/// <summary>Explains something of the line-up; afterwards the form below may start its next step.</summary>
/// <param name="funnel">What analytics is told when the popup first comes, and when it is confirmed.</param>
public abstract class LineUpGuideMediator<TForm>(string textKey, (int Shown, int Confirmed) funnel) : UIBaseMediator<TForm>
    where TForm : ExplainingCardGuideUI
{
    public override void OnRegister()
    {
        TrackingManager.Instance.TrackingGuide(funnel.Shown);
        View.okBtn.OnClickWithSound(Confirm);
    }

    protected override void OnOpened() => View.Explain(textKey);

    void Confirm()
    {
        TrackingManager.Instance.TrackingGuide(funnel.Confirmed);
        UserDataManager.Instance.UserData.FirstTimeData.IsFirstMerge = true;
        Guide.End();
        View.CloseUI();
        GuideManager.Instance.Trigger(UIManager.Instance.CurrentStackTop.Form);
    }
}

public sealed class MergeCardGuideUIMediator() : LineUpGuideMediator<MergeCardGuideUI>("guide_desc_02", (2310, 2320));

public sealed class MoveCardGuideUIMediator() : LineUpGuideMediator<MoveCardGuideUI>("guide_desc_23", (1310, 1320));

public sealed class UnlockAllCardGuideUIMediator : UIBaseMediator<UnlockAllCardGuideUI>
{
    public override void OnRegister() => View.okBtn.OnClickWithSound(() =>
    {
        View.CloseUI();
        Guide.End();
    });

    protected override void OnOpened() => View.Explain("guide_desc_03");
}

/// <summary>The soldier that it is opened with joins when the player has seen him.</summary>
public sealed class UnlockCardGuideUIMediator : UIBaseMediator<UnlockCardGuideUI, int>
{
    // What analytics is told of the first soldiers.
    static readonly Dictionary<int, (int Shown, int Confirmed)> sFunnel = new()
    {
        [1111501] = (2210, 2220), [1111601] = (4110, 4120), [1111201] = (5010, 5020), [1113801] = (8610, 8620),
    };

    public override void OnRegister() => View.okBtn.OnClickWithSound(() => Confirm(Data));

    public override void OnClose() => GuideManager.Instance.FinishShowCardUnlock = 1;

    protected override void OnOpened()
    {
        if (sFunnel.TryGetValue(Data, out var funnel)) TrackingManager.Instance.TrackingGuide(funnel.Shown);
        View.Show(Data);
    }

    // Closing may open this very form again, for the next soldier who waits.
    void Confirm(int soldierId)
    {
        if (sFunnel.TryGetValue(soldierId, out var funnel)) TrackingManager.Instance.TrackingGuide(funnel.Confirmed);
        View.CloseUI();
        var (_, _, secondsToChest) = PlayerProxy.Instance.GetBoxCoundAndCdTime(GameConstant.BOX_TYPE_SOLDIER);
        if (secondsToChest < 1) Notify(ApplicationFacade.HOME_SHOW_Soldier_Box_Guide);
        EventManager.Publish(new GameEvents.UnlockSoldier(soldierId));
    }
}
