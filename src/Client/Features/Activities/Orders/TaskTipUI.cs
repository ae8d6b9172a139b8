using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>The strip that slides in from the top edge when a task is done.</summary>
public sealed class TaskTipUI : Component
{
    const float SlideSeconds = 0.2f, FillSeconds = 0.2f, StaySeconds = 1;

    public TaskBar item;

    /// <summary>It keeps its pace in a fight that is paused or runs fast.</summary>
    public void Play(TaskAniData tip, Action gone)
    {
        Object.Active = true;
        item.ShowAsTip(tip);
        var strip = item.Object.Rect;
        var shown = strip.AnchoredPosition;
        var hidden = strip.AnchoredPosition = shown + new Vector2(0, strip.Height);
        var steps = Tweens.Sequence(this)
            .Append(strip.TweenAnchored(shown, SlideSeconds))
            .Append(item.progressBar.TweenValue(1, FillSeconds))
            .Pause(StaySeconds)
            .Append(strip.TweenAnchored(hidden, SlideSeconds))
            .Then(() => (Object.Active, strip.AnchoredPosition) = (false, shown));
        (steps.RealTime, steps.Completed) = (true, gone);
    }

    // What lies under it stays within reach.
    protected override void OnStart()
    {
        foreach (var graphic in Object.GetAllInChildren<Graphic>()) graphic.TakesTouch = false;
    }
}
