using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>The player's flags of one colour, and the chosen one beside the one that hangs.</summary>
public sealed class BattleHallChooseUI : UIPopup
{
    public Button btnClose, btnConfirm;
    public Text chooseTitleTxt;
    public LoopGrid loopGrid;
    public SceneObject noFragmentObj;
    public HallFlagPanel curFlag, selectFlag;
}

/// <summary>A flag to choose. A tap on the chosen one explains it.</summary>
public sealed class BattleHallChooseItem : Component
{
    public Button donateBtn;
    public CommonItemUI1 fragItem;
    public Text strengthTxt;
    public SceneObject selectObj, redTipsObj;

    Action mDonateAction = () => { };

    public void SetData(Item flag, bool isSelected, Action select)
    {
        fragItem.UpdateData(flag);
        fragItem.countText.Value = "";
        strengthTxt.Value = ViewHelper.Percent(flag.IParam);
        (selectObj.Active, redTipsObj.Active) = (isSelected, UserDataManager.Instance.FlagItemIsNew(flag.ID));
        mDonateAction = isSelected ? fragItem.ShowCommonItemDetail : select;
    }

    protected override void OnCreated() => donateBtn.OnClickWithSound(() => mDonateAction());
}
