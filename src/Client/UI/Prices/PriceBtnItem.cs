using OrvEngine;

namespace OrvGame;

/// <summary>What something costs, on its button.</summary>
public sealed class PriceBtnItem : Component
{
    public SceneObject txtCenterObj, txtObj;
    public Text numText;
    public Image coinTypeImage;

    /// <summary>In red while the player has too little.</summary>
    public void UpdateData(int id, long count) => UpdateData(id, count, isRed: !Purchases.CanPay(id, count));

    public void UpdateData(int id, long count, bool isRed)
    {
        ShowPrice(true);
        if (TableManager.GetItemByID(id) is not { } row) return;
        ViewHelper.ChangeSpriteTexture(coinTypeImage, row.Icon);
        numText.Value = PriceLabel.Write(count, isRed);
    }

    /// <summary>Only a word in the middle: there is nothing to pay.</summary>
    public void HideCoinShow() => ShowPrice(false);

    void ShowPrice(bool show)
    {
        txtCenterObj.Active = !show;
        txtObj.Active = numText.Object.Active = coinTypeImage.Object.Active = show;
    }
}
