/*
 * Draws one tab of the special offers and reports taps on it. UpdateInfo ties the tab to a page
 * name, loads the icons by that name, takes the title and red dot from the page and keeps the
 * callback. The tab does not select itself: a tap only passes on its name, and the menu then calls
 * UpdateSelectState on its tabs.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>The tab of a page of the special offers.</summary>
public sealed class SpecialOfferMenuItem : Component
{
    public Button itemBtn;
    public SceneObject selectedObj, unSelectedObj;
    public Image selectIconImg, unSelectIconImg;
    public Text selectNameText, unSelectNameText;
    public RedDotComponent redDotComponent;

    /// <summary>
    /// Null when no page is registered under the tab's name; the red dot type is then left unset.
    /// </summary>
    OfferPage? mPage;
    Action<string>? mItemClickCallBack;

    public string GetMenuType { get; private set; } = "";

    public int GetMenuDefauteSort { get; private set; }

    /// <summary>
    /// Lets the menu mark an arrow when a tab hidden on that side has something new.
    /// </summary>
    public bool HasNews => redDotComponent.pointNum > 0;

    public void UpdateInfo(int sort, string type, Action<string> actionClick)
    {
        (GetMenuDefauteSort, GetMenuType, mItemClickCallBack) = (sort, type, actionClick);
        mPage = SpecialOfferProxy.Instance.Pages.GetValueOrDefault(type);
        ViewHelper.ChangeSpriteTexture(selectIconImg, $"specialoffer_{type}_select");
        ViewHelper.ChangeSpriteTexture(unSelectIconImg, $"specialoffer_{type}_normal");
        if (mPage != null) redDotComponent.SetRedDotType(mPage.RedDot);
        WriteTitle();
    }

    public void UpdateSelectState(string pageType) =>
        (selectedObj.Active, unSelectedObj.Active) = (pageType == GetMenuType, pageType != GetMenuType);

    protected override void OnCreated() => itemBtn.OnClickWithSound(() => mItemClickCallBack?.Invoke(GetMenuType));

    // The language may have changed meanwhile.
    protected override void OnEnabled() => WriteTitle();

    /// <summary>
    /// Both looks get the title, so a change of selection needs no new text.
    /// </summary>
    void WriteTitle() => selectNameText.Value = unSelectNameText.Value = mPage == null ? "" : I18N.T(mPage.TitleKey);
}
