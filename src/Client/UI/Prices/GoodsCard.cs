using OrvEngine;

namespace OrvGame;

/// <summary>Something for sale: its name, its picture, how often it can be had, and its price on the button.</summary>
public class GoodsCard : Component
{
    public Image back, frame, picture;
    public CommonItemUI1 item;
    public Text titleText, limitText, bonusText;
    public Button buyBtn;
    public PriceLabel price;
    public SceneObject goods, bonusObj, soldOutObj;

    public Action? Buy { get; set; }

    /// <summary>An item in its cell, under its name, on a card of its quality.</summary>
    public void ShowItem(int templateId, long count)
    {
        var row = TableManager.GetItemByID(templateId);
        ShowCard(I18N.T(row?.Name ?? ""), row?.Color ?? 0, hasPicture: false);
        item.UpdateData(templateId, count);
    }

    /// <summary>A drawing, such as a heap of coins, under any title.</summary>
    public void ShowPicture(string drawing, string title, int quality)
    {
        ShowCard(title, quality, hasPicture: true);
        ViewHelper.ChangeSpriteTexture(picture, drawing);
    }

    /// <summary>A bonus stands in the red corner; what is sold out turns to moonlight and loses its button.</summary>
    public void ShowTerms(string limit = "", string bonus = "", bool soldOut = false)
    {
        (limitText.Value, bonusText.Value) = (limit, bonus);
        bonusObj.Active = bonus != "" && !soldOut;
        (buyBtn.Object.Active, soldOutObj.Active) = (!soldOut, soldOut);
        goods.SetGrey(soldOut);
    }

    protected override void OnCreated() => buyBtn.OnClickWithSound(() => Buy?.Invoke());

    void ShowCard(string title, int quality, bool hasPicture)
    {
        titleText.Value = title;
        ViewHelper.ChangeSpriteTexture(back, ViewHelper.GetCardBg(quality));
        ViewHelper.ChangeSpriteTexture(frame, ViewHelper.GetCardFrame(quality));
        (picture.Object.Active, item.Object.Active) = (hasPicture, !hasPicture);
    }
}
