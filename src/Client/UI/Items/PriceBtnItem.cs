/*
 * Switches a button between a price, which is an icon with a number, and a centred word; both
 * public methods go through ShowPrice, so they can follow each other in any order.
 */
using OrvEngine;
using OrvSDK;

namespace OrvGame;

/// <summary>What something costs, on its button.</summary>
public sealed class PriceBtnItem : Component
{
    const int WholeBelow = 100_000;

    public SceneObject txtCenterObj, txtObj;
    public Text numText;
    public Image coinTypeImage;

    public void UpdateData(int id, long count, bool isRed)
    {
        ShowPrice(true);
        // An unknown id leaves the icon and number as they were, now visible.
        if (TableManager.GetItemByID(id) is not { } row) return;
        ViewHelper.ChangeSpriteTexture(coinTypeImage, row.Icon);
        var number = StringUtils.ToShort(count, WholeBelow);
        // The colour goes into the string itself, so the next update without isRed drops it.
        numText.Value = isRed ? StringHelper.ColorText(number, GameConstant.red) : number;
    }

    /// <summary>Only a word in the middle: there is nothing to pay.</summary>
    public void HideCoinShow() => ShowPrice(false);

    void ShowPrice(bool show)
    {
        txtCenterObj.Active = !show;
        txtObj.Active = numText.Object.Active = coinTypeImage.Object.Active = show;
    }
}
