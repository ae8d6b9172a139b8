/*
 * Runs the Vault's page: it shows the chosen pool, the cost of draws and the bar of points.
 * DrawLottery either sends the draw or offers the missing keys, and after such a purchase tries
 * again. A reply opens the reward popup and sets mIsRevealing, which keeps Refresh from moving the
 * bar too early. When that popup closes, ShowBoxProgressAnim lets the gained points fly, and
 * UpdateBoxProgress brings the bar to the stored score and clears the flag.
 */
using OrvTable;
using static OrvGame.ActivityLotteryProxy;

namespace OrvGame;

/// <summary>Shows the chosen pool, draws from it, offers the keys that lack, and lets the points fly into their bar.</summary>
public sealed class HeroDrawPanelUIMediator : UIBaseMediator<HeroDrawPanelUI>
{
    const int Key = GameConstant.ITEM_TYPE_KEY;
    const float AboveIcon = 0.2f;

    int mPointScore; // what the bar shows
    bool mIsRevealing; // until the points of a draw have flown there
    Tab_Soldiers? mHero;

    static ActivityLotteryProxy Draws => ActivityLotteryProxy.Instance;

    static Tab_ActivityLotteryGroup Group => GroupOf(Vault);

    /// <summary>
    /// Pool and Hero are looked up at each use, so the click handlers registered once explain the
    /// hero who is chosen at the time of the click.
    /// </summary>
    static Tab_ActivityLottery Pool => Group.PoolOf(Draws.GetLotteryRewardPoolId(Vault));

    static Tab_Soldiers Hero => TableManager.GetSoldiersByID(Pool.ModelShow)!;

    static int Keys => (int)PlayerProxy.Instance.GetItemCountByTemplateId(Key);

    public override void OnRegister()
    {
        View.tipsBtn.OnClickWithSound(() => CommonTips.ShowHelp(View.tipsBtn, "ui_limit_hero_explain"));
        View.lotteryTipBtn.OnClickWithSound(() => View.lotteryTipsObj.Show(Group.PoolProbabilityDesc));
        View.addKeyBtn.OnClickWithSound(() => UIManager.Instance.ShowUI<HeroDrawBuyKeyUI>());
        View.changeHeroBtn.OnClickWithSound(() => UIManager.Instance.ShowUI<HeroDrawChooseUI>(Vault));
        View.openOneBtn.OnClickWithSound(() => DrawLottery(1));
        View.openFiveBtn.OnClickWithSound(() => DrawLottery(Group.ContinuityTimes));
        View.raceImage.OnClickWithSound(() => CardDetails.ExplainSpecies(View.raceImage, Hero.Species));
        View.professionImage.OnClickWithSound(() => CommonTips.Explain(View.professionImage,
            $"ui_hero_profession_desc_{Hero.Profession}", ViewHelper.GetProfessionText(Hero.Profession), below: true));
        View.qualityImage.OnClickWithSound(() =>
            CommonTips.Explain(View.qualityImage, "ui_hero_quality_desc", ViewHelper.GetQualityText(Hero.Color), below: true));
        On(ApplicationFacade.HERODRAW_UPDATE_LOTTERY_REWARDS, Refresh);
        On(ApplicationFacade.HERODRAW_UPDATE_KEYS_STATE, UpdateKeysInfo);
        On(ApplicationFacade.HERODRAW_UPDATE_PANEL, Refresh);
        On<string>(ApplicationFacade.CLOSE_ONE_POPU_DIALOG, form =>
        {
            // The notification names whichever popup has closed; only the reward popup releases
            // the points.
            if (form == typeof(HeroDrawRewardUI).FullName) ShowBoxProgressAnim();
        });
    }

    /// <summary>
    /// The page may have closed between a draw and the flight of its points. A flag left set from
    /// then would keep Refresh from updating the bar.
    /// </summary>
    protected override void OnOpened() => mIsRevealing = false;

    protected override void Refresh()
    {
        View.resetTimeTxt.Run(Draws.GetEndAt(Vault));
        UpdateKeysInfo();
        // mHero is set within the call, so a later Refresh with the same hero leaves the stage
        // alone unless it is empty.
        if (View.stage.Hero == null || Hero != mHero) View.ShowHero(mHero = Hero); // he parades each time
        View.ShowRewards(Pool.RewardShow);
        if (!mIsRevealing) UpdateBoxProgress();
    }

    void UpdateKeysInfo()
    {
        View.keyCountTxt.Value = $"{Keys}";
        View.openContinuityCountTxt.Value = I18N.T("vault_open_many", "num", Group.ContinuityTimes);
        ShowCost(View.openContinuityTxt, Group.ContinuityItemConsume);
        View.onceFreeObj.Active = Draws.GetFreeTimes(Vault) > 0;
        View.oncePriceObj.Active = !View.onceFreeObj.Active;
        // With a free draw the price of a single one is hidden, so neither it nor the countdown to
        // the next day is set.
        if (View.onceFreeObj.Active) return;
        ShowCost(View.openOnceTxt, Group.ItemConsume);
        View.freeTimeCountdown.RunAsClock(PlayerProxy.Instance.NextDayTimeStamp, "ui_limit_hero_free_time");
    }

    static void ShowCost(PriceLabel label, string cost)
    {
        // Shows the first entry alone, and only if it has exactly two numbers; an empty list
        // leaves the label as it was.
        if (ItemHelper.ParseItemStrToIntList(cost) is [[var item, var count], ..]) label.Show(item, count);
    }

    void UpdateBoxProgress()
    {
        mIsRevealing = false;
        mPointScore = Draws.GetLotteryPointSorce(Vault);
        View.progress.SetData(mPointScore, Pool.PointReward, Group.LotteryPoint, Draws.GetLotteryPointBoxState(Vault),
            box => Draws.C2S_ActivityLotteryClaimPointReward(Vault, box, _ => UpdateBoxProgress()));
    }

    /// <summary>
    /// Without enough to pay, keys are offered only if the cost of the draws includes the key item.
    /// Five draws with 2 keys in the bag offer 5 - 2 = 3 keys.
    /// </summary>
    void DrawLottery(int count)
    {
        if (Draws.IsEnoughToDraw(Vault, once: count == 1))
            Draws.C2S_ActivityLotteryDraw(Vault, count, reply =>
            {
                mIsRevealing = true;
                UIManager.Instance.ShowUI<HeroDrawRewardUI>(reply.Rewards.ToList());
                UpdateKeysInfo();
            });
        else if (ItemHelper.ParseItemStrToDict(Group.CostOfDraws(count)).ContainsKey(Key)) OfferKeys(count - Keys, count);
    }

    void OfferKeys(int keys, int draws)
    {
        var (item, amount) = Group.PriceOfKeys(keys);
        List<List<int>> price = [[item, amount]], goods = [[Key, keys]];
        var question = I18N.T("ui_limit_hero_warning1", ("num1", Purchases.Write(price)), ("num2", Purchases.Write(goods)));
        // The condition passed along holds only while the lottery is open and the draws still
        // can't be paid.
        Purchases.Ask(question, price, "notEnoughCamp",
            () => Draws.IsLotteryOpen(Vault) && !Draws.IsEnoughToDraw(Vault, once: draws == 1),
            () => Draws.C2S_ActivityLotteryBuyKey(Vault, keys, _ =>
            {
                UpdateKeysInfo();
                // Goes through the whole check again instead of sending the draw directly, so the
                // keys are counted anew after the purchase.
                DrawLottery(draws);
            }), goods: goods);
    }

    void ShowBoxProgressAnim()
    {
        var score = Draws.GetLotteryPointSorce(Vault);
        // Without a gain nothing can fly, but the call is still needed to clear mIsRevealing.
        if (score <= mPointScore)
        {
            UpdateBoxProgress();
            return;
        }
        // The gain is measured from what the bar shows: with 40 shown and 45 stored, 5 points fly.
        var won = new ScoreAniData(score - mPointScore, View.Transform.Position, CollectGoldObject.Token.ActLotteryPoint);
        won.FlyTo(View.progress, pieces: won.Score, () => View.progress.FillTo(score), UpdateBoxProgress, AboveIcon);
    }
}
