using System.Collections;
using OrvEngine;

namespace OrvGame;

/// <summary>What screens say to the tutorial and ask of it. A step that has no row in the guide table does nothing.</summary>
public static class Guide
{
    const float SecondsBeforeCheck = .1f;

    /// <summary>The id of the step that runs, if any.</summary>
    public static int? Running => GuideManager.Instance.CurProcessingEntity?.guideId;

    /// <summary>What runs is a mere hint, beside which everything can be used.</summary>
    public static bool LeavesFree => GuideManager.Instance.CurProcessingEntity?.guideType == GuideType.SoftTips;

    public static bool IsCompleted(int step) => GuideManager.Instance.IsGuideCompleted(step);

    /// <summary>The tutorial is on, and has still to show this step.</summary>
    public static bool IsDue(int step) =>
        ConfigParam.Instance.guideSwitch && TableManager.GetGuideByID(step) != null && !IsCompleted(step);

    /// <summary>The player has gone past one of these hints, and is left alone with it for now.</summary>
    public static bool Rests(params int[] steps) => steps.Any(GuideManager.Instance.IsResting);

    /// <summary>A main page shows its popups first, and fires its steps if none has come. No new touch lands between.</summary>
    public static void CheckSoon(UIBase form, Action fire)
    {
        var forms = UIManager.Instance;
        if (!Input.PressedAnywhere) forms.CloseUIInput(form); // the press that closes a bubble still clicks
        forms.StartRoutine(Check());

        // In real time, since a step may pause the game meanwhile.
        IEnumerator Check()
        {
            yield return Wait.RealSeconds(SecondsBeforeCheck);
            forms.OpenUIInput(form);
            if (form.IsActive() && !forms.IsHasPopUpUIShow()) fire();
        }
    }

    /// <summary>Starts a step on this form, unless it is completed or not due, or another one runs.</summary>
    public static void Fire(int step, UIBase form) => EventManager.Publish(new GameEvents.TriggerDirect(step, form));

    /// <summary>The player has used a control that a step may point at: a step that waits for that ends.</summary>
    /// <param name="steps">What these ask for is done now, whether or not the hand has led here.</param>
    public static void CheckPoint(params int[] steps) => EventManager.Publish(new GameEvents.GuideCheckPoint(steps));

    /// <summary>The same, after which screens are told to fire their next step.</summary>
    public static void CheckAndContinue(params int[] steps) =>
        EventManager.Publish(new GameEvents.GuideCheckAndContinue(steps));

    /// <summary>Ends whatever step runs.</summary>
    public static void End() => EventManager.Publish(new GameEvents.GuideEntityEnd());

    /// <summary>Ends this step if it runs.</summary>
    public static void End(int step) => EventManager.Publish(new GameEvents.GuideEntityEndByID(step));

    /// <summary>Stops this step if it runs, without completing it.</summary>
    public static void Clear(int step) => EventManager.Publish(new GameEvents.ClearGuideFlagByID(step));

    /// <summary>Stops the step that runs on this form, without completing it.</summary>
    public static void Clear(UIBase form) => EventManager.Publish(new GameEvents.ClearGuideFlag(form));
}
