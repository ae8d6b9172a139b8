using OrvEngine;
using OrvSDK;
using R3;

namespace OrvGame;

/// <summary>Leads from one main page to another.</summary>
public sealed class MainChromeUIMediator : UIBaseMediator<MainChromeUI>
{
    // What is found on a page; its tab tells of the first that opens.
    static readonly Dictionary<MainChromeTap, string[]> sFunctions = new()
    {
        [MainChromeTap.Shop] = ["btn"],
        [MainChromeTap.Venture] = ["lottery", "altar", "exchange_shop", "battle_hall", "guild"],
        [MainChromeTap.Challenge] = ["arena", "tower", "species_dungeon", "daily_gold", "daily_boss", "nft_arena"],
    };

    // Steps of the beginner's way.
    static readonly Dictionary<MainChromeTap, int> sFunnel = new()
    {
        [MainChromeTap.Venture] = 8910, [MainChromeTap.Challenge] = 11000,
    };

    BottomViewUI Bar => View.bottomView;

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
            Bar.closedList[index].OnClickWithSound(() => TellClosed(page));
        }
        On<int>(ApplicationFacade.MAIN_CHROME_UI_CHANGE_TOGGLE, index => Bar.SelectIndex(index));
        On(ApplicationFacade.MAIN_CHROME_UI_RED_POINT, FreshRedDots);
    }

    static void FreshRedDots()
    {
        RedDotManager.Instance.FreshRedDot(RedDotEnum.Root_HeroUpgrade);
        RedDotManager.Instance.FreshRedDot(RedDotEnum.Root_Shop);
    }

    static void TellClosed(MainChromeTap page)
    {
        var next = sFunctions.GetValueOrDefault(page, []).MinBy(UnlockSystemHelper.GetFunctionUnlockLevel);
        var opensAt = next == null ? 0 : UnlockSystemHelper.GetFunctionUnlockLevel(next);
        if (opensAt >= PlayerProxy.Instance.CurrentLevel.Value && opensAt <= TableManager.GetConfig().MaxLevel)
            JumpPageCommand.TellLocked(next!);
        else Toast("ui_home_closed_tips");
    }

    void Open(MainChromeTap page)
    {
        Notify(ApplicationFacade.PLAY_NORMAL_CLICK);
        Bar.SelectIndex((int)page - 1);
        TellGuide(page);
        if (MainContainer.Instance.CheckIsSameCurrentTap(page)) return;
        if (page == MainChromeTap.Shop) OpenShop();
        else MainContainer.Instance.SwitchMainchromePage(page);
    }

    // A lesson may have led here, to whatever the page has to offer by now.
    static void TellGuide(MainChromeTap page)
    {
        var functions = sFunctions.GetValueOrDefault(page, []);
        if (page == MainChromeTap.Card || functions.Length > 0 && !functions.Any(UnlockSystemHelper.IsFunctionUnlock)) return;
        if (sFunnel.TryGetValue(page, out var step)) TrackingManager.Instance.TrackingGuide(step);
        Guide.CheckPoint();
    }

    // What it offers may be out of date.
    static void OpenShop()
    {
        ShopDataManager.Instance.ShopOpenSource = "openShop";
        if (ShopDataManager.Instance.HasOverDue()) ShopDataProxy.Instance.RequestStoreList(Show);
        else Show();

        static void Show() => MainContainer.Instance.SwitchMainchromePage(MainChromeTap.Shop);
    }
}
