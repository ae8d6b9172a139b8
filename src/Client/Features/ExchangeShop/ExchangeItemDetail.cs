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
        commonItem1.UpdateData(item);
        (textName.Value, textDesc.Value) = (ViewHelper.GetItemName(item.TempID), ViewHelper.GetItemDesc(item));
        ViewHelper.SetItemIcon(imgConsumeIcon, consumeItem.TempID);
    }
}
