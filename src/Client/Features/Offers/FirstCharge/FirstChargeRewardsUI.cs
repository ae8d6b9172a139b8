/*
 * Holds the widgets of the first purchase popup and the behaviour of its day tabs. A tab needs
 * UpdateInfo first: the id given there is what UpdateSelectState compares, what UpdateRedDotTips
 * looks up in FirstChargeRewardsProxy and what a tap hands to the handler.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>The rewards for the first purchase, day by day.</summary>
public sealed class FirstChargeRewardsUI : UIPopup
{
    public Button closeBtn, goBtn, claimBtn;
    public SceneObject claimedObj;
    public RewardRow rewardsContainer;
    /// <summary>
    /// Runs parallel to dayBtnList: the effect at index i belongs to the tab at index i, so it
    /// needs an entry for every tab.
    /// </summary>
    public List<SceneObject> dayEffectList;
    public List<FirstChargeRewardsButton> dayBtnList;
}

/// <summary>The tab of one of these days.</summary>
public sealed class FirstChargeRewardsButton : Component
{
    public Button itemBtn;
    public SceneObject selectObj, normalObj, redDotObj;

    Action<int>? mSelectClickHandler;
    int mButtonListID;

    /// <summary>
    /// The index given here is a reward id and counts from 1.
    /// </summary>
    public void UpdateInfo(int index, Action<int> selectClickHandler) =>
        (mButtonListID, mSelectClickHandler) = (index, selectClickHandler);

    public void UpdateSelectState(int selectIndex) =>
        (selectObj.Active, normalObj.Active) = (selectIndex == mButtonListID, selectIndex != mButtonListID);

    public void UpdateRedDotTips() =>
        redDotObj.Active =
            FirstChargeRewardsProxy.Instance.GetRewardStateById(mButtonListID) == FirstChargeState.Claimable;

    protected override void OnCreated() => itemBtn.OnClickWithSound(() => mSelectClickHandler?.Invoke(mButtonListID));
}
