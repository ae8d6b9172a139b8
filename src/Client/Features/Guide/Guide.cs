using OrvSDK;

namespace OrvGame;

/// <summary>What screens say to the tutorial and ask of it. A step that has no row in the guide table does nothing.</summary>
public static class Guide
{
    /// <summary>The id of the step that runs, if any.</summary>
    public static int? Running => GuideManager.Instance.CurProcessingEntity?.guideId;

    public static bool IsCompleted(int step) => GuideManager.Instance.IsGuideCompleted(step);

    /// <summary>Starts a step on this form, unless it is completed or not due, or another one runs.</summary>
    public static void Fire(int step, UIBase form) => EventManager.Publish(new GameEvents.TriggerDirect(step, form));

    /// <summary>The player has used a control that a step may point at: a step that waits for that ends.</summary>
    public static void CheckPoint() => EventManager.Publish(new GameEvents.GuideCheckPoint());

    /// <summary>The same, after which screens are told to fire their next step.</summary>
    public static void CheckAndContinue() => EventManager.Publish(new GameEvents.GuideCheckAndContinue());

    /// <summary>Ends whatever step runs.</summary>
    public static void End() => EventManager.Publish(new GameEvents.GuideEntityEnd());

    /// <summary>Ends this step if it runs.</summary>
    public static void End(int step) => EventManager.Publish(new GameEvents.GuideEntityEndByID(step));

    /// <summary>Stops this step if it runs, without completing it.</summary>
    public static void Clear(int step) => EventManager.Publish(new GameEvents.ClearGuideFlagByID(step));

    /// <summary>Stops the step that runs on this form, without completing it.</summary>
    public static void Clear(UIBase form) => EventManager.Publish(new GameEvents.ClearGuideFlag(form));
}
