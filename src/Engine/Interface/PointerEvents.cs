using System.Numerics;

namespace OrvEngine;

/// <summary>Finds what is touched and tells it.</summary>
public static class PointerEvents
{
    // A finger trembles, and a mouse clicks as it moves; less than this many canvas units, or pixels, is no drag.
    const float DragDistance = 14, DragPixels = 12;

    // From press to press, and in canvas units: a slow double click is still one, but two clicks a second are two.
    const float DoubleClickSeconds = 0.47f, DoubleClickDistance = 60;

    // Nor is anything read so soon after a slow finger has been lifted.
    const float SecondsToSee = 0.25f;

    // Quick ones that follow belong to the first click, too. Whoever still clicks after that goes on.
    const float LongestBurst = 1;

    // What ends at the edge of the canvas may miss it by this much.
    const float Rounding = 0.01f;

    static readonly Dictionary<int, PointerEvent> sTouches = [];
    static object? sClicked;
    static Vector2 sClickedAt;
    static double sClickedWhen = double.NegativeInfinity, sDeafUntil = double.NegativeInfinity;

    /// <summary>Off: the interface hears nothing at all.</summary>
    public static bool Enabled { get; set; } = true;

    /// <summary>The thing in front at this pixel, or none.</summary>
    public static Graphic? HitAt(Vector2 pixel) => AllAt(pixel).FirstOrDefault();

    /// <summary>Everything at this pixel that takes touches, the front first.</summary>
    public static IEnumerable<Graphic> AllAt(Vector2 pixel)
    {
        var world = Screen.ScreenToWorld(pixel);
        var edge = Screen.CanvasSize.X / 2 / Screen.UnitsPerWorld - Rounding;
        var beside = MathF.Abs(world.X) > edge;
        world.X = Math.Clamp(world.X, Rounding - edge, edge - Rounding);
        var drawn = InterfaceTree.Collect();
        for (var i = drawn.Count - 1; i >= 0; i--)
        {
            var (graphic, _, clip, _) = drawn[i];
            if (!graphic.TakesTouch || !clip.Contains(world) || !graphic.IsHit(world)) continue;
            if ((!beside || Spans(graphic, edge)) && Listens(graphic)) yield return graphic;
        }
    }

    /// <summary>The buttons under the mouse stand for something else from now on, which a second click does not mean.</summary>
    public static void ForgetClicked() => sClicked = new();

    /// <summary>Whoever clicks twice means what he saw: a second press does nothing to what the first click has brought there.</summary>
    internal static bool IsSecondClickOfAnother(Vector2 pixel) => Time.SeenNow < sDeafUntil &&
        Vector2.Distance(sClickedAt, pixel) < DoubleClickDistance * Screen.Scale && ThingAt(sClickedAt) != sClicked;

    internal static void Dispatch(IReadOnlyList<Touch> touches, Vector2 mouse, float wheel)
    {
        for (var i = 0; i < touches.Count; i++)
        {
            var touch = touches[i];
            if (touch.Phase == TouchPhase.Began) Faults.Guard(touch, Down);
            else if (sTouches.TryGetValue(touch.Id, out var known)) Faults.Guard(known, Follow);
        }
        if (wheel != 0 && Enabled && HitAt(mouse)?.Object.GetInParents<IWheel>() is { } turned)
            Faults.Guard((turned, wheel), static turn => turn.turned.OnWheel(turn.wheel));
    }

    internal static void Clear()
    {
        sTouches.Clear();
        sClickedWhen = sDeafUntil = double.NegativeInfinity;
        Enabled = true;
    }

    // What covers the whole width of the canvas is drawn across a wider window, too.
    static bool Spans(Graphic graphic, float edge) =>
        ClipRect.Of(graphic.Rect) is var box && box.Min.X <= -edge && box.Max.X >= edge;

    static bool Listens(Graphic graphic)
    {
        for (Transform? at = graphic.Transform; at != null; at = at.Parent)
            if (at.GetComponent<CanvasGroup>() is { TakesTouches: false } || at.GetComponent<Canvas>() is { TakesTouches: false })
                return false;
        return true;
    }

    static void Down(Touch touch)
    {
        var pressed = HitAt(touch.Position)?.Object;
        touch.OverInterface = pressed != null;
        touch.ClicksNothing = IsSecondClickOfAnother(touch.Position);
        if (touch.ClicksNothing)
            sDeafUntil = Math.Max(sDeafUntil, Math.Min(Time.SeenNow + DoubleClickSeconds, sClickedWhen + LongestBurst));
        if (!Enabled) return;
        var started = new PointerEvent
        {
            Touch = touch,
            Since = Time.SeenNow,
            Pressed = ThingOf(pressed),
            Over = pressed,
            DownBy = pressed?.GetInParents<IPointerDown>(),
            ExitBy = pressed?.GetInParents<IPointerExit>(),
            UpBy = pressed?.GetInParents<IPointerUp>(),
            ClickBy = pressed?.GetInParents<IPointerClick>(),
            DragBy = DragAbove(pressed),
        };
        if (touch.ClicksNothing) started.DownBy = null;
        sTouches[touch.Id] = started;
        started.DragBy?.OnTouched(started);
        if (started.DownBy is { } down && IsThere(down)) down.OnPointerDown(started);
    }

    static void Follow(PointerEvent known)
    {
        var touch = known.Touch;
        if (touch.Delta != Vector2.Zero && known.ExitBy is { } left && !Reaches(touch, left))
        {
            known.ExitBy = null;
            if (IsThere(left)) left.OnPointerExit(known);
        }
        if (touch.Delta != Vector2.Zero && known.DragBy is { } drag && IsThere(drag))
        {
            if (known.Dragging) drag.OnDrag(known);
            else if (Vector2.Distance(touch.Start, touch.Position) > MathF.Max(DragDistance * Screen.Scale, DragPixels))
            {
                known.Dragging = true;
                // A press that turns into the drag of something else, such as the list below a button, is no click.
                if (!ReferenceEquals(drag, known.ClickBy)) touch.ClicksNothing = true;
                drag.OnBeginDrag(known);
                known.DragBy.OnDrag(known);
            }
        }
        if (touch.Phase != TouchPhase.Ended) return;
        sTouches.Remove(touch.Id);
        known.Over = HitAt(touch.Position)?.Object;
        if (known.UpBy is { } up && IsThere(up)) up.OnPointerUp(known);
        if (known.Dragging && known.DragBy is { } dragged && IsThere(dragged)) dragged.OnEndDrag(known);
        if (touch.ClicksNothing || !Enabled) return;
        // Also when something else has come under the finger meanwhile: the next press does not mean that, either.
        (sClicked, sClickedAt, sClickedWhen) = (known.Pressed, touch.Start, known.Since);
        sDeafUntil = Math.Max(known.Since + DoubleClickSeconds, Time.SeenNow + SecondsToSee);
        if (!ReferenceEquals(known.Over?.GetInParents<IPointerClick>(), known.ClickBy)) return;
        if (known.ClickBy is not { } click || !IsThere(click)) return;
        Input.TextTarget?.KeepComposed();
        click.OnPointerClick(known);
    }

    static object? ThingAt(Vector2 pixel) => ThingOf(HitAt(pixel)?.Object);

    static object? ThingOf(SceneObject? hit) => (object?)hit?.GetInParents<IPointerClick>() ?? hit;

    // A list that is off leaves the finger to the one around it.
    static IDrag? DragAbove(SceneObject? at)
    {
        var drag = at?.GetInParents<IDrag>();
        return drag is Component { Running: false } off ? DragAbove(off.Transform.Parent?.Object) : drag;
    }

    static bool Reaches(Touch touch, IPointerExit thing) =>
        ReferenceEquals(HitAt(touch.Position)?.Object.GetInParents<IPointerExit>(), thing);

    static bool IsThere(object handler) => handler is Component { Running: true };
}
