using System.Collections;
using Logic;
using OrvEngine;
using R3;

namespace OrvGame;

/// <summary>The pages that the bar at the lower edge leads to.</summary>
public enum MainChromeTap { None, Shop, Card, Home, Venture, Challenge }

/// <summary>Carries the main phase of the game: its canvas, its pages, the way back from battles, the beat of a second.</summary>
public sealed class MainContainer : ComponentSingleton<MainContainer>
{
    const float SecondsBeforeMusic = .1f;

    ScreenLoading? screenLoading;
    float mInterval = 1;

    /// <summary>Taps since the last return from a battle.</summary>
    public static int ClickButtonTimes { get; set; }

    /// <summary>The place of the stage that the player has reached; beyond the last stage, that of the last.</summary>
    public int currentTheme { get; private set; }

    /// <summary>The bar at the lower edge; none until it has been shown.</summary>
    public MainChromeUI? mainChrome { get; private set; }

    /// <summary>The first stage that is not won, or the last of all.</summary>
    static int CurrentLevelId =>
        GameConstant.LEVEL_MAIN_ID_START + Math.Min(PlayerProxy.Instance.CurrentLevel.Value, TableManager.GetConfig().MaxLevel);

    static Dictionary<MainChromeTap, string> MainChromeTapDic => Doors.Instance.Pages;

    /// <summary>The page that is shown, or was when the bar was hidden.</summary>
    public MainChromeTap CurrentTap { get; private set; }

    /// <summary>Makes the container from its template, to outlast every scene.</summary>
    public static void Spawn() => Scenes.Keep(PoolSystem.Instance.Spawn(Res.MAINCONTAINER)!);

    /// <summary>Leaves loading behind: the main screens, or the battle that a new player still has before them.</summary>
    public void LoadMain()
    {
        var facade = ApplicationFacade.Instance;
        facade.State = GlobalState.Other;
        facade.RemoveMediator(nameof(LoadingMediator));
        facade.RegisterMediator(new MainContainerMediator(this));
        facade.RegisterMediator(new ConfirmationMediator());
        if (GameVersion.openConsole) DebugConsole.Create(UIManager.Instance.canvasTrans!); // not before its texts are read
        FeatureHooks.EnterMainScreens();
        PlayerProxy.Instance.CurrentLevel.Subscribe(_ => UpdateTheme()).AddTo(this);
        LoadNextBattleScene();
    }

    /// <summary>Follows the player to the next stage. A home page that is open changes its picture.</summary>
    public void UpdateTheme()
    {
        var before = currentTheme;
        currentTheme = Themes.AtHand(
            TableManager.GetStageLevelByID(CurrentLevelId)?.Themes ?? TableManager.GetConfig().InitialThemesResource);
        if (currentTheme != before) Notify(ApplicationFacade.HOME_UPDATE_RENDER_TEXTURE);
    }

    /// <summary>Loads the place of the next stage out of sight, and then shows where the player goes on.</summary>
    public void LoadNextBattleScene()
    {
        var scene = TableManager.GetThemesResourceByID(currentTheme)!.LevelScene;
        BattleSceneManager.Instance.LoadSceneAsync(scene, _ => LoadSceneCompleted(), showNow: false);
    }

    /// <summary>Shows the bar and a page; for none, or one that cannot open, the page that was there before.</summary>
    public void ShowMainContainer(MainChromeTap tap)
    {
        mainChrome = UIManager.Instance.ShowUI<MainChromeUI>()?.GetComponent<MainChromeUI>();
        SwitchMainchromePage(CanShow(tap) ? tap : CanShow(CurrentTap) ? CurrentTap : MainChromeTap.Home);
    }

    public void HideMainContainer()
    {
        UIManager.Instance.CloseUI<MainChromeUI>();
        CloseCurrentMainchromePage();
    }

    /// <summary>Opens a page in the place of the one that is shown, and lights its tab.</summary>
    public void SwitchMainchromePage(MainChromeTap tap)
    {
        if (!CanShow(tap)) return;
        CloseCurrentMainchromePage();
        CurrentTap = tap;
        UIManager.Instance.ShowUI(MainChromeTapDic[tap]);
        Notify(ApplicationFacade.MAIN_CHROME_UI_CHANGE_TOGGLE, MainChromeUI.IndexOf(tap));
    }

    public void CloseCurrentMainchromePage()
    {
        if (MainChromeTapDic.TryGetValue(CurrentTap, out var page)) UIManager.Instance.CloseUI(page);
    }

    public bool CheckIsSameCurrentTap(MainChromeTap tap) => tap == CurrentTap;

    public static Level? LoadCurrentLevel() => Level.LoadLevel(CurrentLevelId, BattleType.PVE);

    /// <summary>Goes to the battle for the next stage; on request a form opens over it.</summary>
    public static void FightCurrentLevel(string? page = null) =>
        Notify(Commands.LOAD_BATTLE, new LoadBattleInfo(CurrentLevelId, BattleType.PVE) { jumpShowPageName = page });

    // From a battle back to one of the main pages.
    public void BackMain() => BackTo(MainChromeTap.Home);
    public void BackShop() => BackTo(MainChromeTap.Shop);
    public void BackCard() => BackTo(MainChromeTap.Card);
    public void BackVenture() => BackTo(MainChromeTap.Venture);

    // From a battle back to a page that stands by itself.
    public void BackMap(List<Item> rewards) => BackTo<MapUI>(rewards);
    public void BackTower(bool win) => BackTo<TowerMainUI>(win);
    public void BackSpDungeon(SpeciesType dungeonID) => BackTo<DungeonMainUI>(dungeonID);
    public void BackDailyMoney(bool win) => BackTo<DailyMoneyMainUI>(win);
    public void BackDailyBoss(bool win) => BackTo<DailyBossMainUI>(win);

    // Between the battles of an arena, taps go on counting.
    public void BackArena() => ReturnTo<ArenaPage>();
    public void BackLegendArena() => ReturnTo<ArenaPage>();
    public void BackGuildArena() => ReturnTo<GuildArenaPage>();
    public void BackNTFArena() => ReturnTo<ArenaNFTPage>();

    public void EnterChromePage(MainChromeTap tap)
    {
        StartRoutine(PlayHomeMusic());
        ShowMainContainer(tap);
    }

    /// <summary>Covers the screen, and lets nothing through, until it is hidden again.</summary>
    public void ShowScreenLoading(bool isHideBg)
    {
        if (screenLoading is not { Alive: true })
        {
            var cover = PoolSystem.Instance.Spawn(Res.PREFAB_COMMON_SCREENLOADING);
            cover?.Transform.SetParent(UIManager.Instance.transRoot);
            screenLoading = cover?.GetComponent<ScreenLoading>();
        }
        screenLoading?.Show(isHideBg);
    }

    public void HideScreenLoading() => screenLoading?.Hide();

    protected override void OnCreated()
    {
        var canvas = AssetLoader.LoadAsset<Template>(Res.PREFAB_UI_CANVAS)?.Instantiate(Transform);
        if (canvas == null) return;
        UIManager.Instance.canvasTrans = canvas.Rect;
    }

    protected override void OnUpdate()
    {
        mInterval -= Time.RealDelta;
        if (mInterval > 0) return;
        mInterval = 1;
        Tick();
    }

    protected override void OnQuit()
    {
        UserDataManager.Instance.BookPlayTime();
        NetworkConnectionManager.Instance.CloseWebSocket();
    }

    // The shop has to know its goods first.
    static bool CanShow(MainChromeTap tap) =>
        tap != MainChromeTap.None && (tap != MainChromeTap.Shop || ShopDataManager.Instance.Data != null);

    void BackTo(MainChromeTap tap)
    {
        BattleSceneManager.Instance.UnLoadScene();
        ClickButtonTimes = 0;
        EnterChromePage(tap);
    }

    void BackTo<TForm>(object data) where TForm : UIBase
    {
        ClickButtonTimes = 0;
        ReturnTo<TForm>(data);
    }

    void ReturnTo<TForm>(object? data = null) where TForm : UIBase
    {
        BattleSceneManager.Instance.UnLoadScene();
        StartRoutine(PlayHomeMusic());
        UIManager.Instance.ShowUI<TForm>(data);
    }

    void LoadSceneCompleted()
    {
        var level = PlayerProxy.Instance.CurrentLevel.Value;
        UIManager.Instance.DropCurtain();
        UIManager.Instance.RaiseCurtain();
        if (level > GameConstant.FIRST_GAME_BACK_HOME_LEVEL) EnterChromePage(MainChromeTap.Home);
        else if (level == 1 && !PlayerProxy.Instance.IsGuideCompleted(GuideStep.FirstBattle)) ShowComic();
        else FightCurrentLevel();
    }

    void ShowComic()
    {
        StartRoutine(PlayHomeMusic());
        Templates.OfView(nameof(CartoonUI))!.Instantiate(UIManager.Instance.transTopMessage);
    }

    static IEnumerator PlayHomeMusic()
    {
        yield return Wait.Seconds(SecondsBeforeMusic);
        if (LoadBattleSceneCommand.fighting) yield break; // the player was quicker
        Notify(ApplicationFacade.PLAY_BGMUSIC, SoundManagerMediator.BackgroundMusicEnum.HomePage);
    }

    // Once a second of real time, in pauses too.
    static void Tick()
    {
        Notify(ApplicationFacade.EVERY_ONE_SECOND_NOTIFICATION);
        if (!NetworkConnectionManager.Instance.UserLogined) return;
        PlayerProxy.Instance.CheckDeadlines();
        FeatureHooks.Tick();
    }
}
