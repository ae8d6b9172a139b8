using OrvEngine;

namespace OrvGame;

/// <param name="Watched">The time has gone by; it follows the closing.</param>
/// <param name="Closed">The notice has gone, for whatever reason.</param>
public sealed record VideoShowing(Action Watched, Action Closed);

/// <summary>Lets the time of a video go by, and says whether the player has waited for its end.</summary>
public sealed class RewardedVideoUIMediator : UIBaseMediator<RewardedVideoUI, VideoShowing>
{
    const float Seconds = 5;

    int mSecondsShown = -1;

    public override void OnRegister() => View.closeBtn.OnClickWithSound(View.CloseUI);

    public override void OnClose()
    {
        Tweens.Kill(View);
        Data.Closed();
    }

    protected override void OnOpened()
    {
        Tweens.Kill(View);
        var playing = Tweens.Run(Seconds, Show, Ease.Linear, View);
        playing.RealTime = true;
        playing.Completed = () =>
        {
            View.CloseUI();
            Data.Watched();
        };
    }

    void Show(float share)
    {
        View.progressImage.Value = share;
        var left = (int)MathF.Ceiling(Seconds * (1 - share));
        if (left != mSecondsShown) View.countDownText.Value = $"{mSecondsShown = left}";
    }
}
