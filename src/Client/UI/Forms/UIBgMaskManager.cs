using OrvEngine;
using OrvSDK;
using R3;

namespace OrvGame;

/// <summary>The one sheet of night behind the form in front. Touches end on it, and a tap on it closes a popup.</summary>
public sealed class UIBgMaskManager : ComponentSingleton<UIBgMaskManager>
{
    static readonly Colour sNight = Colour.Parse("141032");

    static readonly Dictionary<UIFormLucenyType, float> sAlphas = new()
    {
        [UIFormLucenyType.Lucency] = 0,
        [UIFormLucenyType.Translucence] = 0.2f,
        [UIFormLucenyType.ImPenetrable] = 0.7f,
    };

    /// <summary>Puts the mask right behind a form, as dark as the form wants it.</summary>
    public void SetMaskBg(UIBase form)
    {
        var lucenyType = form.currentUIType.lucenyType;
        if (lucenyType == UIFormLucenyType.None) return;
        Object.Active = sAlphas.TryGetValue(lucenyType, out var alpha);
        GetComponent<Image>()!.Colour = sNight.Fade(alpha);
        Transform.SetParent(form.Transform.Parent);
        GetComponent<Canvas>()!.SortingOrder = form.GetCurrentRenderSorting() - 2;
    }

    public void RemoveMaskBg() => Object.Active = false;

    protected override void OnCreated()
    {
        Object.AddComponent<Canvas>().OverrideSorting = true;
        var taps = Object.GetOrAddComponent<Touchable>().Clicked;
        taps.Subscribe(_ => UIManager.Instance.CloseCurrentUIByClickBlackBg()).AddTo(this);
    }
}
