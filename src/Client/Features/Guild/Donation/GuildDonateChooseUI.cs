/*
 * Draws the fragment dialog's total and one pile of its grid. A FragmentChoice holds the state:
 * ShowTotal renders it, and a clicked cell merely reports its index.
 */
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>The fragments that a donation takes, and those that are chosen.</summary>
[GuildForm]
public sealed class GuildDonateChooseUI : UIPopup
{
    public Button btnClose, btnConfirm;
    public LoopGrid loopGrid;
    public SceneObject noFragmentObj;
    public Text fragmentChooseCountTxt;
    public Image fragmentColorIcon;

    public void ShowTotal(FragmentChoice choice)
    {
        // With 30 of 50 chosen this reads 30/50 in red over a grey button. Total is capped at the
        // target, so a chosen pile of 80 reads 50/50 in green.
        var colour = choice.IsComplete ? "8FF053FF" : "DB1414FF";
        fragmentChooseCountTxt.Value = $"<color=#{colour}>{choice.Total}</color>/{choice.Target}";
        btnConfirm.Object.SetGrey(!choice.IsComplete);
    }
}

/// <summary>A pile of fragments that can be chosen.</summary>
public sealed class GuildDonateChooseItem : Component
{
    public Button donateBtn;
    public CommonItemUI1 fragItem;
    public SceneObject selectObj;

    int mFragIndex;
    Action<int>? mDonateAction;

    public void Init(int index, Item item, Action<int> callBack)
    {
        (mFragIndex, mDonateAction) = (index, callBack);
        fragItem.UpdateData(item);
    }

    public void UpdateSelect(bool active) => selectObj.Active = active;

    /// <summary>
    /// Attached once, yet it reads the fields at the click, so a cell given a new index reports
    /// that one.
    /// </summary>
    protected override void OnCreated() => donateBtn.OnClickWithSound(() => mDonateAction?.Invoke(mFragIndex));
}
