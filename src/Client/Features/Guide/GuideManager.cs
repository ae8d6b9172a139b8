using OrvEngine;
using OrvTable;
using R3;

namespace OrvGame;

/// <summary>Owns the tutorial: offers forms to its triggers, keeps the one step that runs, and ends it.</summary>
public sealed partial class GuideManager : Singleton<GuideManager>
{
    // Forms slide in and fill themselves a little after they open. A step that is stuck for longer is given up.
    const float SecondsOfPatience = 1;

    const int LastStageOfDrawHint = 20;

    // A step that leads to another one comes again until that one is done. If it cannot be done, the player would go in circles.
    const int MostLeadsInVain = 2;

    // These lead somewhere or explain a refusal, so they may come again: ending them completes nothing.
    static readonly int[] sRecurring =
    [
        GuideStep.Reinforce, GuideStep.RightSidebar, GuideStep.LeftSidebar, GuideStep.Shop, GuideStep.Lottery, GuideStep.Ventures,
        GuideStep.Challenge, GuideStep.Activity, GuideStep.ShopBackToHome, GuideStep.VenturesBackToHome,
        GuideStep.ChallengeBackToHome, GuideStep.HomeHint, GuideStep.DailyMoney, GuideStep.BattleHall, GuideStep.HallSetFlag,
    ];

    readonly bool guideEnabled = ConfigParam.Instance.guideSwitch;
    readonly List<GuideEntity> mEntities = [];
    readonly List<AbstractTrigger> mTriggers = [];
    readonly Dictionary<int, int> mLeadsInVain = [];
    DisposableBag mDisposables;
    AbstractTrigger? mRunning;
    float mSecondsStuck;

    GuideManager() { }

    /// <summary>The step that runs. While one does, no other starts and waiting popups stay back.</summary>
    public GuideEntity? CurProcessingEntity => mRunning?.Entity;

    /// <summary>The game stands still until that step is over.</summary>
    public bool HoldsClock => mRunning is { HoldsClock: true };

    /// <summary>The battle's camera ignores gestures, so that what the hand points at stays where it is.</summary>
    public bool IsLockCameraRotate
    {
        get => !InputManager.IsNull() && InputManager.Instance.HeldBy.Contains(this);
        set
        {
            if (value) InputManager.Instance.HeldBy.Add(this);
            else if (IsLockCameraRotate) InputManager.Instance.HeldBy.Remove(this);
        }
    }

    bool MayStart => guideEnabled && mRunning == null && !FailedGuideManager.Instance.IsGuiding;

    /// <summary>Once the tables stand and we know who plays.</summary>
    public void Init()
    {
        var makers = MarkedMethods.Find<GuideTriggerAttribute, Func<AbstractTrigger>>()
            .ToDictionary(found => found.Call.Method.Name, found => found.Call);
        foreach (var row in TableManager.GetGuide().Values) Add(row, makers.GetValueOrDefault(row.Trigger)?.Invoke());
        LoadEndedSteps();
        UIManager.FormOpened += Trigger;
        Hear<GameEvents.GuideEntityEnd>(_ => EndRunningStep());
        Hear<GameEvents.GuideEntityEndByID>(end => GuideEntityEndByID(end.entityId));
        Hear<GameEvents.GuideCheckPoint>(done => CheckGuidePoint(done.steps));
        Hear<GameEvents.GuideCheckAndContinue>(done => CheckAndContinue(done.steps));
        Hear<GameEvents.TriggerDirect>(fired => TriggerDirect(fired.entityId, fired.curUI));
        Hear<GameEvents.ClearGuideFlag>(clear => ClearGuideFlags(clear.curUI));
        Hear<GameEvents.ClearGuideFlagByID>(clear => ClearGuideFlagsByID(clear.guideID));
        Observable.EveryUpdate().Subscribe(_ =>
        {
            LeaveHintBehind();
            GiveUpIfStuck();
        }).AddTo(ref mDisposables);
    }

    public override void Dispose()
    {
        UIManager.FormOpened -= Trigger;
        mDisposables.Dispose();
        base.Dispose();
    }

    /// <summary>Makes a step known; without a trigger it never starts.</summary>
    public void Add(Tab_Guide row, AbstractTrigger? trigger)
    {
        var entity = new GuideEntity(row);
        mEntities.Add(entity);
        if (trigger == null) return;
        trigger.SetTriggerEntity(entity);
        mTriggers.Add(trigger);
    }

    /// <summary>Offers a form that has opened to the steps that wait for one, until one of them starts.</summary>
    public void Trigger(UIBase? curUI)
    {
        if (!MayStart || curUI == null) return;
        foreach (var trigger in TriggersOf(TriggerType.OpenUI).OrderByDescending(trigger => trigger.GetTriggerPrior()))
            if (MayCome(trigger.GetEntityId()) && trigger.CheckCondition(curUI)) return;
    }

    public bool TriggerDirect(int entityId, UIBase curUI) =>
        MayStart && MayCome(entityId) && mLeadsInVain.GetValueOrDefault(entityId) < MostLeadsInVain
        && GetTriggerById(entityId) is { } trigger && trigger.CheckCondition(curUI);

    /// <summary>Whether firing this step would start it, were nothing else going on.</summary>
    public bool CheckWillTriggerDirect(int entityId, UIBase curUI) =>
        guideEnabled && !IsGuideCompleted(entityId) && GetTriggerById(entityId)?.OnlyCheckConditionNotRun(curUI) == true;

    /// <summary>Ends the running step if the player finishes it by acting; a popup ends its step itself.</summary>
    /// <param name="done">What these steps ask for is done, and needs no hint any more.</param>
    public void CheckGuidePoint(params int[] done)
    {
        if (CurProcessingEntity is { guideId: var running } && !IsGuideCompleted(running) && IsFinishedBy(done))
            EndGuideEntity(running);
        foreach (var id in done)
            if (guideEnabled && !sRecurring.Contains(id) && !IsGuideCompleted(id)) SaveToServer(id);
    }

    /// <summary>Stops the running step and completes this one, unless it is one that comes again.</summary>
    public void EndGuideEntity(int entityId)
    {
        var comesAgain = sRecurring.Contains(entityId)
            || (entityId == GuideStep.DrawCard && PlayerProxy.Instance.CurrentLevel.Value <= LastStageOfDrawHint);
        if (mRunning is { Leads: true }) mLeadsInVain[entityId] = mLeadsInVain.GetValueOrDefault(entityId) + 1;
        if (comesAgain) StopStep();
        else SetGuideEnd(entityId);
    }

    public void SetGuideEnd(int entityId)
    {
        SaveToServer(entityId);
        StopAndShowWaitingPopup();
    }

    public void GuideEntityEndByID(int entityID)
    {
        if (CurProcessingEntity?.guideId == entityID) EndGuideEntity(entityID);
    }

    /// <summary>Stops the running step if it belongs to this form; it is not completed.</summary>
    public void ClearGuideFlags(UIBase? curUI)
    {
        if (curUI == null) return;
        IsLockCameraRotate = false;
        if (CurProcessingEntity is not { } step) GuideHelper.ClearGuideTips();
        else if (GuideHelper.GetCompleteClassName(step.relateUIName) == curUI.GetClassName())
        {
            if (mRunning is { MayBePassed: true } hint) LetRest(hint);
            StopAndShowWaitingPopup();
        }
    }

    /// <summary>Stops the running step if it is this one; it is not completed.</summary>
    public void ClearGuideFlagsByID(int guideID)
    {
        if (guideID == 0) return;
        IsLockCameraRotate = false;
        if (CurProcessingEntity is not { } step) GuideHelper.ClearGuideTips();
        else if (step.guideId == guideID) StopStep();
    }

    /// <summary>The shop has opened, which makes whatever step runs needless.</summary>
    public void EndShopGuide()
    {
        if (IsGuideCompleted(GuideStep.Shop)) return;
        EndGuideEntity(GuideStep.Shop);
        SaveToServer(GuideStep.Shop);
    }

    public void EndFirstPurchaseGuide() => Complete(GuideStep.FirstPurchase);

    public void EndCollectGoldGuide() => Complete(GuideStep.CollectGold);

    public void EndBattleHallFlagChooseGuide() => Complete(GuideStep.HallFlagChoose);

    /// <summary>A battle is decided: its hints go, and those to draw cards may come again.</summary>
    public void EndBattle(bool won)
    {
        if (CurProcessingEntity?.relateUIName == nameof(MainBattleUI)) StopStep();
        BattleDrawCardCount = 0;
        mBattles++;
        mLeadsInVain.Clear();
        if (!won) LastFailedDrawCardCount = 0;
    }

    /// <summary>Completes the whole tutorial, but for the step that leads back from the locked shop.</summary>
    public void JumpAllGuide()
    {
        StopStep();
        foreach (var entity in mEntities)
            if (entity.guideId != GuideStep.ShopBackToHome) SaveToServer(entity.guideId);
    }

    public List<int>? GetEntityParamByID(int id) => mEntities.Find(entity => entity.guideId == id)?.triggerParam;

    public TriggerType GetTriggerTypeByID(int entityID) => (TriggerType)(TableManager.GetGuideByID(entityID)?.TriggerType ?? 0);

    public GuideEntity? GetRelateEntity(string uiName, string triggerName) => mEntities.Find(entity =>
        uiName.EndsWith(entity.relateUIName, StringComparison.Ordinal)
        && triggerName.EndsWith(entity.trigger, StringComparison.Ordinal));

    /// <summary>Only among the steps that screens fire.</summary>
    public AbstractTrigger? GetTriggerById(int entityId) =>
        TriggersOf(TriggerType.Manual).FirstOrDefault(trigger => trigger.GetEntityId() == entityId);

    internal void BeginStep(AbstractTrigger trigger)
    {
        StopStep();
        (mRunning, mSecondsStuck) = (trigger, 0);
    }

    // Every way out of a step leads through here, so none leaves a mask, a pause or a lock behind.
    internal void StopStep()
    {
        var stopped = mRunning;
        mRunning = null;
        stopped?.Stop();
    }

    IEnumerable<AbstractTrigger> TriggersOf(TriggerType type) => mTriggers.Where(trigger => trigger.Entity.triggerType == type);

    void Hear<TEvent>(Action<TEvent> handle) => EventManager.GetEvent<TEvent>().Subscribe(handle).AddTo(ref mDisposables);

    void EndRunningStep()
    {
        if (CurProcessingEntity is { } step) EndGuideEntity(step.guideId);
    }

    void CheckAndContinue(int[] done)
    {
        CheckGuidePoint(done);
        Notify(ApplicationFacade.GUIDE_END_TRIGGER_CONTINUE);
    }

    void Complete(int entityId)
    {
        if (IsGuideCompleted(entityId)) return;
        ClearGuideFlagsByID(entityId);
        SaveToServer(entityId);
    }

    void StopAndShowWaitingPopup()
    {
        StopStep();
        UIManager.Instance.ShowPengdingPopuInHomePage();
    }

    // Whoever pauses the fight comes back to the step.
    void GiveUpIfStuck()
    {
        var stuck = mRunning is { IsStuck: true } && !UIManager.Instance.IsUIShown<BattlePauseUI>();
        mSecondsStuck = stuck ? mSecondsStuck + Time.RealDelta : 0;
        if (mSecondsStuck > SecondsOfPatience) StopAndShowWaitingPopup();
    }
}
