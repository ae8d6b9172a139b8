using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>An item as every list shows it: its drawing in a frame of its quality, and how many.</summary>
public sealed class CommonItemUI1 : Component
{
    public Image frameBg, iconImage;
    public RawImage portrait;
    public Text countText;

    /// <summary>Writes "X25" instead of 25.</summary>
    public bool needX { get; set; }

    public Item? mItem { get; private set; }

    public void UpdateData(int templateId, long count) => UpdateData(new Item { TempID = templateId, Count = count });

    public void UpdateData(Item logicItem)
    {
        mItem = logicItem;
        if (TableManager.GetItemByID(logicItem.TempID) is not { } row) return;
        var isFragment = row.ItemType == ItemHelper.ITEM_TYPE_HERO_FRAGMENT;
        // A buff is there or not; its number means nothing.
        var count = row.ItemType == ItemHelper.ITEM_TYPE_ATTRIBUTE_BUFF ? 0 : logicItem.Count;
        ShowPortrait(Portraits.Of(ItemHelper.GetSoilderByTemID(row.Id), PortraitCut.Face));
        UpdateData(row.Icon, isFragment ? ViewHelper.GetItemFragFrameImg(row.Color) : ViewHelper.GetItemFrameBg(row.Color), count);
    }

    /// <summary>Something that is no item but looks like one.</summary>
    public void UpdateData(string icon, string bg, long count)
    {
        ViewHelper.ChangeSpriteTexture(iconImage, icon);
        ViewHelper.ChangeSpriteTexture(frameBg, bg);
        countText.Value = count == 0 ? "" : (needX ? "X" : "") + OrvSDK.StringUtils.ToShort(count, wholeBelow: 10_000);
    }

    // Cards and fragments show their unit itself.
    void ShowPortrait(Texture? picture)
    {
        portrait.Texture = picture;
        portrait.Object.Active = picture != null;
        iconImage.Object.Active = picture == null;
    }
}
