using OrvEngine;

namespace OrvGame;

/// <summary>The one battle: loaded, prepared, fought, decided, left.</summary>
/// <remarks>
/// It runs in steps of its own, so that what happens every few steps means the same at every speed, and a fight repeats
/// exactly with the same chance. Without a view it is only calculated.
/// </remarks>
public sealed partial class Battle : Singleton<Battle>
{
    public const float StepSeconds = 1 / 60f;

    // By then the marching is over, whether anybody has struck or not.
    const float LatestFirstBlow = 5;

    double mStartedAt;

    Battle() { }

    public World World { get; } = new();

    /// <summary>What is seen of it; null when nobody looks.</summary>
    public BattleView? BattleView { get; private set; }

    // A calculated battle is no player's.
    bool Played => BattleView != null;

    /// <summary>From the start of the fight until the battle is left; not while a wave is on its way.</summary>
    public bool Running { get; private set; }

    /// <summary>Seconds of the fight.</summary>
    public float Timer { get; private set; }

    /// <summary>Somebody has struck, or the marching has lasted long enough.</summary>
    public bool FirstNormalAttack { get; private set; }

    public BattleResult Result { get; private set; }

    public bool IsOver => Result != BattleResult.Null;

    public FightingState FightState { get; private set; }

    public LoadBattleInfo LoadBattleInfos { get; private set; } = new(0, BattleType.PVE);

    public BattleType CurrentBattleType => LoadBattleInfos.battleType;

    public BattleKind Kind => LoadBattleInfos.Kind;

    public List<Member> BlueHeroes { get; } = [];

    public List<Member> RedHeroes { get; } = [];

    public Level CurrentLevelConfig { get; set; } = new();

    /// <summary>The open part of the player's grid.</summary>
    public FormationCellUnlock FormationCellUnlock { get; set; } = new(6, 0);

    /// <summary>What a fallen enemy is worth.</summary>
    public GoldParam Gold { get; set; } = new(1);

    /// <summary>The player's very first fight.</summary>
    public bool IsFirstStage => CurrentLevelConfig.levelId == Level.FirstStageId;

    /// <summary>Whether it stops while the player looks at another program.</summary>
    public bool IsCanPauseWhenResumeBackground => Running && Kind.IsSupportPauseWhenResumeBackground;

    /// <summary>Whole seconds that the player could see since the start, at every speed and in a pause.</summary>
    public int GetBattlingDuration() => (int)(Time.SeenNow - mStartedAt);

    /// <summary>Shows the battle in the scene that has just been loaded.</summary>
    public void InitBattleView(BattleView view)
    {
        BattleView = view;
        view.IsPictured = false;
        view.SetGenerateHeroPlatformPosition(FormationCellUnlock);
        view.SetCampSize(CurrentLevelConfig.campSize);
    }

    /// <summary>Begins a new battle: both sides take their places.</summary>
    public void Init(LoadBattleInfo loadInfo, BattleFormation redFormation, BattleFormation blueFormation,
        (float Blue, float Red) suppressLevel)
    {
        LoadBattleInfos = loadInfo;
        (Round, FightState, Result, FirstNormalAttack) = (0, FightingState.None, BattleResult.Null, false);
        Running = false;
        mNextRound = null;
        AbilityTargetHelper.distanceExtra = Kind.Reach;
        World.Clear();
        foreach (var ids in (EntityIdCreator[])[BlueSide.IdCreator, RedSide.IdCreator, AbilityImp.IdCreator,
            ModifierWrapper.IdCreator]) ids.Reset();
        AbilityEventManager.Instance.Init();
        BattleStatisticsSystem.Instance.Init();
        BeginReport();
        LoadSides(redFormation, blueFormation, suppressLevel);
        AddSpFlag();
        AddWorldSides();
    }

    /// <summary>The player has pressed the button.</summary>
    public void Start()
    {
        Timer = 0;
        mStartedAt = Time.SeenNow;
        Gold = new(LoadBattleInfos.CoinFactor);
        LoadBattleInfos.blueNum = World.BlueSides.Count;
        LoadBattleInfos.redNum = World.RedSides.Count;
        LoadBattleInfos.redPower = CurrentLevelConfig.redPower;
        var id = LoadBattleInfos.ReportId ?? LoadBattleInfos.OtherUserInfo?.UserID ?? $"{CurrentLevelConfig.levelId}";
        BattleLogSystem.Instance.Begin(id, LoadBattleInfos);
        ApplicationFacade.Instance.State = GlobalState.Battling;
        ReportStart();
        EventManager.Publish(new GameEvents.UpdateCanMergeEffect(isHide: true));
        Running = true;
        foreach (var member in World.BlueSides) member.OriginPos = member.Position;
        StartSoldiers(first: true);
        if (BattleView == null) return;
        // Two fingers bring the camera closer.
        UIManager.Instance.OpenMultiTouch();
        BattleView.HidePlatform();
        CampManager.Instance.ClearTitles();
    }

    /// <summary>One step of the fight, or of the waiting before it.</summary>
    public void Step()
    {
        Timer += StepSeconds;
        World.Step(StepSeconds);
        if (mNextRound is { } next && !next.MoveNext() && mNextRound == next) mNextRound = null;
        if (!Running) return;
        World.Movement.Update(World, StepSeconds);
        if (Timer >= LatestFirstBlow) OnFirstNormalAttack();
        CheckResult();
    }

    /// <summary>With the first blow the sound of marching ends, and that of the fight begins.</summary>
    public void OnFirstNormalAttack()
    {
        if (FirstNormalAttack || IsOver) return;
        FirstNormalAttack = true;
        StopSound(Res.SFX_FIGHT_WALK_01);
        new SoundVO(Res.SFX_BG_FIGHTING_01, loop: true).Play();
    }

    /// <summary>Sends something on its way, and shows it.</summary>
    public void Launch(Mover mover, string? effectPath)
    {
        World.Movers.Add(mover);
        if (effectPath != null) BattleView?.ShowFlight(mover, effectPath);
    }

    public int GetMemberCount(EntityType type) => World.GetMemberCount(type);

    /// <summary>The fighting strength of all who still stand on a side.</summary>
    public float GetTotalAtk(EntityType side) =>
        (side == EntityType.Blue ? World.BlueSides : World.RedSides).Sum(member => member.Fighting);

    /// <summary>Gives up: the battle is lost.</summary>
    public void ForceQuitBattle()
    {
        if (!IsOver) HandleBattleResult(BattleResult.Fail);
    }

    /// <summary>Clears the field.</summary>
    public void Exit()
    {
        StopSounds();
        Running = false;
        mNextRound = null;
        EndLoad();
        World.Clear();
        AbilityEventManager.Instance.Clear();
        BlueHeroes.Clear();
        RedHeroes.Clear();
        RemoveSpFlags();
        BattleView = null;
        mBlueFormation = new(BattleType.PVE);
    }

    void StartSoldiers(bool first)
    {
        FightState = FightingState.Fighting;
        foreach (var member in World.BlueSides.Concat(World.RedSides).ToArray())
        {
            member.OpenRigid();
            member.Begin(first || member.Type == EntityType.Red);
        }
    }

    // The clock comes first; then, when both sides fall together, the player has won.
    void CheckResult()
    {
        if (IsOver || FightState == FightingState.WaitNextRound) return;
        mBattleDeltaTime += StepSeconds;
        if (LoadBattleInfos.resultType == BattleResultType.Timer && GetBattlingDuration() > LoadBattleInfos.duration)
            HandleBattleResult(BattleResult.Timeout);
        else if (World.RedSides.Count == 0) EndRound();
        else if (World.BlueSides.Count == 0) HandleBattleResult(BattleResult.Fail);
    }

    // The units go on while the result is shown: the winners cheer.
    void HandleBattleResult(BattleResult result)
    {
        Result = result;
        mNextRound = null;
        var won = result == BattleResult.Win;
        if (Played)
        {
            UserDataManager.Instance.UserData.FirstTimeData.IsLastBattleLose = !won;
            GuideManager.Instance.EndBattle(won);
        }
        TrackBattleResultLog();
        if (!InputManager.IsNull()) InputManager.Instance.Clear();
        if (won) DoWin();
        else DoFail();
        foreach (var member in World.BlueSides.Concat(World.RedSides)) member.LogLife();
        BattleLogSystem.Instance.End();
        // A level that is only calculated may be fought again.
        if (Played) CurrentLevelConfig.Recycle();
        Notify(Commands.BATTLE_RESULT);
        Notify(Commands.HANDLE_BATTLE_RESULT, new BattleResultInfo
        {
            battleType = CurrentBattleType, result = Result,
            killedRewardAddition = Gold.scale, killedRewardBase = Gold.additional,
            winWaveRound = Round, killedUnits = BattleStatisticsSystem.Instance.KilledUnits, battleInfo = LoadBattleInfos,
        });
        StopSounds();
    }

    void DoWin()
    {
        EventManager.Publish(new GameEvents.BattleWin());
        EventManager.Publish(new GameEvents.BattleOver());
        ChangeAll(World.BlueSides, MemberStateType.Win);
    }

    void DoFail()
    {
        EventManager.Publish(new GameEvents.BattleFailed());
        EventManager.Publish(new GameEvents.BattleOver());
        ChangeAll(World.RedSides, MemberStateType.Win);
        // Time may be up, or the player has given up.
        ChangeAll(World.BlueSides, MemberStateType.Lose);
    }

    static void ChangeAll(List<Member> members, MemberStateType state)
    {
        foreach (var member in members.ToArray())
            if (!member.IsDead) member.ChangeState(state);
    }

    static void StopSounds()
    {
        StopSound(Res.SFX_FIGHT_WALK_01);
        StopSound(Res.SFX_BG_FIGHTING_01);
    }

    static void StopSound(string path) => Notify(ApplicationFacade.STOP_SOUND, path);
}

/// <summary>Coins for each fallen enemy: a factor of the usual amount, and something on top.</summary>
public sealed record GoldParam(float scale, int additional = 0);
