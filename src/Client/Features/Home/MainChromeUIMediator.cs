using OrvEngine;
using OrvSDK;
using R3;

namespace OrvGame;

/// <summary>Leads from one main page to another.</summary>
public sealed class MainChromeUIMediator(UIBase form) : UIBaseMediator(NAME, form)
{
    public const string NAME = "MainChromeUIMediator";

    BottomViewUI Bar => ((MainChromeUI)Form).bottomView;

    public override IEnumerable<string> ListNotificationInterests() => [ApplicationFacade.MAIN_CHROME_UI_CHANGE_TOGGLE];

    public override void OnRegister()
    {
        for (var tap = MainChromeTap.Shop; tap <= MainChromeTap.Challenge; tap++)
        {
            var (page, index) = (tap, (int)tap - 1);
            if (MainContainer.HasPage(page))
            {
                Bar.buttonList[index].Changed.Where(on => on).Subscribe(_ => Open(page)).AddTo(Bar);
                continue;
            }
            Bar.Close(index);
            Bar.closedList[index].OnClickWithSound(() => UIManager.Instance.EnqueueMsg(I18N.T("ui_home_closed_tips")));
        }
    }

    public override void HandleNotificationWhenShowing(Notification notification) => Bar.SelectIndex((int)notification.Body!);

    void Open(MainChromeTap page)
    {
        ApplicationFacade.Instance.SendNotification(ApplicationFacade.PLAY_NORMAL_CLICK);
        Bar.SelectIndex((int)page - 1);
        if (!MainContainer.Instance.CheckIsSameCurrentTap(page)) MainContainer.Instance.SwitchMainchromePage(page);
    }
}
