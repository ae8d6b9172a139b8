using R3;

namespace OrvEngine;

/// <summary>Lets code hear the clicks on any graphic. A press on it is none on what lies around.</summary>
public sealed class Touchable : Component, IPointerDown, IPointerClick
{
    readonly Subject<PointerEvent> mClicked = new();

    public Observable<PointerEvent> Clicked => mClicked;

    public void OnPointerDown(PointerEvent touch) { }

    public void OnPointerClick(PointerEvent touch) => mClicked.OnNext(touch);

    protected internal override void OnDestroyed() => mClicked.Dispose();
}
