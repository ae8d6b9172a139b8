using R3;

namespace OrvEngine;

/// <summary>Lets code hear the touches of any graphic.</summary>
public sealed class Touchable : Component, IPointerDown, IPointerUp, IPointerClick
{
    readonly Subject<PointerEvent> mDown = new(), mUp = new(), mClicked = new();

    public Observable<PointerEvent> Down => mDown;

    public Observable<PointerEvent> Up => mUp;

    public Observable<PointerEvent> Clicked => mClicked;

    public void OnPointerDown(PointerEvent touch) => mDown.OnNext(touch);

    public void OnPointerUp(PointerEvent touch) => mUp.OnNext(touch);

    public void OnPointerClick(PointerEvent touch) => mClicked.OnNext(touch);

    protected internal override void OnDestroyed()
    {
        mDown.Dispose();
        mUp.Dispose();
        mClicked.Dispose();
    }
}
