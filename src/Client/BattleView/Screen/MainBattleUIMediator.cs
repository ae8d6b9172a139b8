using OrvEngine;
using OrvSDK;

namespace OrvGame;

/// <summary>Leads a battle from the first look at the armies to its result, or back.</summary>
public sealed partial class MainBattleUIMediator : UIBaseMediator
{
    public const string NAME = "MainBattleUIMediator";

    // Also heard while the screen is hidden.
    readonly Dictionary<string, Action> mCounts;

    readonly Dictionary<string, Action<object?>> mReactions;

    LoadBattleInfo battleInfo = null!;
    int mFightStartBlueNum, mFightStartRedNum;

    public MainBattleUIMediator(UIBase form) : base(NAME, form)
    {
        mCounts = new()
        {
            [Commands.UPDATE_PLAYER_NUM] = () => ShowCount(EntityType.Blue, mFightStartBlueNum, MainBattle.playerBarImg,
                MainBattle.playerNumText, MainBattle.playerReadyNumText),
            [Commands.UPDATE_ENEMY_NUM] = () => ShowCount(EntityType.Red, mFightStartRedNum, MainBattle.enemyBarImg,
                MainBattle.enemyNumText, MainBattle.enemyReadyNumText),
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
            [Commands.BLUE_HERO_DIE] = body => GetHeroAbilityUIByHeroId((int)body!)?.SetUIWhenHeroDead(),
            [Commands.BATTLE_RESULT] = _ => ShowOver(),
            [ApplicationFacade.BATTLE_PANEL_PAUSE] = _ => PauseGame(),
            [ApplicationFacade.BATTLE_PANEL_RESUME] = _ => MainBattle.ResetGroupAlpha(),
            [ApplicationFacade.BATTLE_PANEL_QUIT] = _ =>
            {
                MainBattle.ResetGroupAlpha();
                OnBack(sendCombineRequest: true);
            },
        };
    }

    MainBattleUI MainBattle => (MainBattleUI)Form;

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
        MainBattle.fightBtn.OnClickWithSound(FightBtnClick);
        MainBattle.pauseBtn.OnClickWithSound(PauseGame);
        MainBattle.backBtn.OnClickWithSound(() =>
        {
            if (!Battle.Instance.IsOver) OnBack(sendCombineRequest: true);
        });
        foreach (var hero in MainBattle.HeroButtons) hero.SetBtnEvent();
    }

    public override void OnOpened(object? data)
    {
        base.OnOpened(data);
        battleInfo = (LoadBattleInfo)data!;
        mFightStartBlueNum = mFightStartRedNum = 0;
        mHeroButtons.Clear();
        MainBattle.playerBarImg.Value = MainBattle.enemyBarImg.Value = 1;
        MainBattle.InitUIWhenInReady(battleInfo);
        MainBattle.playerPowerText.Value = PowerText(CampManager.Instance.GetCurFormationShowingPower());
        MainBattle.enemyPowerText.Value = PowerText(Battle.Instance.CurrentLevelConfig.redPower);
        MainBattle.ResetGroupAlpha();
    }

    /// <summary>Leaves the battle for the page that it belongs to.</summary>
    public void OnBack(bool sendCombineRequest)
    {
        MainBattle.SoldierLoadCompleted = false;
        if (sendCombineRequest) CampManager.Instance.SendCombineRequest();
        ApplicationFacade.Instance.SendNotification(ApplicationFacade.MUTE_BGMUSIC, true);
        BattleWays.Leave();
    }

    public void PauseGame()
    {
        if (Battle.Instance.IsOver) return;
        MainBattle.SetGroupAlphaZero();
        UIManager.Instance.ShowUI(typeof(BattlePauseUI).FullName!, battleInfo);
    }

    static string PowerText(long power) => StringUtils.ToShort(power, wholeBelow: 100_000);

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
        MainBattle.SoldierLoadCompleted = true;
        MainBattle.backBtn.Object.Active = PlayerProxy.Instance.CurrentLevel.Value > GameConstant.FIRST_GAME_BACK_HOME_LEVEL;
    }

    // Heroes waiting at the edge of the field would wear them half outside the window.
    static void ShowHeroBars(bool visible)
    {
        foreach (var hero in Battle.Instance.BlueHeroes.Concat(Battle.Instance.RedHeroes)) hero.View?.ShowHpAdjuster(visible);
    }

    void UpdateEarnCoinsText()
    {
        MainBattle.battleEarnCoinNumberText.Value = StringUtils.ToShort(BattleStatisticsSystem.Instance.GoldCount);
        MainBattle.battleEarnCoinRootImg.GetComponent<ClipPlayer>()?.Play("anim_battle_earn_num_hint");
    }

    void ShowOver()
    {
        foreach (var hero in MainBattle.HeroButtons) hero.SetUIWhenBattleOver();
        MainBattle.DoFadeOutAnimation();
    }
}
