/*
 * Runs the battle screen and holds the state its other parts share: battleInfo, mKind and the army
 * sizes at the start. OnRegister connects buttons and messages; OnOpened then takes over the
 * battle and resets what the last one left. Once the armies are loaded, FormationLoaded either
 * starts the fight at once, when marching on, or offers the preparations. During the fight,
 * messages drive the bars and hero buttons until ShowOver or OnClose.
 */
using OrvEngine;
using R3;

namespace OrvGame;

/// <summary>Leads a battle from the first look at the armies to its result, or back.</summary>
public sealed partial class MainBattleUIMediator : UIBaseMediator<MainBattleUI, LoadBattleInfo>
{
    LoadBattleInfo battleInfo = null!;
    BattleKind mKind = null!;
    /// <summary>
    /// The battle whose extra page has already been dealt with; see ShowJumpPage.
    /// </summary>
    LoadBattleInfo? mJumpedFor;
    /// <summary>
    /// Zero until the fight starts, which makes ShowCount leave the bars full while the armies are
    /// still changing.
    /// </summary>
    int mFightStartBlueNum, mFightStartRedNum;

    bool IsMarchingOn => battleInfo.resultType == BattleResultType.Auto_OneByOne;

    /// <summary>
    /// The handlers read battleInfo and mKind when they run, not here, where neither has been set
    /// by OnOpened yet. That is why mKind.ShowHeroBonus is wrapped in a lambda.
    /// </summary>
    public override void OnRegister()
    {
        View.fightBtn.OnClickWithSound(() => FightBtnClick(marchOn: false));
        View.fightBtnInOneByOneMode.OnClickWithSound(() => FightBtnClick(marchOn: false));
        View.fightBtnOneByOne.OnClickWithSound(() => FightBtnClick(marchOn: true));
        View.pauseBtn.OnClickWithSound(PauseGame, "paused");
        View.backBtn.OnClickWithSound(() =>
        {
            if (!Battle.Instance.IsOver && HasEnoughHeroes()) BattleWays.OnBack();
        }, "deploy_back");
        foreach (var hero in View.HeroButtons) hero.SetBtnEvent();
        View.campBtn.OnClickWithSound(() =>
        {
            if (!View.SoldierLoadCompleted) return;
            TrackingManager.Instance.TrackingClick("barrack");
            Guide.End(GuideStep.LineUp);
            UIManager.Instance.ShowUI<CampUI>(battleInfo);
        });
        View.cardBtn.OnClickWithSound(DrawCard);
        View.waveRewardBtn.Pressed.Subscribe(_ => ShowWaveRewards()).AddTo(View);
        View.formationEditorBtn.OnClickWithSound(() => ShowFormationEditor(!battleInfo.ShowFormationEditor));
        View.formationEditorUI.Object.AddComponent<EscapeButton>().Pressed = () => ShowFormationEditor(false);
        View.nftHeroBuffBtn.OnClickWithSound(() => mKind.ShowHeroBonus?.Invoke());
        RegisterControls();
        Listen();
        ListenForGuide();
    }

    protected override void OnOpened()
    {
        // Has to come first, since the rest of the method and the calls it makes rely on the new
        // battle and its kind.
        battleInfo = Data;
        mKind = battleInfo.Kind;
        mFightStartBlueNum = mFightStartRedNum = 0;
        // Otherwise a hero id from the last battle could still lead to a button that now belongs
        // to someone else.
        mHeroButtons.Clear();
        View.playerBarImg.Value = View.enemyBarImg.Value = 1;
        View.InitUIWhenInReady(battleInfo);
        View.formationEditorBtn.Object.Active = FormationEditorUI.IsOffered(battleInfo.battleType);
        View.formationEditorUI.Object.Active = false;
        Reinforcements.Init();
        AutoReinforceSetting();
        // On the march FormationLoaded starts the fight without waiting for a tap, so the controls
        // for preparing are not brought back.
        if (IsMarchingOn) View.SetGroupAlphaZero();
        else
        {
            // What the battle before has paid can be spent here, long before it could fly in at home.
            CoinCounter.SettleAll();
            View.ResetGroupAlpha();
        }
        NativeManager.ShowPrivatePolicyPopup();
    }

    // A fight that runs or is over tells of itself.
    protected override void Refresh()
    {
        // While the screen opens, the figures are filled in even if Battle.Instance still reports
        // a running or finished fight.
        if (!IsOpening && (Battle.Instance.Running || Battle.Instance.IsOver)) return;
        ShowPower();
        View.enemyPowerText.Value = $"{Battle.Instance.CurrentLevelConfig.redPower}";
        UpdateCardBtn();
        UpdateCampSoldiersCount();
        UpdateAttributeBuffsShow();
    }

    public override void OnClose()
    {
        // Closes the gate that FormationLoaded opens: the card and camp buttons and a late answer
        // to a challenge do nothing from here on.
        View.SoldierLoadCompleted = false;
        View.ClearReinforceAnim();
        Reinforcements.StopDeliverReinforce();
    }

    /// <summary>
    /// Hides the controls under the pause page. BATTLE_PANEL_RESUME and BATTLE_PANEL_QUIT bring
    /// them back, so a new way out of that page has to send one of them.
    /// </summary>
    public void PauseGame()
    {
        if (Battle.Instance.IsOver) return;
        View.SetGroupAlphaZero();
        UIManager.Instance.ShowUI<BattlePauseUI>(battleInfo);
    }

    void Listen()
    {
        OnAlways(Commands.UPDATE_PLAYER_NUM, () =>
        {
            ShowCount(EntityType.Blue, mFightStartBlueNum, View.playerBarImg,
                View.playerNumText, View.playerReadyNumText);
            // Before the fight a changed army changes its power; during it the number stays as it
            // was.
            if (!Battle.Instance.Running) ShowPower();
        });
        // With a boss the bar stands for his health, which UPDATE_RED_HERO_HP_PERCENT sets.
        // Passing 0 keeps the head count from overwriting it, while the texts still show the
        // count.
        OnAlways(Commands.UPDATE_ENEMY_NUM, () => ShowCount(EntityType.Red, mKind.HasBoss ? 0 : mFightStartRedNum,
            View.enemyBarImg, View.enemyNumText, View.enemyReadyNumText));
        On(Commands.UPDATE_BATTLE_EARN_COIN_NUM, UpdateEarnCoinsText);
        On(ApplicationFacade.BATTLE_FORMATION_LOAD_COMPLETED, FormationLoaded);
        On<GameEvents.HeroHpChanged>(ApplicationFacade.UPDATE_BLUE_HERO_HP_PERCENT,
            change => GetHeroAbilityUIByHeroId(change.heroId)?.UpdateHeroHpPercent(change.hpPercent));
        On<float>(ApplicationFacade.UPDATE_RED_HERO_HP_PERCENT, body =>
        {
            if (mKind.HasBoss) View.enemyBarImg.Value = body;
        });
        On<int>(Commands.BLUE_HERO_DIE, body => GetHeroAbilityUIByHeroId(body)?.SetUIWhenHeroDead());
        On(Commands.BATTLE_RESULT, ShowOver);
        On(Commands.UPDATE_SOLDIER_NUM, UpdateCampSoldiersCount);
        // Luck, card times, purchases and coins all change what the card button shows, so each of
        // them redraws it whole.
        On(ApplicationFacade.UI_BATTLE_LUCKY_CHANGE, UpdateCardBtn);
        On(ApplicationFacade.UI_BATTLE_CARD_TIMES_CHANGE, UpdateCardBtn);
        On(ApplicationFacade.SHOP_PURCHASE_SUCCESS, UpdateCardBtn);
        On(ApplicationFacade.HOME_UPDATE_COIN_NUM, UpdateCardBtn);
        On(ApplicationFacade.BATTLE_PANEL_HIDE_BCCP_BTN, () =>
            View.cardBtnObject.Active = View.campObj.Active = false);
        On<int>(Commands.UPDATE_REINFORCE_NUM_TEXT, UpdateReinforceNumText);
        On<bool>(Commands.UPDATE_DELIVER_REINFORCE_STATE, UpdateReinforceAnimState);
        On(ApplicationFacade.BATTLE_CHANGE_HERO_LIST, UpdatePlayerAttributeBuff);
        // Hides the list but leaves battleInfo.ShowFormationEditor alone, so that the message
        // below can restore it. ShowFormationEditor(false) would forget that it was open.
        On(ApplicationFacade.FORMATION_EDITOR_UI_SORTING_LOWER, () => View.formationEditorUI.Object.Active = false);
        On(ApplicationFacade.FORMATION_EDITOR_UI_SORTING_HIGH, () =>
            View.formationEditorUI.Object.Active = battleInfo.ShowFormationEditor);
        On(ApplicationFacade.FORMATION_EDITOR_UI_UPDATE_SELECTED, () =>
            View.formationEditorUI.UpdateSelectedState(CampManager.Instance.CurFormationType));
        On(ApplicationFacade.BATTLE_UPDATE_WAVE_ROUND, DailyMoneyUpdateWave);
        On<int>(ApplicationFacade.BATTLE_WAVE_TIPS_SHOW, wave => UIManager.Instance.ShowUI<MainBattleWaveTipsUI>(wave));
        // More enemies mean a new whole for the red bar; with the old one, the share would be
        // reckoned against the wrong army.
        On(ApplicationFacade.BATTLE_UPDATE_ENEMY_TOTAL_COUNT, () =>
            mFightStartRedNum = Battle.Instance.GetMemberCount(EntityType.Red));
        On(ApplicationFacade.UPDATE_ABILITY_CD_SHOW, () =>
        {
            foreach (var hero in View.HeroButtons) hero.SetCdShow();
        });
        On(ApplicationFacade.BATTLE_PANEL_PAUSE, PauseGame);
        On(ApplicationFacade.BATTLE_PANEL_RESUME, () =>
        {
            // A finished fight has faded its controls out, and resuming must not bring them back.
            if (!Battle.Instance.IsOver) View.ResetGroupAlpha();
        });
        On(ApplicationFacade.BATTLE_PANEL_QUIT, () =>
        {
            View.ResetGroupAlpha();
            BattleWays.OnBack();
        });
    }

    void ShowPower() =>
        View.playerPowerText.Value = $"{CampManager.Instance.GetCurFormationShowingPower()}";

    /// <summary>
    /// Writes the living count into the texts and their share into the bar: 30 of 40 gives 0.75.
    /// The cast matters, as whole numbers would divide to 0. A whole of 0 leaves the bar untouched,
    /// which also avoids dividing by it.
    /// </summary>
    static void ShowCount(EntityType side, int whole, Slider bar, params Text[] texts)
    {
        var count = Battle.Instance.GetMemberCount(side);
        foreach (var text in texts) text.Value = $"{count}";
        if (whole > 0) bar.Value = (float)count / whole;
    }

    /// <summary>
    /// The turning point between loading and playing. Marching on leaves early and so skips the
    /// formation list, the extra page and the tutorial steps.
    /// </summary>
    void FormationLoaded()
    {
        ShowOwnHeroBars(false);
        View.SoldierLoadCompleted = true;
        UIManager.Instance.RaiseCurtain();
        // The first stages have no home to go back to.
        View.backBtn.Object.Active = PlayerProxy.Instance.CurrentLevel.Value > GameConstant.FIRST_GAME_BACK_HOME_LEVEL;
        if (IsMarchingOn)
        {
            battleInfo.LevelIndexInAutoOneByOne++;
            battleInfo.UpdateBattleInfo(); // The doubled fights may have run out on the way.
            FightStart();
            return;
        }
        // The list comes after the way back, since Escape goes to what came last.
        if (!View.formationEditorUI.Object.Active) ShowFormationEditor(battleInfo.ShowFormationEditor);
        ShowJumpPage();
        mKind.Ready?.Invoke(battleInfo);
        GuideLineUp();
    }

    // New players draw their cards with the button alone.
    void ShowJumpPage()
    {
        // Whoever comes back from that page stays.
        if (mJumpedFor == battleInfo || battleInfo.jumpShowPageName is not { } page) return;
        // Noted even if the page is then withheld from a newcomer, so the same battle does not try
        // again. Another battle does.
        mJumpedFor = battleInfo;
        if (page != typeof(OpenCardBattleUI).FullName || !Draws.IsNewcomer) UIManager.Instance.ShowUI(page, battleInfo);
    }

    // Before a fight only the enemy's heroes have to say how strong they are.
    static void ShowOwnHeroBars(bool visible)
    {
        foreach (var hero in Battle.Instance.BlueHeroes) hero.ShowHpAdjust(visible);
    }

    void ShowFormationEditor(bool visible)
    {
        // The choice is kept in battleInfo as well as on screen, so FormationLoaded can open the
        // list again for the same battle.
        battleInfo.ShowFormationEditor = View.formationEditorUI.Object.Active = visible;
        if (visible) View.formationEditorUI.Init(CampManager.Instance.CurFormationType);
    }

    void UpdatePlayerAttributeBuff() => View.playerAttributeBufferItem.UpdateAttributeValue(
        CampManager.Instance.GetPowerRateAdd(CampManager.Instance.CurFormationType, AttributeBuffsDataProxy.Target.Soldier));

    // The enemy has bonuses only where he is a player.
    void UpdateAttributeBuffsShow()
    {
        // The player's own bonuses are shown in any case; for the enemy an empty set stands in
        // where there is no player's formation, and each missing rate then reads as 0. The values
        // go in the order HP, ATK, DEF.
        UpdatePlayerAttributeBuff();
        var enemy = battleInfo is { redFormation: { } formation } && battleInfo.IsPvp()
            ? formation.GetBuffRate(AttributeBuffsDataProxy.Target.Soldier) : [];
        View.enemyAttributeBufferItem.UpdateAttributeValue((enemy.GetValueOrDefault(GameConstant.ATTRIBUTE_BUFF_HP_RATE),
            enemy.GetValueOrDefault(GameConstant.ATTRIBUTE_BUFF_ATK_RATE),
            enemy.GetValueOrDefault(GameConstant.ATTRIBUTE_BUFF_DEF_RATE)));
    }

    void UpdateCampSoldiersCount()
    {
        var waiting = CampManager.Instance.GetCompatibleSoldiersCount();
        // The badge is hidden when nobody is waiting, so its "0" is not seen.
        View.soldierCount.Active = waiting > 0;
        View.soldierCountText.Value = $"{waiting}";
    }

    void UpdateEarnCoinsText()
    {
        View.battleEarnCoinNumberText.Value = StringUtils.ToShort(BattleStatisticsSystem.Instance.GoldCount);
        View.battleEarnCoinRootImg.GetComponent<ClipPlayer>()?.Play("anim_battle_earn_num_hint");
    }

    /// <summary>
    /// Tidies up the display alone. ReinforcementManager stops sending soldiers by itself when it
    /// hears GameEvents.BattleOver.
    /// </summary>
    void ShowOver()
    {
        foreach (var hero in View.HeroButtons) hero.SetUIWhenBattleOver();
        View.ClearReinforceAnim();
        View.DoFadeOutAnimation();
    }
}
