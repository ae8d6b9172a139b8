using OrvTable;

namespace OrvGame;

/// <summary>Knows the pages of the special offers, and opens them.</summary>
[RegisteredProxy(29)]
public sealed class SpecialOfferProxy : Proxy<SpecialOfferProxy>
{
    public Dictionary<string, OfferPage> Pages { get; } =
        MarkedMethods.Find<OfferPageAttribute, Func<OfferPage>>().ToDictionary(found => found.Mark.Name, found => found.Call());

    IEnumerable<Tab_SalesTab> Leading =>
        TableManager.GetSalesTab().Values.Where(row => Pages.GetValueOrDefault(row.Name) is { Leads: true } && IsShown(row.Name));

    public bool IsShown(string page) =>
        UnlockSystemHelper.IsFunctionUnlock(page) && Pages.GetValueOrDefault(page)?.IsOpen() != false;

    /// <summary>The first of the leading pages that can open without asking the server.</summary>
    public Tab_SalesTab? GetFirstSpecialOfferShow() => Leading.Where(row => Pages[row.Name].HasData()).MinBy(row => row.Sort);

    public void ShowSpecialOfferMenuUI()
    {
        if ((GetFirstSpecialOfferShow() ?? Leading.FirstOrDefault()) is { } first) Show(first.Name);
    }

    /// <summary>Opens the offers at a page as soon as its data is there; false while it is closed.</summary>
    public bool Show(string page)
    {
        if (!IsShown(page)) return false;
        Pages[page].WithData(() => UIManager.Instance.ShowUI<SpecialOfferMenuUI>(page));
        return true;
    }

    public static void Close() => UIManager.Instance.CloseUI<SpecialOfferMenuUI>();

    /// <summary>Says that an event is over, with one button and no other way out.</summary>
    public static void TellEnded(Action then) => Notify(ApplicationFacade.SHOW_CONFIRMATION,
        ConfirmationVO.Notice(I18N.T("ui_limit_hero_end"), then, closeClickBg: false));

    /// <summary>Puts rewards into the bag and shows them.</summary>
    public static void Take(IList<Logic.Item> rewards)
    {
        PlayerProxy.Instance.Gain(rewards);
        UIManager.Instance.ShowUI<CommonRewardUI>(rewards.ToList());
    }

    [SideButton("special_offer")]
    static SideFunction SideButton() => new(() => Instance.ShowSpecialOfferMenuUI())
    {
        IsOpen = () => !Global.IsClosePurchase() && Instance.Leading.Any(), Tracking = "home_special_offer",
    };
}
