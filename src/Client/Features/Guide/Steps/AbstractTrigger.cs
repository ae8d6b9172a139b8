using OrvEngine;

namespace OrvGame;

/// <summary>Marks a static method that makes a trigger. The guide table names the trigger by the method's name.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class GuideTriggerAttribute : Attribute;

/// <summary>Decides when a step of the tutorial starts, shows it, and takes it away again.</summary>
public abstract class AbstractTrigger
{
    float? mSpeedBeforePause;

    public GuideEntity Entity { get; private set; } = null!;

    /// <summary>What must hold for the step to start, besides its form being open.</summary>
    public Func<GuideEntity, bool> When { get; init; } = _ => true;

    /// <summary>Runs before the step appears.</summary>
    public Action? Before { get; init; }

    /// <summary>Runs when the step has appeared.</summary>
    public Action? Then { get; init; }

    /// <summary>The game stands still for as long as the step runs.</summary>
    public bool PausesGame { get; init; }

    public bool LocksCamera { get; init; }

    /// <summary>Steps of lower priority are still tried when this one has started, and take its place.</summary>
    public bool GivesWay { get; init; }

    /// <summary>Only shows the way to another step. While that gets nothing completed, it soon stops coming.</summary>
    public bool Leads { get; init; }

    /// <summary>Answers a press of the player, and so comes as often as that.</summary>
    public bool Answers { get; init; }

    /// <summary>The player may do something else instead; then the step goes, and comes again later.</summary>
    public virtual bool MayBePassed => false;

    /// <summary>The player cannot do what the step asks. If it stays so, the step is given up and may come again.</summary>
    public abstract bool IsStuck { get; }

    /// <summary>It has stopped the clock, and will set it going again.</summary>
    public bool HoldsClock => mSpeedBeforePause != null;

    public int GetEntityId() => Entity.guideId;

    public int GetTriggerPrior() => Entity.triggerPrior;

    public void SetTriggerEntity(GuideEntity entity) => Entity = entity;

    /// <summary>Starts the step if it is due on this form; true keeps other steps from being tried.</summary>
    public bool CheckCondition(UIBase curUI) => OnlyCheckConditionNotRun(curUI) && Run(curUI) && !GivesWay;

    public virtual bool OnlyCheckConditionNotRun(UIBase curUI) =>
        curUI.GetClassName().EndsWith(Entity.relateUIName, StringComparison.Ordinal) && curUI.Object.Active && When(Entity);

    /// <summary>Looks on, once a frame; true when the player goes past the step.</summary>
    internal virtual bool SeesPlayerPass() => false;

    internal void Stop()
    {
        Hide();
        if (LocksCamera) GuideManager.Instance.IsLockCameraRotate = false;
        // The pause dialog sets the clock going itself.
        var isPausedByPlayer = UIManager.Instance.IsUIShown<BattlePauseUI>();
        if (mSpeedBeforePause is { } speed && !isPausedByPlayer) Time.Scale = speed;
        mSpeedBeforePause = null;
    }

    /// <summary>False when there is nothing to show; the step then doesn't run.</summary>
    protected abstract bool Show(UIBase curUI);

    protected virtual void Hide() { }

    bool Run(UIBase curUI)
    {
        // The step runs before it shows: a popup that it opens must not start another one.
        var manager = GuideManager.Instance;
        manager.BeginStep(this);
        Before?.Invoke();
        if (!Show(curUI))
        {
            manager.StopStep();
            return false;
        }
        if (LocksCamera) manager.IsLockCameraRotate = true;
        if (PausesGame && Time.Scale > 0) (mSpeedBeforePause, Time.Scale) = (Time.Scale, 0);
        Then?.Invoke();
        return true;
    }
}
