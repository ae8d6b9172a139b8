using OrvEngine;
using OrvSDK;

namespace OrvGame;

/// <summary>Lets the time of a video go by and pays whoever has waited.</summary>
public sealed class RewardedVideoUIMediator(UIBase form) : UIBaseMediator(NAME, form)
{
    public const string NAME = "RewardedVideoUIMediator";

    const float Seconds = 5;

    RewardedVideoUI View => (RewardedVideoUI)Form;

    public override void OnRegister() => View.closeBtn.OnClickWithSound(View.CloseUI);

    public override void OnOpened(object? data)
    {
        base.OnOpened(data);
        Tweens.Run(Seconds, Show, Ease.Linear, View).Completed = () =>
        {
            View.CloseUI();
            ((Action)data!)();
        };
    }

    public override void OnClose() => Tweens.Kill(View);

    void Show(float share)
    {
        View.progressImage.Value = share;
        View.countDownText.Value = $"{MathF.Ceiling(Seconds * (1 - share))}";
    }
}
