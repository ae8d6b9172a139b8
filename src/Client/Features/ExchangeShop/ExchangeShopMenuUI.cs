/*
 * Holds the market window's controls and draws its tabs. A tab gets its index and callback from
 * UpdateInfo, which must run before UpdateSelectState, since that compares the selected index with
 * the stored one.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>The window of the markets: a tab for each, and the page of the chosen one.</summary>
public sealed class ExchangeShopMenuUI : UIBase
{
    public Button backBtn;
    public LoopList menuLoopList;
    public Transform subContainer;
}

/// <summary>The tab of a market.</summary>
public sealed class ExchangeShopMenuItem : Component
{
    public Button itemBtn;
    public SceneObject selectedObj, unSelectedObj, redDotTips;
    public Text selectedNameTxt, unSelectedNameTxt;

    int mItemIndex;
    Action<int>? mItemClickCallBack;

    public void UpdateInfo(int index, string name, Action<int> actionClick)
    {
        (mItemIndex, mItemClickCallBack) = (index, actionClick);
        // Needs a loaded market list and an index inside it.
        var shop = ExchangeShopProxy.Instance.ExchangeShopBaseList![index];
        redDotTips.Active = ExchangeShopProxy.CheckNeedShowRedDotTips(shop.ShopID);
        selectedNameTxt.Value = unSelectedNameTxt.Value = I18N.T(name);
    }

    public void UpdateSelectState(int selectedIndex) =>
        (selectedObj.Active, unSelectedObj.Active) = (selectedIndex == mItemIndex, selectedIndex != mItemIndex);

    /// <summary>
    /// Attached once, but reads the fields on click, so a refilled tab reports its newest index.
    /// </summary>
    protected override void OnCreated() => itemBtn.OnClickWithSound(() => mItemClickCallBack?.Invoke(mItemIndex));
}
