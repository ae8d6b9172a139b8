using OrvEngine;

namespace OrvGame;

/// <summary>The frame around the main pages.</summary>
public sealed class MainChromeUI : UIBase
{
    public BottomViewUI bottomView;
    public SceneObject springSaleTips;
    public Image springSaleTipsIcon;
    public Text springSaleExtraTxt;

    /// <summary>The place of a page's tab in the bar.</summary>
    public static int IndexOf(MainChromeTap tap) => tap - MainChromeTap.Shop;

    public void ShowSale(Sale? sale)
    {
        springSaleTips.Active = sale != null;
        if (sale == null) return;
        ViewHelper.SetItemIcon(springSaleTipsIcon, sale.ItemId);
        springSaleExtraTxt.Value = "x" + sale.Factor.ToString(I18N.Numbers);
    }

    // It lies above the pages and takes only its own touches, so it has no mask.
    protected override void OnCreated() =>
        (currentUIType.type, currentUIType.lucenyType) = (UIFormType.FixedParent, UIFormLucenyType.None);
}

/// <summary>The bar at the lower edge, with a tab for each main page.</summary>
public sealed class BottomViewUI : Component
{
    const float Width = 242, SelectedWidth = 312, Rise = 48, Seconds = .2f;

    /// <summary>In the order of the pages, from the shop on.</summary>
    public List<SingleToggleButton> buttonList;

    public SingleToggleButton cardButton => buttonList[MainChromeUI.IndexOf(MainChromeTap.Card)];

    public int SelectedIndex { get; private set; } = MainChromeUI.IndexOf(MainChromeTap.Home);

    /// <summary>Lights this tab; no page changes. Of the others, those with nothing to offer yet wear a lock.</summary>
    public void SelectIndex(int index)
    {
        foreach (var (place, tab) in buttonList.Index())
            tab.Refresh(unlocked: place == index || MainTabs.HasOffer(MainChromeTap.Shop + place), selected: place == index);
        if (index != SelectedIndex) Raise(buttonList[index]);
        SelectedIndex = index;
    }

    protected override void OnCreated()
    {
        foreach (var tab in buttonList) tab.lockedObj.GetInChildren<Image>()!.Object.SetGrey(true);
    }

    void Raise(SingleToggleButton lit)
    {
        var widths = buttonList.ConvertAll(tab => tab.Object.Rect.Width);
        Tweens.Kill(this);
        Tweens.Run(Seconds, Step, Ease.OutQuad, owner: this);

        void Step(float share)
        {
            foreach (var (place, tab) in buttonList.Index())
                tab.Object.Rect.Width = float.Lerp(widths[place], tab == lit ? SelectedWidth : Width, share);
            lit.selectedObj.Rect.AnchoredPosition = new(0, (share - 1) * Rise);
        }
    }
}
