/*
 * Turns pointer events into tap and drag events for its subscribers; a click that belongs to a
 * drag is not reported as a tap.
 */
using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>Tells taps from swipes to the side, in canvas units.</summary>
public sealed class Swipe : Component, IPointerClick, IDrag
{
    public event Action<Vector3>? Tapped;
    public event Action<float>? Moved;
    public event Action? Began, Ended;

    public void OnPointerClick(PointerEvent touch)
    {
        if (!touch.Dragging) Tapped?.Invoke(touch.World);
    }

    public void OnBeginDrag(PointerEvent touch)
    {
        touch.Touch.ClicksNothing = true;
        Began?.Invoke();
    }

    /// <summary>
    /// Passes on the horizontal step since the last event, so vertical movement turns nothing.
    /// </summary>
    public void OnDrag(PointerEvent touch) => Moved?.Invoke(touch.Delta.X);

    public void OnEndDrag(PointerEvent touch) => Ended?.Invoke();
}
