using OrvEngine;

namespace OrvGame;

/// <summary>What something costs: its currency and the amount, in red while the player has too little.</summary>
public sealed class PriceLabel : Component
{
    public Image icon;
    public Text amount;

    public void Show(int item, long count) => Show(item, count, isRed: !Purchases.CanPay(item, count));

    public void Show(int item, long count, bool isRed)
    {
        if (TableManager.GetItemByID(item) is not { } row) return;
        icon.Object.Active = true;
        ViewHelper.ChangeSpriteTexture(icon, row.Icon);
        amount.Value = Write(count, isRed);
    }

    /// <summary>A price in words, such as a store's or "Free", with a drawing before it if one is named.</summary>
    public void Show(string text, string drawing = "")
    {
        icon.Object.Active = drawing != "";
        if (drawing != "") ViewHelper.ChangeSpriteTexture(icon, drawing);
        amount.Value = text;
    }

    /// <summary>For a price that stands in a text of its own.</summary>
    public static Colour ColourOf(int item, long count) => Purchases.CanPay(item, count) ? Colour.White : GameConstant.red;

    /// <summary>"12K", where a shelf has no room for all digits.</summary>
    public static string WriteShort(int item, long count) =>
        StringHelper.ColorText(StringUtils.ToShort(count), ColourOf(item, count));

    /// <summary>With all its digits.</summary>
    public static string Write(long count, bool isRed) =>
        isRed ? StringHelper.ColorText($"{count}", GameConstant.red) : $"{count}";
}
