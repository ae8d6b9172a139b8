/*
 * Sells fast marches and plays the clock before the winnings appear. Flush sets texts, button and
 * price from the player's remaining chances, and the price it stores is the one BuyIdleReward
 * later checks. A purchase runs from the button through the server's reply to the clock's clip,
 * and the end of that clip shows the rewards. mIsBuying spans the clip and holds back closing,
 * buying and refreshing, so it must be cleared before the view can be brought up to date.
 */
using Logic;
using OrvEngine;
using OrvTable;

namespace OrvGame;

/// <summary>Sells fast marches: the first of a day costs nothing, each further one more.</summary>
public sealed class BuyIdleRewardUIMediator : UIBaseMediator<BuyIdleRewardUI>
{
    // Whoever taps the rewards away taps on where "Free" was, and means no purchase yet.
    const double SecondsBeforeSale = .8;

    // The reward is on its way while the clock turns; until then nothing can be pressed.
    bool mIsBuying;
    /// <summary>
    /// Counted on the clock of Time.SeenNow; it holds back only marches that have a price.
    /// </summary>
    double mSellsFrom;
    int mCurrentUseMoney;
    List<Item> mRewardList = [];

    static PlayerProxy Player => PlayerProxy.Instance;

    static int FreeChances => VipProxy.Instance.GetBuyIdleChestFreeChanceAdded();

    /// <summary>
    /// Free chances come on top of the day's remaining ones: 1 free and 3 left make 4.
    /// </summary>
    static int ChancesLeft => FreeChances + Player.OfflineRewardData.buyIdleRewardResidueTimes;

    /// <summary>The price of the next march.</summary>
    public static Tab_FastIdleReward GetStep(int purchasesLeft) =>
        IdleRules.NextMarch(TableManager.GetFastIdleReward().Count - purchasesLeft);

    public override void OnRegister()
    {
        View.closeBtn.OnClickWithSound(() =>
        {
            if (!mIsBuying) View.CloseUI();
        });
        View.getRewardBtn.OnClickWithSound(BuyIdleReward);
        // The rewards hang on this clip alone, so the end of another clip on the same player hands
        // out nothing.
        View.SandClock.Finished += clip =>
        {
            if (clip == BuyIdleRewardUI.SpeedUp) ClockAnimationCompleteHandler();
        };
        On(ApplicationFacade.BUY_IDLE_REWARD_TOMORROW_FRESH, Refresh);
        On(ApplicationFacade.CLOSE_ONE_POPU_DIALOG, () => mSellsFrom = Time.SeenNow + SecondsBeforeSale);
        On(ApplicationFacade.EVERY_ONE_SECOND_NOTIFICATION, RefreshBuyTimesCountDownTimer);
    }

    protected override void OnOpened() => mIsBuying = false;

    protected override void Refresh()
    {
        // A refresh in mid-march would hide the effects and let a tap on the background close the
        // popup before the rewards are shown.
        if (mIsBuying) return;
        Flush();
        SetRewardInfo();
        RefreshBuyTimesCountDownTimer();
    }

    /// <summary>The next march costs nothing.</summary>
    [RedDotLeaf(RedDotEnum.Root_FastIdel)]
    static int? CountRedDot()
    {
        // Zero while the feature is locked. After that a free chance is enough by itself, and the
        // table's step is read only when a chance of the day remains.
        if (!UnlockSystemHelper.IsFastIdleUnlock()) return 0;
        var left = Player.OfflineRewardData.buyIdleRewardResidueTimes;
        return FreeChances > 0 || left > 0 && GetStep(left).Consume == "" ? 1 : 0;
    }

    void Flush()
    {
        View.canCloseByClickBlackBgWhenPopu = true;
        View.effects.Active = false;
        var (step, left) = (GetStep(Player.OfflineRewardData.buyIdleRewardResidueTimes), ChancesLeft);
        View.residueTimesText.Value = I18N.T("ui_fast_idle_reward_lab_03", "num", left);
        // RewardTime is in seconds and is told in minutes, so 7200 reads as 120.
        View.introduceText.Value = I18N.T("ui_fast_idle_reward_lab_02", "num", (step.RewardTime / 60).ToString());
        View.getRewardBtn.Interactable = left > 0;
        var isSold = left > 0 && FreeChances == 0;
        // The price stays 0 when nothing is left, when a free chance covers the march, or when
        // Consume holds no pair to read. Otherwise it is the second number of the first pair.
        mCurrentUseMoney = isSold && ItemHelper.ParseItemStrToIntList(step.Consume) is [[_, var price], ..] ? price : 0;
        var caption = left < 1 ? "ui_fast_idle_reward_btn_06"
            : mCurrentUseMoney == 0 ? "ui_common_free_01" : "ui_fast_idle_reward_btn_04";
        View.ShowPrice(mCurrentUseMoney, I18N.T(caption));
    }

    void SetRewardInfo()
    {
        var (rates, row) = HomePageGoldCollect.GetItemsPerHour(Player.CurrentLevel.Value);
        // The hourly rates are scaled to the length of the next march, the same step whose time
        // Flush announces.
        var seconds = GetStep(Player.OfflineRewardData.buyIdleRewardResidueTimes).RewardTime;
        ItemAmount.Show(View.rewardText,
            [.. rates.OrderBy(rate => rate.Key).Select(rate => (rate.Key, IdleRules.Earned(rate.Value, seconds)))]);
        var drops = ItemHelper.MergeItems(ItemHelper.ParseItemStrToListItem(row?.ItemRewardShow), mergeIncludeBaseItems: false,
            sort: true);
        // Of cards it is only said that some may come.
        foreach (var drop in drops)
            if (ItemHelper.GetItemType(drop.TempID) == ItemHelper.ITEM_TYPE_SOLDIER) drop.Count = 0;
        View.gridView.Show(drops, showStar: false);
    }

    void RefreshBuyTimesCountDownTimer() => View.countDownTimeText.Value =
        I18N.T("ui_fast_idle_reward_lab_05", "num", TimeUtils.SecToHmsFormat(Player.GetTotalSecondsToNextDay()));

    void BuyIdleReward()
    {
        // The wait applies to priced marches only; a free one may follow the last at once.
        if (mIsBuying || ChancesLeft < 1 || mCurrentUseMoney > 0 && Time.SeenNow < mSellsFrom) return;
        if (!Purchases.Check([[GameConstant.ITEM_TYPE_DIAMOND, mCurrentUseMoney]], "notEnoughSwift")) return;
        Player.C2SBuyIdleReward(reply =>
        {
            mRewardList = [.. reply.IdleItems, .. reply.Reward];
            mIsBuying = true;
            // Locked here because the close button's own check does not cover taps on the
            // background; Flush opens it again.
            View.canCloseByClickBlackBgWhenPopu = false;
            new SoundVO(Res.SFX_FAST_REWARDS).Play();
            View.effects.Active = true;
            View.SandClock.Play(BuyIdleRewardUI.SpeedUp);
        });
    }

    void ClockAnimationCompleteHandler()
    {
        UIManager.Instance.ShowUI<CommonRewardUI>(mRewardList);
        RedDotManager.Instance.FreshRedDot(RedDotEnum.Root_FastIdel);
        // Must come before Refresh, which returns at once while this is set and would leave the
        // old price and the locked background.
        mIsBuying = false;
        Refresh();
    }
}
