using OrvEngine;

namespace OrvGame;

/// <summary>Where reinforcements come down. It is seen while somebody is sent, and a moment longer.</summary>
public sealed class ReinforceFlag : Component
{
    const float SecondsToStay = 1, SecondsToFade = 0.3f;

    public Figure banner;

    public void Show()
    {
        Tweens.Kill(this);
        banner.Alpha = 1;
        Object.Active = true;
    }

    public void Fade()
    {
        Tweens.Kill(this);
        var fading = Tweens.Run(SecondsToFade, share => banner.Alpha = 1 - share, Ease.Linear, this);
        fading.Delay = SecondsToStay;
        fading.Completed = () => Object.Active = false;
    }
}
