using OrvEngine;
using OrvSDK;

namespace OrvGame;

/// <summary>Lets the time of a video go by and pays whoever has waited.</summary>
public sealed class RewardedVideoUIMediator : UIBaseMediator<RewardedVideoUI, Action>
{
    const float Seconds = 5;

    public override void OnRegister() => View.closeBtn.OnClickWithSound(View.CloseUI);

    protected override void OnOpened()
    {
        Tweens.Run(Seconds, Show, Ease.Linear, View).Completed = () =>
        {
            View.CloseUI();
            Data();
        };
    }

    public override void OnClose() => Tweens.Kill(View);

    void Show(float share)
    {
        View.progressImage.Value = share;
        View.countDownText.Value = $"{MathF.Ceiling(Seconds * (1 - share))}";
    }
}
