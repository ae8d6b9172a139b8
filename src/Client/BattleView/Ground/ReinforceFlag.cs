using OrvEngine;

namespace OrvGame;

/// <summary>Where reinforcements come down. It is seen while somebody is sent, and a moment longer.</summary>
public sealed class ReinforceFlag : Component
{
    const float SecondsToStay = 1, SecondsToFade = 0.3f;

    Figure mFigure = null!;

    public void Show()
    {
        Tweens.Kill(this);
        mFigure.Alpha = 1;
        Object.Active = true;
    }

    public void Fade()
    {
        Tweens.Kill(this);
        var fading = Tweens.Run(SecondsToFade, share => mFigure.Alpha = 1 - share, Ease.Linear, this);
        fading.Delay = SecondsToStay;
        fading.Completed = () => Object.Active = false;
    }

    protected override void OnCreated()
    {
        mFigure = Object.GetOrAddComponent<Figure>();
        mFigure.Model = Figures.Find("banner");
        mFigure.Player!.Play("wind");
    }
}
