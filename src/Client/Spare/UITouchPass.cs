using OrvEngine;

namespace OrvGame;

/// <summary>Lies over other things and takes no touch away from them: whatever lies next below hears it.</summary>
public sealed class UITouchPass : Component, IPointerDown, IPointerUp, IPointerClick, IDrag
{
    // Who has been dragged from the beginning goes on being dragged.
    IDrag? mDragged;

    public void OnPointerDown(PointerEvent touch) => Below<IPointerDown>(touch)?.OnPointerDown(touch);

    public void OnPointerUp(PointerEvent touch) => Below<IPointerUp>(touch)?.OnPointerUp(touch);

    public void OnPointerClick(PointerEvent touch) => Below<IPointerClick>(touch)?.OnPointerClick(touch);

    public void OnTouched(PointerEvent touch) => (mDragged = Below<IDrag>(touch))?.OnTouched(touch);

    public void OnBeginDrag(PointerEvent touch) => mDragged?.OnBeginDrag(touch);

    public void OnDrag(PointerEvent touch) => mDragged?.OnDrag(touch);

    public void OnEndDrag(PointerEvent touch)
    {
        mDragged?.OnEndDrag(touch);
        mDragged = null;
    }

    // What is not interested ends the way, and so does another one that would pass it on.
    T? Below<T>(PointerEvent touch) where T : class
    {
        var next = PointerEvents.AllAt(touch.Position).FirstOrDefault(graphic => graphic.Object != Object);
        return next?.Object.GetInParents<T>() is var found and not UITouchPass ? found : null;
    }
}
