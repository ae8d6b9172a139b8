/*
 * Fills the tab list and switches between markets. OnOpened picks the starting tab through
 * OnMenuItemClick, which also serves taps: it records the choice in the proxy and shows the goods
 * page. Refresh redraws the tabs from mCurrentSelectID.
 */
using Logic;

namespace OrvGame;

/// <summary>Lists the markets and enters one; at first the one whose place in the menu it is opened with.</summary>
public sealed class ExchangeShopMenuUIMediator : UIBaseMediator<ExchangeShopMenuUI, int?>
{
    const int None = -1;

    int mCurrentSelectID = None;

    static List<ExchangeShopBase> Shops => ExchangeShopProxy.Instance.ExchangeShopBaseList ?? [];

    static int Listed => UnlockSystemHelper.IsExchangeShopUnlock() ? Shops.Count : 0;

    public override void OnRegister() => View.backBtn.OnClickWithSound(View.CloseToPrevious);

    protected override void OnOpened()
    {
        // Forgets the last choice, or the early return in OnMenuItemClick would skip entering the
        // same market again.
        mCurrentSelectID = None;
        UIManager.Instance.RegisterSub(typeof(TarnstoneShopUI), View.subContainer);
        // With 3 markets listed, 2 opens the third, while null, -1 or 3 opens the first.
        if (Shops.Count > 0) OnMenuItemClick(Data is >= 0 and { } start && start < Listed ? start : 0);
    }

    protected override void Refresh() => View.menuLoopList.Fill(Listed, (ExchangeShopMenuItem tab, int index) =>
    {
        tab.UpdateInfo(index, Shops[index].ShopName, OnMenuItemClick);
        tab.UpdateSelectState(mCurrentSelectID);
    }, reset: IsOpening);

    void OnMenuItemClick(int index)
    {
        if (index == mCurrentSelectID) return;
        mCurrentSelectID = index;
        var shop = Shops[index];
        Notify(ApplicationFacade.COIN_UI_UPDATE_COIN_LIST, shop.ShowMoneyId.ToList());
        UserDataManager.Instance.OpenedExchangeShop(shop.ShopID);
        // Must precede ShowSubUI, since the page reads its goods through the chosen id.
        ExchangeShopProxy.Instance.SetCurrentChooseShopId(shop.ShopID);
        View.menuLoopList.RefreshShown();
        UIManager.Instance.ShowSubUI(typeof(TarnstoneShopUI).FullName!);
    }
}
