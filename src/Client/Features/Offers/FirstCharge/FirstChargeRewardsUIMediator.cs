/*
 * Drives the first purchase popup. A tap on a tab, a Refresh and a finished claim all end in
 * SelectClickEnter, which stores the id in mCurrentRewardId and redraws tabs, rewards and buttons
 * for it. Refresh asks DayToShow for another day only on opening or when the current one is
 * claimed.
 */
using OrvEngine;
using static OrvGame.FirstChargeRewardsProxy;
using static OrvGame.FirstChargeState;

namespace OrvGame;

/// <summary>Shows the reward of a day, and leads to the shop or claims it.</summary>
public sealed class FirstChargeRewardsUIMediator : UIBaseMediator<FirstChargeRewardsUI>
{
    const int PrismsOfShop = 1;

    int mCurrentRewardId = 1;

    static FirstChargeRewardsProxy Rewards => FirstChargeRewardsProxy.Instance;

    public override void OnRegister()
    {
        View.closeBtn.OnClickWithSound(View.CloseUI);
        View.claimBtn.OnClickWithSound(Claim);
        View.goBtn.OnClickWithSound(() =>
        {
            GoShopping(View);
            // Follows GoShopping, which brings up the shop that is to scroll.
            Notify(ApplicationFacade.SHOP_JUMP_TO_SCROLL_VIEW_POS, PrismsOfShop);
        });
        GuideManager.Instance.EndFirstPurchaseGuide();
        // Reward ids count from 1 and the list from 0, so the first tab stands for reward 1.
        foreach (var (i, day) in View.dayBtnList.Index()) day.UpdateInfo(i + 1, SelectClickEnter);
        On(ApplicationFacade.FIRSTCHARGEREWARDS_REFRESH_PANEL, Refresh);
        On<string>(ApplicationFacade.CLOSE_ONE_POPU_DIALOG, closed =>
        {
            // After a claim the day stays selected with its claimed mark; closing the reward
            // window moves the form on to the next day.
            if (closed == typeof(CommonRewardUI).FullName) Refresh();
        });
    }

    protected override void OnOpened() => mCurrentRewardId = 1;

    // A day that has been taken gives way to the next one; another that the player looks at stays.
    protected override void Refresh() =>
        SelectClickEnter(IsOpening || Rewards.GetRewardStateById(mCurrentRewardId) == Claimed
            ? DayToShow(Rewards.FirstChargeInfo?.RewardDatas ?? [], mCurrentRewardId) : mCurrentRewardId);

    void SelectClickEnter(int id)
    {
        mCurrentRewardId = id;
        foreach (var (i, day) in View.dayBtnList.Index())
        {
            day.UpdateSelectState(id);
            day.UpdateRedDotTips();
            View.dayEffectList[i].Active = i + 1 == id;
        }
        View.rewardsContainer.Show(TableManager.GetFirstPurchaseByID(id)?.Reward ?? "");
        var state = Rewards.GetRewardStateById(id);
        // The shop button, the claim button and the claimed mark exclude one another, as each is
        // tied to different states.
        View.goBtn.Object.Active = state == NotCharged;
        View.claimBtn.Object.Active = state is Waiting or Claimable;
        View.claimBtn.Object.SetGrey(state == Waiting);
        View.claimedObj.Active = state == Claimed;
    }

    void Claim()
    {
        // The claim button of a waiting day is grey, but a tap on it is answered with a hint
        // instead of a request.
        if (Rewards.GetRewardStateById(mCurrentRewardId) == Waiting) Toast("value_pack_tips1");
        else Rewards.C2S_ClaimFirstChargeReward(mCurrentRewardId, () => SelectClickEnter(mCurrentRewardId));
    }
}
