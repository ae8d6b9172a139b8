using OrvEngine;

namespace OrvGame;

/// <summary>A toast: comes, stays, leaves upwards, also while a fight is paused.</summary>
public sealed class UITopMessagePopup : Component
{
    const float ComesSeconds = 0.2f, StaysSeconds = 1.6f, LeavesSeconds = 0.3f, Rise = 120;

    public SceneObject toast;
    public Text messageText;

    public void Init(string msg) => messageText.Value = msg;

    /// <summary>Calls back at its end, and never when it is destroyed before.</summary>
    public void Show(Action callback)
    {
        var (place, group) = (toast.Rect, toast.GetOrAddComponent<CanvasGroup>());
        var home = place.AnchoredPosition;
        group.Alpha = 0;
        var steps = Tweens.Sequence(this)
            .Append(Tweens.Run(ComesSeconds, share => group.Alpha = share))
            .Pause(StaysSeconds)
            .Append(Tweens.Run(LeavesSeconds, share =>
            {
                group.Alpha = 1 - share;
                place.AnchoredPosition = home with { Y = home.Y + Rise * share };
            }, Ease.InQuad))
            .Then(() =>
            {
                Object.Destroy();
                callback();
            });
        steps.RealTime = true;
    }
}
