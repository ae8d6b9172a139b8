using OrvEngine;
using OrvGame;
using R3;

namespace OrvSDK;

/// <summary>Clicks that are heard.</summary>
public static class ClickExtensions
{
    /// <summary>The click sound first, then the action, at every tap for as long as the button lives.</summary>
    public static void OnClickWithSound(this Button button, Action onClick) =>
        button.OnClickWithSoundAsObservable().Subscribe(_ => onClick()).AddTo(button);

    /// <summary>The same for any drawing: it begins to take touches.</summary>
    public static void OnClickWithSound(this Graphic graphic, Action onClick)
    {
        graphic.TakesTouch = true;
        graphic.Object.GetOrAddComponent<Touchable>().Clicked.Do(_ => PlayClick()).Subscribe(_ => onClick()).AddTo(graphic);
    }

    public static Observable<Unit> OnClickWithSoundAsObservable(this Button button) => button.Clicked.Do(_ => PlayClick());

    static void PlayClick() => ApplicationFacade.Instance.SendNotification(ApplicationFacade.PLAY_NORMAL_CLICK);
}
