using OrvEngine;

namespace OrvGame;

/// <summary>Where reinforcements come down. It is seen while somebody is sent, and a moment longer.</summary>
public sealed class ReinforceFlag : Component
{
    const float SecondsToStay = 1, SecondsToFade = 0.3f;

    public Figure banner;

    /// <summary>Shows it for so long, and that moment.</summary>
    public void Show(float seconds = 0)
    {
        Tweens.Kill(this);
        banner.Alpha = 1;
        Object.Active = true;
        var fading = Tweens.Run(SecondsToFade, share => banner.Alpha = 1 - share, Ease.Linear, this);
        fading.Delay = seconds + SecondsToStay;
        fading.Completed = () => Object.Active = false;
    }
}
