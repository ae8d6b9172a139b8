using OrvEngine;
using OrvSDK;

namespace OrvGame;

/// <summary>Leads a battle from the first look at the armies to its result, or back.</summary>
public sealed partial class MainBattleUIMediator : UIBaseMediator<MainBattleUI>
{
    public const string NAME = "MainBattleUIMediator";

    // Also heard while the screen is hidden.
    readonly Dictionary<string, Action> mCounts;

    readonly Dictionary<string, Action<object?>> mReactions;

    LoadBattleInfo battleInfo = null!;
    BattleKind mKind = null!;
    LoadBattleInfo? mJumpedFor;
    int mFightStartBlueNum, mFightStartRedNum;

    public MainBattleUIMediator(UIBase form) : base(NAME, form)
    {
        mCounts = new()
        {
            [Commands.UPDATE_PLAYER_NUM] = () =>
            {
                ShowCount(EntityType.Blue, mFightStartBlueNum, View.playerBarImg,
                    View.playerNumText, View.playerReadyNumText);
                if (!Battle.Instance.Running) ShowPower();
            },
            [Commands.UPDATE_ENEMY_NUM] = () => ShowCount(EntityType.Red, mKind.HasBoss ? 0 : mFightStartRedNum,
                View.enemyBarImg, View.enemyNumText, View.enemyReadyNumText),
        };
        mReactions = new()
        {
            [Commands.UPDATE_BATTLE_EARN_COIN_NUM] = _ => UpdateEarnCoinsText(),
            [ApplicationFacade.BATTLE_FORMATION_LOAD_COMPLETED] = _ => FormationLoaded(),
            [ApplicationFacade.UPDATE_BLUE_HERO_HP_PERCENT] = body =>
            {
                if (body is GameEvents.HeroHpChanged change)
                    GetHeroAbilityUIByHeroId(change.heroId)?.UpdateHeroHpPercent(change.hpPercent);
            },
            [ApplicationFacade.UPDATE_RED_HERO_HP_PERCENT] = body =>
            {
                if (mKind.HasBoss) View.enemyBarImg.Value = (float)body!;
            },
            [Commands.BLUE_HERO_DIE] = body => GetHeroAbilityUIByHeroId((int)body!)?.SetUIWhenHeroDead(),
            [Commands.BATTLE_RESULT] = _ => ShowOver(),
            [Commands.UPDATE_SOLDIER_NUM] = _ => UpdateCampSoldiersCount(),
            [ApplicationFacade.UI_BATTLE_LUCKY_CHANGE] = _ => UpdateCardBtn(),
            [ApplicationFacade.UI_BATTLE_CARD_TIMES_CHANGE] = _ => UpdateCardBtn(),
            [ApplicationFacade.SHOP_PURCHASE_SUCCESS] = _ => UpdateCardBtn(),
            [ApplicationFacade.BATTLE_PANEL_HIDE_BCCP_BTN] = _ =>
                View.cardBtnObject.Active = View.campObj.Active = false,
            [Commands.UPDATE_REINFORCE_NUM_TEXT] = body => UpdateReinforceNumText((int)body!),
            [Commands.UPDATE_DELIVER_REINFORCE_STATE] = body => UpdateReinforceAnimState(body is true),
            [ApplicationFacade.BATTLE_CHANGE_HERO_LIST] = _ => UpdateAttributeBuffsShow(),
            [ApplicationFacade.FORMATION_EDITOR_UI_SORTING_LOWER] = _ => View.formationEditorUI.Object.Active = false,
            [ApplicationFacade.FORMATION_EDITOR_UI_SORTING_HIGH] = _ =>
                View.formationEditorUI.Object.Active = battleInfo.ShowFormationEditor,
            [ApplicationFacade.FORMATION_EDITOR_UI_UPDATE_SELECTED] = _ =>
                View.formationEditorUI.UpdateSelectedState(CampManager.Instance.CurFormationType),
            [ApplicationFacade.BATTLE_UPDATE_WAVE_ROUND] = _ => DailyMoneyUpdateWave(),
            [ApplicationFacade.BATTLE_WAVE_TIPS_SHOW] = wave =>
                UIManager.Instance.ShowUI<MainBattleWaveTipsUI>(wave),
            [ApplicationFacade.BATTLE_UPDATE_ENEMY_TOTAL_COUNT] = _ =>
                mFightStartRedNum = Battle.Instance.GetMemberCount(EntityType.Red),
            [ApplicationFacade.UPDATE_ABILITY_CD_SHOW] = _ =>
            {
                foreach (var hero in View.HeroButtons) hero.SetCdShow();
            },
            [ApplicationFacade.BATTLE_PANEL_PAUSE] = _ => PauseGame(),
            [ApplicationFacade.BATTLE_PANEL_RESUME] = _ => View.ResetGroupAlpha(),
            [ApplicationFacade.BATTLE_PANEL_QUIT] = _ =>
            {
                View.ResetGroupAlpha();
                OnBack(sendCombineRequest: true);
            },
        };
    }

    bool IsMarchingOn => battleInfo.resultType == BattleResultType.Auto_OneByOne;

    public override IEnumerable<string> ListNotificationInterests() => [.. mCounts.Keys, .. mReactions.Keys];

    public override void HandleNotification(Notification notification)
    {
        base.HandleNotification(notification);
        if (mCounts.TryGetValue(notification.Name, out var count)) count();
    }

    public override void HandleNotificationWhenShowing(Notification notification)
    {
        if (mReactions.TryGetValue(notification.Name, out var react)) react(notification.Body);
    }

    public override void OnRegister()
    {
        View.fightBtn.OnClickWithSound(() => FightBtnClick(marchOn: false));
        View.fightBtnInOneByOneMode.OnClickWithSound(() => FightBtnClick(marchOn: false));
        View.fightBtnOneByOne.OnClickWithSound(() => FightBtnClick(marchOn: true));
        View.pauseBtn.OnClickWithSound(PauseGame);
        View.backBtn.OnClickWithSound(() =>
        {
            if (!Battle.Instance.IsOver) OnBack(sendCombineRequest: true);
        });
        foreach (var hero in View.HeroButtons) hero.SetBtnEvent();
        View.campBtn.OnClickWithSound(() =>
        {
            if (View.SoldierLoadCompleted) UIManager.Instance.ShowUI<CampUI>(battleInfo);
        });
        View.cardBtn.OnClickWithSound(DrawCard);
        View.waveRewardBtn.OnClickWithSound(ShowWaveRewards);
        View.formationEditorBtn.OnClickWithSound(() => ShowFormationEditor(!battleInfo.ShowFormationEditor));
        RegisterControls();
    }

    public override void OnOpened(object? data)
    {
        base.OnOpened(data);
        battleInfo = (LoadBattleInfo)data!;
        mKind = BattleKind.Of(battleInfo.battleType);
        mFightStartBlueNum = mFightStartRedNum = 0;
        mHeroButtons.Clear();
        View.playerBarImg.Value = View.enemyBarImg.Value = 1;
        View.InitUIWhenInReady(battleInfo);
        ShowPower();
        View.enemyPowerText.Value = FormationPower.Text(Battle.Instance.CurrentLevelConfig.redPower);
        UpdateCardBtn();
        UpdateCampSoldiersCount();
        UpdateAttributeBuffsShow();
        View.formationEditorBtn.Object.Active = FormationEditorUI.IsOffered(battleInfo.battleType);
        ShowFormationEditor(battleInfo.ShowFormationEditor && View.formationEditorBtn.Object.Active);
        ReinforcementManager.Instance.Init();
        AutoReinforceSetting();
        if (IsMarchingOn) View.SetGroupAlphaZero();
        else View.ResetGroupAlpha();
    }

    /// <summary>Leaves the battle for the page that it belongs to.</summary>
    public void OnBack(bool sendCombineRequest)
    {
        View.SoldierLoadCompleted = false;
        if (sendCombineRequest) CampManager.Instance.SendCombineRequest();
        View.ClearReinforceAnim();
        ReinforcementManager.Instance.StopDeliverReinforce();
        ApplicationFacade.Instance.SendNotification(ApplicationFacade.MUTE_BGMUSIC, true);
        BattleWays.Leave();
    }

    public void PauseGame()
    {
        if (Battle.Instance.IsOver) return;
        View.SetGroupAlphaZero();
        UIManager.Instance.ShowUI<BattlePauseUI>(battleInfo);
    }

    void ShowPower() =>
        View.playerPowerText.Value = FormationPower.Text(CampManager.Instance.GetCurFormationShowingPower());

    static void ShowCount(EntityType side, int whole, Slider bar, params Text[] texts)
    {
        var count = Battle.Instance.GetMemberCount(side);
        foreach (var text in texts) text.Value = $"{count}";
        if (whole > 0) bar.Value = (float)count / whole;
    }

    // Home is not open before.
    void FormationLoaded()
    {
        ShowHeroBars(false);
        View.SoldierLoadCompleted = true;
        UIManager.Instance.RaiseCurtain();
        View.backBtn.Object.Active = PlayerProxy.Instance.CurrentLevel.Value > GameConstant.FIRST_GAME_BACK_HOME_LEVEL;
        if (IsMarchingOn)
        {
            battleInfo.LevelIndexInAutoOneByOne++;
            FightStart();
            mKind.Started();
        }
        else ShowJumpPage();
    }

    // New players draw their cards with the button alone.
    void ShowJumpPage()
    {
        // Whoever comes back from that page stays.
        if (mJumpedFor == battleInfo || battleInfo.jumpShowPageName is not { } page) return;
        mJumpedFor = battleInfo;
        if (page != typeof(OpenCardBattleUI).FullName || !Draws.IsNewcomer) UIManager.Instance.ShowUI(page, battleInfo);
    }

    // Heroes waiting at the edge of the field would wear them half outside the window.
    static void ShowHeroBars(bool visible)
    {
        foreach (var hero in Battle.Instance.BlueHeroes.Concat(Battle.Instance.RedHeroes)) hero.View?.ShowHpAdjuster(visible);
    }

    void ShowFormationEditor(bool visible)
    {
        battleInfo.ShowFormationEditor = View.formationEditorUI.Object.Active = visible;
        if (visible) View.formationEditorUI.Init(CampManager.Instance.CurFormationType);
    }

    // The enemy has bonuses only where he is a player.
    void UpdateAttributeBuffsShow()
    {
        View.playerAttributeBufferItem.UpdateAttributeValue(
            CampManager.Instance.GetPowerRateAdd(CampManager.Instance.CurFormationType, AttributeBuffsDataProxy.Target.Soldier));
        var enemy = battleInfo is { redFormation: { } formation } && battleInfo.IsPvp()
            ? formation.GetBuffRate(AttributeBuffsDataProxy.Target.Soldier) : [];
        View.enemyAttributeBufferItem.UpdateAttributeValue((enemy.GetValueOrDefault(GameConstant.ATTRIBUTE_BUFF_HP_RATE),
            enemy.GetValueOrDefault(GameConstant.ATTRIBUTE_BUFF_ATK_RATE),
            enemy.GetValueOrDefault(GameConstant.ATTRIBUTE_BUFF_DEF_RATE)));
    }

    void UpdateCampSoldiersCount()
    {
        var waiting = CampManager.Instance.NewSoldierCardLibrary.Values.Sum(same => same.Count);
        View.soldierCount.Active = waiting > 0;
        View.soldierCountText.Value = $"{waiting}";
    }

    void UpdateEarnCoinsText()
    {
        View.battleEarnCoinNumberText.Value = StringUtils.ToShort(BattleStatisticsSystem.Instance.GoldCount);
        View.battleEarnCoinRootImg.GetComponent<ClipPlayer>()?.Play("anim_battle_earn_num_hint");
    }

    void ShowOver()
    {
        foreach (var hero in View.HeroButtons) hero.SetUIWhenBattleOver();
        View.ClearReinforceAnim();
        View.DoFadeOutAnimation();
    }
}
