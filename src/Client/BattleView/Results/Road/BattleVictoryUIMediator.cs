/*
 * Presents a won stage, or a march that has won something, and decides where the player goes next.
 * Opening sets the title, rewards and notes from the result, then shows either advice, for a march
 * that was stopped, or the soldier that the road brings next. The next button and a paid video
 * both end in FinishLevel, while chosen advice goes its own way. All of them pass through Close
 * first, which hands the rewards to the home page.
 */
using OrvEngine;
using OrvTable;

namespace OrvGame;

/// <summary>Shows the winners and their rewards, then goes on: to the next stage while the player is new, later home.</summary>
public sealed class BattleVictoryUIMediator : UIBaseMediator<BattleVictoryUI, BattleResultInfo>
{
    // A march that has won something ends here too when a stage holds out.
    bool IsStopped => Data is { IsWon: false, battleInfo.IsLeft: false };

    /// <summary>
    /// CurrentLevel is the stage to be fought next, so the last one won is one below it.
    /// </summary>
    static int WonLevel => PlayerProxy.Instance.CurrentLevel.Value - 1;

    public override void OnRegister()
    {
        View.nextBtn.OnClickWithSound(FinishLevel);
        View.battleDetailsBtn.OnClickWithSound(() => UIManager.Instance.ShowUI<BattleReportPveUI>());
        // The video adds its items to Data.rewards before it calls FinishLevel, so Close reports
        // them too.
        BattleVideo.Offer(View.rvBtn, () => Data, paid: FinishLevel);
        View.vipIntroBtn.OnClickWithSound(() => CommonTips.Explain(View.vipIntroBtn, "battle_vip_card_tips", offsetY: 0.5f));
        View.faileGuideContent.OnChosen(way =>
        {
            Close();
            way();
        });
    }

    protected override void OnOpened()
    {
        var isMarch = Data.battleInfo.resultType == BattleResultType.Auto_OneByOne;
        View.vipIntroBtn.Object.Active = isMarch;
        // A march that ran to its end offers no battle details; a single stage or a stopped march
        // does.
        View.detailsObject.Active = !isMarch || IsStopped;
        View.rvObject.Active = BattleVideo.IsOfferedFor(Data);
        // A stopped march names the last entry of levelFinished. The list can't be empty here,
        // since RoadBattles opens this screen after a defeat only when it holds more than one
        // stage.
        View.ShowOutcome(isGood: true, IsStopped ? I18N.T("battle_settlement_stopped", "num", Data.battleInfo.levelFinished[^1])
            : I18N.T(isMarch ? "battle_settlement_title" : "ui_battle_end_title_03"));
        StageTracking.Won();
        View.rewards.Show(Data.rewards, CheckHasNewSoldierReward);
        // One line serves two messages, and a cut in pay goes before the end of the road.
        View.roadEndText.Object.Active = Data.IsPayCut || PlayerProxy.Instance.IsLevelCompleted;
        View.roadEndText.Value = Data.IsPayCut ? DayLimit.Sentence(Data.IsWon) : I18N.T("ui_home_battle_end_tips_01");
        View.faileGuideContent.Show(IsStopped);
        // Must follow the advice list's Show, because the tips stay hidden while that list is
        // active.
        ShowUnlockSoldierTips();
    }

    void CheckHasNewSoldierReward() => Data.rewards.ForEach(Reveal);

    static void Reveal(Logic.Item reward)
    {
        // A lucky wheel opens its own screen instead of being checked as a new soldier.
        if (ItemHelper.GetItemType(reward.TempID) == GameConstant.ITEM_TYPE_LUCKYWHEEL)
            UIManager.Instance.ShowUI<LuckyWheelUI>(reward);
        else NewSoldiers.ShowIfNew(reward);
    }

    void ShowUnlockSoldierTips()
    {
        var next = NextSoldier(WonLevel, TableManager.GetConfig().UnlockAdvanceLevel, TableManager.GetUnlock().Values);
        View.unlockSoldierTips.Active = next != null && !View.faileGuideContent.Object.Active;
        if (next == null || TableManager.GetSoldiersByID(next.ContentShow) is not { } soldier) return;
        ViewHelper.ChangeSpriteTexture(View.tipsBgImg, ViewHelper.GetCardBg(soldier.Color));
        ViewHelper.ChangeSpriteTexture(View.cardFrame, ViewHelper.GetCardFrame(soldier.Color));
        View.cardImg.Texture = UnitFigures.Portrait(soldier.Id);
        ViewHelper.ChangeSpriteTexture(View.raceImg, ViewHelper.GetRaceIconPath(soldier.Species));
        View.unlockName.Value = I18N.T("ui_end_new_card_lab_01", "name", I18N.T(soldier.Name));
        View.completeLevel.Value = I18N.T("ui_end_new_card_lab_02", "num", next.UnlockCondition);
        // With stage 12 won and a soldier due at 15, this reads 12/15, the bar stands at 0.8 and
        // the lock shows; at 15 the bar is full and the lock is gone.
        View.currentLevel.Value = $"{WonLevel}/{next.UnlockCondition}";
        View.levelProgress.Value = (float)WonLevel / next.UnlockCondition;
        View.soldierLock.Active = WonLevel < next.UnlockCondition;
    }

    /// <summary>The soldier that the road brings next, while there is something to look forward to.</summary>
    public static Tab_Unlock? NextSoldier(int wonLevel, string range, IEnumerable<Tab_Unlock> unlocks)
    {
        // The range is two whole numbers such as "5|40", both ends included. Any other count of
        // numbers means no preview, and text that isn't a number throws.
        int[] ends = [.. range.Split('|', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)];
        if (ends.Length != 2 || wonLevel < ends[0] || wonLevel > ends[1]) return null;
        // A soldier due at the very stage just won still counts. With 12 won and soldiers due at
        // 10, 15 and 30, the one at 15 is taken; when none is left the result is null.
        return unlocks.Where(row => row is { UnlockType: "stage_point", Function: "soldiers" } && row.UnlockCondition >= wonLevel)
            .MinBy(row => row.UnlockCondition);
    }

    // The stage that was just won is the last of a chapter, or of all.
    static bool CheckIsChapterEndLevel() => PlayerProxy.Instance.CurrentLevel.Value is var next
        && (next == TableManager.GetConfig().MaxLevel || TableManager.GetArea().Values.Any(area => area.EndLevel + 1 == next));

    // What was earned is counted at home, whenever the player comes there.
    void Close()
    {
        View.CloseUI();
        Notify(ApplicationFacade.HOME_UPDATE_REWARD_DATA, Data.rewards);
    }

    void FinishLevel()
    {
        var (player, facade) = (PlayerProxy.Instance, ApplicationFacade.Instance);
        // Coins and the missing home mediator are read before anything closes, as going home could
        // change both.
        var coins = player.CoinCountAdded;
        var isFirstReturn = facade.RetrieveMediator(nameof(HomePageMediator)) == null;
        Close();
        // Up to this level the next stage starts at once, without chapter rewards or the coin
        // animation.
        if (player.CurrentLevel.Value <= GameConstant.FIRST_GAME_BACK_HOME_LEVEL)
        {
            BattleWays.FightStage();
            return;
        }
        // The map is shown only when a chapter, or the whole road, has just ended and there are
        // rewards for it: an area that ends at 20 matches when the next stage is 21.
        if (CheckIsChapterEndLevel() && Data.chapterRewards.Count > 0) BattleWays.BackMap(Data.chapterRewards);
        else BattleWays.Leave();
        // Sent after the way home has been taken, and only if no home page was registered before.
        if (isFirstReturn) Notify(ApplicationFacade.HOME_UPDATE_COIN_ANI, coins);
    }
}
