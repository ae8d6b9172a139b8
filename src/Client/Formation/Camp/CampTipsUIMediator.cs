using OrvSDK;

namespace OrvGame;

/// <summary>Agreed, or not.</summary>
public sealed class CampTipsUIMediator(UIBase form) : UIBaseMediator(NAME, form)
{
    public const string NAME = "CampTipsUIMediator";

    CampTipsUI View => (CampTipsUI)Form;

    public override IEnumerable<string> ListNotificationInterests() => [Commands.UPDATE_CAMP_TIPS_UI];

    public override void HandleNotificationWhenShowing(Notification notification) => UpdateTipsText();

    public override void OnRegister()
    {
        View.okBtn.OnClickWithSound(() =>
        {
            View.CloseUI();
            ((CampUITipsUIParam)View.uiData!).CommonCallback();
        });
        View.closeBtn.OnClickWithSound(View.CloseUI);
    }

    public override void OnOpened(object? data)
    {
        base.OnOpened(data);
        ApplicationFacade.Instance.SendNotification(ApplicationFacade.FORMATION_EDITOR_UI_SORTING_LOWER);
        ApplicationFacade.Instance.SendNotification(ApplicationFacade.CAMP_HIDE_ALL_SOLDIER_TITLE);
        UpdateTipsText();
    }

    void UpdateTipsText() => View.tipsText.Value = ((CampUITipsUIParam)View.uiData!).tipsString;
}
