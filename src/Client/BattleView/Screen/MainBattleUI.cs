using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>What is seen around the armies: while the player prepares, and while they fight.</summary>
public sealed class MainBattleUI : UIBase
{
    const float SecondsBeforeFade = 1, SecondsToFade = 0.5f, FILL_ANIM_TIME = 3;

    public Button fightBtn, backBtn, pauseBtn;

    /// <summary>Takes the place of the fight where an army is only arranged.</summary>
    public Button btnArenaEditorSave;

    /// <summary>For whoever may march on: one stage, or one after the other.</summary>
    public Button fightBtnInOneByOneMode, fightBtnOneByOne;
    public Text txtFightBtnInOneByOneMode;

    /// <summary>Stages follow by themselves: how many are left, and the switch that ends it after this one.</summary>
    public SceneObject vipBattleFlag, vipRotateTran;
    public Toggle vipAutoBattleSwitchBtn;
    public Text vipBattleRemaining;

    public Text fightButtonText, battleEarnCoinNumberText;
    public SceneObject waitLoading, battleEarnCoinRootImg, bottomWhenFightingTrans;
    public BattleSides sides;

    /// <summary>How long two players may still fight.</summary>
    public SceneObject timerObj;
    public Text nftTimer;

    /// <summary>Tells what heroes from a wallet add.</summary>
    public Button nftHeroBuffBtn;

    /// <summary>What the guild has to say, during the fights of the road.</summary>
    public SceneObject guildMsgContainer;

    /// <summary>How strong both sides are, as long as they wait.</summary>
    public SceneObject powerObj, enemyPowerObj;
    public Text playerPowerText, enemyPowerText, playerReadyNumText, enemyReadyNumText;

    /// <summary>How many still stand.</summary>
    public SceneObject barObj;
    public Slider playerBarImg, enemyBarImg;
    public Text playerNumText, enemyNumText;

    public MainBattleHeroAbilityUI leftAbilityUI, middleAbilityUI, RightAbilityUI;

    /// <summary>The way to the line-up, with the number of cards that wait there.</summary>
    public SceneObject campObj, soldierCount;
    public Button campBtn;
    public Text soldierCountText;

    /// <summary>Line-ups that the player keeps.</summary>
    public Button formationEditorBtn;
    public FormationEditorUI formationEditorUI;

    /// <summary>Tells what the waves pay.</summary>
    public Button waveRewardBtn;

    public BattleAttributeBufferItem playerAttributeBufferItem, enemyAttributeBufferItem;

    /// <summary>Draws a card: at a newcomer's price, from a choice, or the lucky ones when fortune is full.</summary>
    public SceneObject cardBtnObject, cardBtnPriceObject, purseObj, progressObj, luckyAniObj;
    public Button cardBtn;
    public Text priceText, purseText, luckyNumText;
    public Slider progressImage;

    /// <summary>Soldiers who can be sent into the fight. The bar tells when the next one comes.</summary>
    public SceneObject reinforceNode, reinforceBlueBg, reinforceStars;
    public Button reinforceBtn;
    public Slider reinforceProgressImg;
    public Text reinforceCountText;
    public RawImage soldierImage;

    /// <summary>Skills and reinforcements start by themselves.</summary>
    public Toggle autoReinforceBtn;
    public Text autoText;
    public SceneObject autoRotateTran, autoBubble;

    /// <summary>The speed that runs: normal, or as fast as the privilege makes it.</summary>
    public Button btnSpeedUpX1, btnSpeedUpX2;
    public Text normalSpeedText, speedText;

    BattleKind mKind = null!;
    bool mSoldierLoadCompleted, mFighting;
    bool mIsLeft; // the window, while no fight ran
    long? mSecondsShown;

    public CanvasGroup group { get; private set; } = null!;

    /// <summary>Everybody is on the field; only now can the fight begin.</summary>
    public bool SoldierLoadCompleted
    {
        get => mSoldierLoadCompleted;
        set
        {
            mSoldierLoadCompleted = value;
            waitLoading.Active = !value;
            RefreshBtnFightState();
        }
    }

    /// <summary>What the light runs over when a wave is won: the button and the gift on it.</summary>
    public IEnumerable<Image> waveRewardShiny => waveRewardBtn.Object.GetAllInChildren<Image>();

    public IEnumerable<MainBattleHeroAbilityUI> HeroButtons => [leftAbilityUI, middleAbilityUI, RightAbilityUI];

    public void InitUIWhenInReady(LoadBattleInfo vo)
    {
        mKind = vo.Kind;
        ShowPhase(fighting: false);
        foreach (var hero in HeroButtons)
        {
            hero.SetHeroGray(false);
            hero.Object.Active = false;
        }
        sides.Show(vo);
        fightButtonText.Value = txtFightBtnInOneByOneMode.Value =
            vo.OtherUserInfo is { } opponent ? StringHelper.GetPlayerName(opponent) : mKind.Caption(vo);
        enemyPowerObj.Active = !mKind.IsOnlyArranged;
        timerObj.Active = guildMsgContainer.Active = false;
        nftHeroBuffBtn.Object.Active = mKind.ShowHeroBonus != null && TableManager.GetConfig().Arena3v3NftOpen > 0;
        enemyNumText.Object.Active = !mKind.HasBoss;
        pauseBtn.Object.Active = backBtn.Object.Active = battleEarnCoinRootImg.Active = false;
        btnSpeedUpX1.Object.Active = btnSpeedUpX2.Object.Active = false;
        waveRewardBtn.Object.Active = vo.round > 1;
        campObj.Active = PlayerProxy.Instance.CurrentLevel.Value > 1;
        cardBtnObject.Active = campObj.Active && !mKind.IsOnlyArranged;
        SoldierLoadCompleted = false;
    }

    public void InitUIWhenInBattle(LoadBattleInfo vo)
    {
        SoldierLoadCompleted = false;
        waitLoading.Active = backBtn.Object.Active = false;
        ResetGroupAlpha();
        ShowPhase(fighting: true);
        battleEarnCoinRootImg.Active = mKind.CountsCoins;
        timerObj.Active = vo.resultType == BattleResultType.Timer;
        guildMsgContainer.Active = vo.battleType == BattleType.PVE;
        vipBattleFlag.Active = vo.resultType == BattleResultType.Auto_OneByOne;
        vipBattleRemaining.Value = $"{vo.MaxLevelCountInAutoOneByOne - vo.LevelIndexInAutoOneByOne}";
        vipAutoBattleSwitchBtn.SetWithoutNotice(!vo.InterruptAutoWhenFinishLevel);
        if (vo.InterruptAutoWhenFinishLevel) StopAutoBattleAnimation();
        else PlayAutoBattleAnimation();
        pauseBtn.Object.Active = mKind.CanPause();
        cardBtnObject.Active = campObj.Active = formationEditorBtn.Object.Active = formationEditorUI.Object.Active = false;
        reinforceNode.Active = mKind.HasReinforcements && UnlockSystemHelper.IsReinforceUnlock();
        autoReinforceBtn.Object.Active = UnlockSystemHelper.IsAutoBattleUnlock() && !vo.IsPvp();
        UIManager.Instance.HideCoinUI();
        foreach (var hero in HeroButtons) hero.InitWhenBattleStart();
    }

    /// <summary>The speed at which the fight goes on; neither button where it cannot be changed.</summary>
    public void ShowSpeed(bool canChange, bool isRaised)
    {
        btnSpeedUpX1.Object.Active = canChange && !isRaised;
        btnSpeedUpX2.Object.Active = canChange && isRaised;
    }

    /// <summary>The arrows at the switch of a march turn for as long as it goes on.</summary>
    public void PlayAutoBattleAnimation()
    {
        vipRotateTran.SetGrey(false);
        vipRotateTran.GetComponent<ClipPlayer>()!.Play("auto");
    }

    public void StopAutoBattleAnimation()
    {
        vipRotateTran.SetGrey(true);
        vipRotateTran.GetComponent<ClipPlayer>()!.Stop();
        vipRotateTran.Transform.LocalRotation = Quaternion.Identity;
    }

    /// <summary>The bar runs empty, then somebody comes.</summary>
    public void ReinforceFillAnim(Action callback)
    {
        ClearReinforceAnim();
        reinforceProgressImg.TweenValue(0, FILL_ANIM_TIME, Ease.Linear).Completed = () =>
        {
            reinforceProgressImg.Value = 1;
            if (!Battle.Instance.IsOver) callback();
        };
    }

    public void ClearReinforceAnim()
    {
        Tweens.Kill(reinforceProgressImg);
        reinforceProgressImg.Value = 1;
    }

    public void ResetGroupAlpha() => SetGroupAlpha(1);

    public void SetGroupAlphaZero() => SetGroupAlpha(0);

    public void DoFadeOutAnimation() => group.TweenFade(0, SecondsToFade).Delay = SecondsBeforeFade;

    protected override void OnCreated()
    {
        (currentUIType.type, currentUIType.lucenyType) = (UIFormType.Window, UIFormLucenyType.Pentrate);
        fightButtonText.Markup = false;
        group = Object.GetOrAddComponent<CanvasGroup>();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        mIsLeft = false;
        ResetGroupAlpha();
    }

    protected override void OnUpdate()
    {
        if (timerObj.Active && Battle.Instance is { Running: true, IsOver: false } battle) UpdateNTFTimer(battle);
        PauseIfLeft();
    }

    protected override void OnPause(bool paused)
    {
        mIsLeft = paused;
        if (!paused) return;
        BattleResultCommand.Tell();
        PauseIfLeft();
    }

    // A march goes on to its next stage by itself, and waves follow each other: that fight is paused when it runs.
    void PauseIfLeft()
    {
        if (!mIsLeft || Battle.Instance is not { IsCanPauseWhenResumeBackground: true, IsOver: false }) return;
        mIsLeft = false;
        Notify(ApplicationFacade.BATTLE_PANEL_PAUSE);
    }

    void UpdateNTFTimer(Battle battle)
    {
        var left = (long)MathF.Max(0, battle.LoadBattleInfos.duration - battle.GetBattlingDuration());
        if (left != mSecondsShown) (mSecondsShown, nftTimer.Value) = (left, TimeUtils.SecTommssFormat(left));
    }

    // Nobody fights before everybody is there.
    void RefreshBtnFightState()
    {
        var canMarchOn = mKind.CanMarchOn && VipProxy.Instance.GetMaxKeepOnBattleCount() > 0;
        btnArenaEditorSave.Object.Active = mKind.IsOnlyArranged;
        fightBtn.Object.Active = !mFighting && !canMarchOn && !mKind.IsOnlyArranged;
        fightBtnInOneByOneMode.Object.Active = fightBtnOneByOne.Object.Active = !mFighting && canMarchOn;
        foreach (var button in new[] { fightBtn, fightBtnInOneByOneMode, fightBtnOneByOne })
            button.Face!.TakesTouch = mSoldierLoadCompleted;
        fightButtonText.Object.Active = mSoldierLoadCompleted;
    }

    void ShowPhase(bool fighting)
    {
        mFighting = fighting;
        powerObj.Active = !fighting;
        RefreshBtnFightState();
        barObj.Active = bottomWhenFightingTrans.Active = fighting;
    }

    void SetGroupAlpha(float alpha)
    {
        Tweens.Kill(group);
        group.Alpha = alpha;
    }
}
