using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>An item as every list shows it: its drawing in a frame of its quality, and how many. A tap explains it.</summary>
public sealed class CommonItemUI1 : Component
{
    static readonly int[] sHeroes = [ItemHelper.ITEM_TYPE_HERO, ItemHelper.ITEM_TYPE_HERO_FRAGMENT];

    public Image frameBg, iconImage;
    public RawImage portrait;
    public Text countText;
    public CommonIconItem iconItem;
    public SceneObject heroTag, effectObj;

    /// <summary>Writes "X25" instead of 25.</summary>
    public bool needX { get; set; }

    /// <summary>Says so when there is none.</summary>
    public bool showZero { get; set; }

    public bool showStar { get; private set; }

    /// <summary>The name that its taps are tracked by; empty tracks nothing.</summary>
    public string clickLog { get; set; } = "";

    public Item? mItem { get; private set; }

    public void UpdateData(int templateId, long count) => UpdateData(new Item { TempID = templateId, Count = count });

    public void UpdateData(Item logicItem, bool showStar = true)
    {
        (mItem, this.showStar) = (logicItem, showStar);
        DisplayEffect(false);
        iconItem.UpdateData(logicItem, showStar);
        if (TableManager.GetItemByID(logicItem.TempID) is not { } row) return;
        heroTag.Active = sHeroes.Contains(row.ItemType);
        var isFragment = row.ItemType == ItemHelper.ITEM_TYPE_HERO_FRAGMENT;
        ShowPortrait(UnitFigures.Portrait(ViewHelper.GetPortraitUnit(row), PortraitCut.Face));
        ShowLook(row.Icon, isFragment ? ViewHelper.GetItemFragFrameImg(row.Color) : ViewHelper.GetItemFrameBg(row.Color));
        // A buff is there or not; its number means nothing.
        if (row.ItemType == ItemHelper.ITEM_TYPE_ATTRIBUTE_BUFF) countText.Value = "";
        else ShowCount(logicItem.Count);
    }

    /// <summary>Something that is no item but looks like one.</summary>
    public void UpdateData(string icon, string bg, long count)
    {
        (mItem, showStar) = (null, true);
        DisplayEffect(false);
        iconItem.Hide();
        heroTag.Active = false;
        ShowPortrait(null);
        ShowLook(icon, bg);
        ShowCount(count);
    }

    public void ShowCommonItemDetail()
    {
        if (mItem != null) CommonItemDetail.Open(mItem, showStar);
    }

    public void DisplayEffect(bool active) => effectObj.Active = active;

    protected override void OnCreated() => frameBg.OnClickWithSound(Tap);

    void Tap()
    {
        if (clickLog != "") TrackingManager.Instance.TrackingClick(clickLog);
        ShowCommonItemDetail();
    }

    void ShowLook(string icon, string frame)
    {
        ViewHelper.ChangeSpriteTexture(iconImage, icon);
        ViewHelper.ChangeSpriteTexture(frameBg, frame);
    }

    void ShowCount(long count) =>
        countText.Value = count == 0 && !showZero ? "" : (needX ? "X" : "") + count;

    // Cards, fragments and avatars show their unit itself.
    void ShowPortrait(Texture? picture)
    {
        portrait.Texture = picture;
        portrait.Object.Active = picture != null;
        iconImage.Object.Active = picture == null;
    }
}
