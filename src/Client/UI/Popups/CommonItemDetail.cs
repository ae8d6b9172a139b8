using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>The item to explain.</summary>
public sealed record CommonItemDetailVO(Item item, bool showStar);

/// <summary>Explains an item. Opened from the bag, it also lets the player use some of it.</summary>
public sealed class CommonItemDetail : UIBase
{
    static readonly int[] sUsable = [GameConstant.ITEM_TYPE_CAN_USE, GameConstant.ITEM_TYPE_LUCKYWHEEL];

    public Image imgBg;
    public CommonItemUI1 commonItem1;
    public Text textName, textDesc, textPercent;
    public AnimatorCommonButton btnUse;
    public Button btnAdd, btnDel, btnDelten, btnMax;
    public Slider sliderProgress;
    public SceneObject useRoot;

    /// <summary>Not from a reward that lies over the bag.</summary>
    public static bool IsFromBag =>
        UIManager.Instance.IsUIShown<BagUI>() && !UIManager.Instance.IsUIShown<CommonRewardUI>();

    public static void Open(Item item, bool showStar = true) =>
        UIManager.Instance.ShowUI<CommonItemDetail>(new CommonItemDetailVO(item, showStar));

    public void UpdateData(Item item, bool showStar)
    {
        commonItem1.UpdateData(item, showStar);
        var row = TableManager.GetItemByID(item.TempID);
        (textName.Value, textDesc.Value) = (ViewHelper.GetItemName(item.TempID), ViewHelper.GetItemDesc(item));
        useRoot.Active = row != null && sUsable.Contains(row.ItemType) && IsFromBag;
    }

    protected override void OnCreated() =>
        (currentUIType.type, currentUIType.lucenyType) = (UIFormType.PopUp, UIFormLucenyType.None);
}
