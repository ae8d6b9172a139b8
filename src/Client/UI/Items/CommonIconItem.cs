using System.Globalization;
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>What lies over an item's drawing: the sign of its species and its stars.</summary>
public sealed class CommonIconItem : Component
{
    const int MostStars = 3;

    public Image itemTagImg;
    public SceneObject threeStarObj, fourStarObj;
    public Text starNumText;

    public void Hide() => itemTagImg.Object.Active = threeStarObj.Active = fourStarObj.Active = false;

    public void UpdateData(Item item, bool showStar)
    {
        Hide();
        if (TableManager.GetItemByID(item.TempID) is not { } row) return;
        var species = row.ItemType == ItemHelper.ITEM_TYPE_SP_REWARD ? row.ItemTag
            : TableManager.GetSoldiersByID(ItemHelper.GetSoilderByTemID(row.Id))?.Species ?? 0;
        itemTagImg.Object.Active = species > 0;
        if (species > 0) ViewHelper.ChangeSpriteTexture(itemTagImg, ViewHelper.GetRaceIconPath(species));
        if (showStar && row.ItemType != ItemHelper.ITEM_TYPE_HERO) ShowStars(row.ItemLevelShow);
    }

    protected override void OnCreated() => Hide();

    // Up to three stand side by side, more are one star with their number.
    void ShowStars(int stars)
    {
        threeStarObj.Active = stars is > 0 and <= MostStars;
        fourStarObj.Active = stars > MostStars;
        starNumText.Value = stars.ToString(CultureInfo.InvariantCulture);
        var all = threeStarObj.Transform.Children;
        for (var i = 0; i < all.Count; i++) all[i].Object.Active = i < stars;
    }
}
