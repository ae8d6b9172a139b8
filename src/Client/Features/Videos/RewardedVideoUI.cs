using OrvEngine;

namespace OrvGame;

/// <summary>Says that a video would run here, for about as long as a short one.</summary>
public sealed class RewardedVideoUI : UIPopup
{
    public Button closeBtn;
    public Slider progressImage;
    public Text countDownText;

    protected override void OnCreated()
    {
        base.OnCreated();
        canCloseByClickBlackBgWhenPopu = false;
    }
}
