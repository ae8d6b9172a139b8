using OrvEngine;
using OrvGame;
using R3;

namespace OrvSDK;

/// <summary>Clicks that are heard. The sound comes first, then whatever the click does.</summary>
public static class UIBehaviourExtension
{
    /// <summary>At every tap for as long as the button lives. A click that has a name passes tracking first.</summary>
    public static void OnClickWithSound(this Button button, Action onClick, string? clickName = null) =>
        button.OnClickWithSoundAsObservable().Subscribe(_ => Click(onClick, clickName)).AddTo(button);

    /// <summary>The same for any drawing: it begins to take touches.</summary>
    public static void OnClickWithSound(this Graphic graphic, Action onClick, string? clickName = null) =>
        graphic.OnPointerClickWithSoundAsObservable().Subscribe(_ => Click(onClick, clickName)).AddTo(graphic);

    public static Observable<Unit> OnClickWithSoundAsObservable(this Button button, string? sfxPath = null) =>
        button.Clicked.Do(_ => PlayClick(sfxPath));

    /// <summary>Taps on a drawing; none of one that is not there.</summary>
    public static Observable<PointerEvent> OnPointerClickWithSoundAsObservable(this Graphic? graphic, string? sfxPath = null) =>
        graphic.OnPointerClickWithAsObservable().Do(_ => PlayClick(sfxPath));

    /// <summary>The same without a sound.</summary>
    public static Observable<PointerEvent> OnPointerClickWithAsObservable(this Graphic? graphic)
    {
        if (graphic == null) return Observable.Empty<PointerEvent>();
        graphic.TakesTouch = true;
        return graphic.Object.GetOrAddComponent<Touchable>().Clicked;
    }

    static void Click(Action onClick, string? clickName)
    {
        if (clickName != null) TrackingManager.Instance.TrackingClick(clickName);
        onClick();
    }

    static void PlayClick(string? sfxPath) =>
        Notify(ApplicationFacade.PLAY_NORMAL_CLICK, sfxPath);
}
