/*
 * Ties the tabs of the bottom bar to the main pages. OnRegister gives each tab whose page exists a
 * way to Open, and closes the others so that a tap tells when they unlock. Open selects the tab
 * and switches the page unless it is already current. A notification selects a tab by its index.
 */
using OrvEngine;
using OrvSDK;
using R3;

namespace OrvGame;

/// <summary>Leads from one main page to another.</summary>
public sealed class MainChromeUIMediator(UIBase form) : UIBaseMediator(NAME, form)
{
    public const string NAME = "MainChromeUIMediator";

    // What is found on a page; its tab tells of the first that opens.
    static readonly Dictionary<MainChromeTap, string[]> sFunctions = new()
    {
        [MainChromeTap.Shop] = ["btn"],
        [MainChromeTap.Venture] = ["lottery", "altar", "exchange_shop", "battle_hall", "guild"],
        [MainChromeTap.Challenge] = ["arena", "tower", "species_dungeon", "daily_gold", "daily_boss", "nft_arena"],
    };

    BottomViewUI Bar => ((MainChromeUI)Form).bottomView;

    public override IEnumerable<string> ListNotificationInterests() => [ApplicationFacade.MAIN_CHROME_UI_CHANGE_TOGGLE];

    public override void OnRegister()
    {
        for (var tap = MainChromeTap.Shop; tap <= MainChromeTap.Challenge; tap++)
        {
            // The bar counts from 0 and the pages from 1, hence the subtraction. The copies matter
            // too: the lambdas below would otherwise share the loop variable and see its final
            // value.
            var (page, index) = (tap, (int)tap - 1);
            if (MainContainer.HasPage(page))
            {
                Bar.buttonList[index].Changed.Where(on => on).Subscribe(_ => Open(page)).AddTo(Bar);
                continue;
            }
            Bar.Close(index);
            Bar.closedList[index].OnClickWithSound(() => TellClosed(page));
        }
    }

    /// <summary>
    /// The body has to be an int counted from 0 like the bar, one less than the page's value.
    /// </summary>
    public override void HandleNotificationWhenShowing(Notification notification) => Bar.SelectIndex((int)notification.Body!);

    static void TellClosed(MainChromeTap page)
    {
        // A page without functions yields null here, and opensAt becomes 0, which leads to the
        // general message for any level above 0.
        var next = sFunctions.GetValueOrDefault(page, []).MinBy(UnlockSystemHelper.GetFunctionUnlockLevel);
        var opensAt = next == null ? 0 : UnlockSystemHelper.GetFunctionUnlockLevel(next);
        // With a highest level of 60 and a player on 8, a function for 12 is named; one for 61, or
        // for 7, gets the general message.
        if (opensAt >= PlayerProxy.Instance.CurrentLevel.Value && opensAt <= TableManager.GetConfig().MaxLevel)
            JumpPageCommand.TellLocked(next!);
        else UIManager.Instance.EnqueueMsg(I18N.T("ui_home_closed_tips"));
    }

    void Open(MainChromeTap page)
    {
        ApplicationFacade.Instance.SendNotification(ApplicationFacade.PLAY_NORMAL_CLICK);
        Bar.SelectIndex((int)page - 1);
        if (!MainContainer.Instance.CheckIsSameCurrentTap(page)) MainContainer.Instance.SwitchMainchromePage(page);
    }
}
