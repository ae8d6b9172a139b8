using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>A good, a picker for how often to buy it, and what that costs.</summary>
public sealed class ExchangeItemDetail : UIPopup
{
    public CommonItemUI1 commonItem1;
    public Text textName, textDesc, textConsumeCount, textNum;
    public Button btnBuy, btnCancel, btnAdd, btnSub, btnMax;
    public Image imgConsumeIcon;
    public Slider sliderProgress;

    public void UpdateData(Item item, Item consumeItem)
    {
        var row = TableManager.GetItemByID(item.TempID)!;
        commonItem1.UpdateData(item);
        (textName.Value, textDesc.Value) = (I18N.T(row.Name), I18N.T(row.Desc));
        ViewHelper.SetItemIcon(imgConsumeIcon, consumeItem.TempID);
    }
}
