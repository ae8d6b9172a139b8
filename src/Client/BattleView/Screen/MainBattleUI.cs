using OrvEngine;

namespace OrvGame;

/// <summary>What is seen around the armies: while the player prepares, and while they fight.</summary>
public sealed class MainBattleUI : UIBase
{
    const float SecondsBeforeFade = 1, SecondsToFade = 0.5f;

    public Button fightBtn, backBtn, pauseBtn;
    public Text fightButtonText, levelText, battleEarnCoinNumberText;
    public SceneObject levelTextBG, waitLoading, battleEarnCoinRootImg, bottomWhenFightingTrans;
    public Image blueAvatarIcon, redAvatarIcon;

    /// <summary>How strong both sides are, as long as they wait.</summary>
    public SceneObject powerObj;
    public Text playerPowerText, enemyPowerText, playerReadyNumText, enemyReadyNumText;

    /// <summary>How many still stand.</summary>
    public SceneObject barObj;
    public Slider playerBarImg, enemyBarImg;
    public Text playerNumText, enemyNumText;

    public MainBattleHeroAbilityUI leftAbilityUI, middleAbilityUI, RightAbilityUI;

    bool mSoldierLoadCompleted;

    public CanvasGroup group { get; private set; } = null!;

    /// <summary>Everybody is on the field; only now can the fight begin.</summary>
    public bool SoldierLoadCompleted
    {
        get => mSoldierLoadCompleted;
        set
        {
            mSoldierLoadCompleted = value;
            waitLoading.Active = !value;
            fightButtonText.Object.Active = fightBtn.Face!.TakesTouch = value;
        }
    }

    public IEnumerable<MainBattleHeroAbilityUI> HeroButtons => [leftAbilityUI, middleAbilityUI, RightAbilityUI];

    public void InitUIWhenInReady(LoadBattleInfo vo)
    {
        var kind = BattleKind.Of(vo.battleType);
        ShowPhase(fighting: false);
        foreach (var hero in HeroButtons)
        {
            hero.SetHeroGray(false);
            hero.Object.Active = false;
        }
        fightButtonText.Value = levelText.Value = kind.Caption();
        ViewHelper.ChangeSpriteTexture(blueAvatarIcon, kind.SideIcons.Blue);
        ViewHelper.ChangeSpriteTexture(redAvatarIcon, kind.SideIcons.Red);
        pauseBtn.Object.Active = backBtn.Object.Active = battleEarnCoinRootImg.Active = false;
        SoldierLoadCompleted = false;
    }

    public void InitUIWhenInBattle(LoadBattleInfo vo)
    {
        var kind = BattleKind.Of(vo.battleType);
        SoldierLoadCompleted = false;
        waitLoading.Active = backBtn.Object.Active = false;
        ResetGroupAlpha();
        ShowPhase(fighting: true);
        battleEarnCoinRootImg.Active = kind.CountsCoins;
        pauseBtn.Object.Active = kind.CanPause();
        UIManager.Instance.HideCoinUI();
        foreach (var hero in HeroButtons) hero.InitWhenBattleStart();
    }

    public void ResetGroupAlpha() => SetGroupAlpha(1);

    public void SetGroupAlphaZero() => SetGroupAlpha(0);

    public void DoFadeOutAnimation() => group.TweenFade(0, SecondsToFade).Delay = SecondsBeforeFade;

    protected override void OnCreated()
    {
        (currentUIType.type, currentUIType.lucenyType) = (UIFormType.Window, UIFormLucenyType.Pentrate);
        group = Object.GetOrAddComponent<CanvasGroup>();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        ResetGroupAlpha();
    }

    protected override void OnPause(bool paused)
    {
        if (paused && Battle.Instance is { Running: true, IsOver: false })
            ApplicationFacade.Instance.SendNotification(ApplicationFacade.BATTLE_PANEL_PAUSE);
    }

    void ShowPhase(bool fighting)
    {
        fightBtn.Object.Active = powerObj.Active = !fighting;
        barObj.Active = bottomWhenFightingTrans.Active = fighting;
    }

    void SetGroupAlpha(float alpha)
    {
        Tweens.Kill(group);
        group.Alpha = alpha;
    }
}
