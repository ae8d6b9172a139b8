using OrvEngine;
using R3;

namespace OrvGame;

/// <summary>The one sheet of night behind the form in front. Touches end on it, and a tap on it closes a popup.</summary>
public sealed class UIBgMaskManager : ComponentSingleton<UIBgMaskManager>
{
    const float SecondsToFall = .12f, SecondsToLift = .14f;

    /// <summary>A tap beside a popup that comes sooner was meant for what the screen showed before.</summary>
    public const double SecondsToNotice = .3;

    static readonly Dictionary<UIFormLucenyType, float> sAlphas = new()
    {
        [UIFormLucenyType.Lucency] = 0,
        [UIFormLucenyType.Translucence] = 0.2f,
        [UIFormLucenyType.ImPenetrable] = 0.7f,
    };

    double mOpenedAt;

    /// <summary>Puts the mask right behind a form, as dark as the form wants it.</summary>
    public void SetMaskBg(UIBase form)
    {
        mOpenedAt = Time.SeenNow;
        Object.Active = sAlphas.TryGetValue(form.currentUIType.lucenyType, out var alpha);
        Transform.SetParent(form.Transform.Parent);
        GetComponent<Canvas>()!.SortingOrder = form.GetCurrentRenderSorting() - 2;
        Darken(alpha);
    }

    public void RemoveMaskBg()
    {
        Object.Active = false;
        Darken(0);
    }

    protected override void OnCreated()
    {
        Object.AddComponent<Canvas>().OverrideSorting = true;
        var taps = Object.GetOrAddComponent<Touchable>().Clicked;
        taps.Subscribe(_ =>
        {
            if (Time.SeenNow <= mOpenedAt + SecondsToNotice) return;
            PointerEvents.ForgetClicked(); // the same mask goes behind the next popup, which a second click does not mean
            UIManager.Instance.CloseCurrentUIByClickBlackBg();
        }).AddTo(this);
    }

    // What is seen of the mask lifts where it lies, although the mask itself is behind another form by then.
    void Darken(float alpha)
    {
        var night = Object.GetInParents<UICanvas>()!.night;
        if (alpha > 0) night.GetComponent<Canvas>()!.SortingOrder = GetComponent<Canvas>()!.SortingOrder;
        Tweens.Kill(night);
        night.TweenFade(alpha, alpha > 0 ? SecondsToFall : SecondsToLift).RealTime = true;
    }
}
