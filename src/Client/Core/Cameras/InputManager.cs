using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>Somebody who is moved by hand: a map, the battlefield.</summary>
public interface IBaseGesture
{
    /// <summary>A step of a drag in pixels: where the finger was, less where it is.</summary>
    bool Move(Vector2 screenOffset);

    /// <summary>A tap, when the finger has left.</summary>
    void OnHit(Vector2 screenPos);

    /// <summary>Fingers spread by so many pixels, or the wheel turned.</summary>
    void Scale(float offset);

    void MoveEnd();

    /// <summary>Also takes what begins over the interface.</summary>
    bool IsSupportUI();
}

/// <summary>Turns touches and the mouse into gestures for the one who has registered last.</summary>
public sealed class InputManager : ComponentSingleton<InputManager>
{
    const float TouchThreshold = 5, MouseThreshold = 0.1f;
    const int Nobody = -1;

    IBaseGesture? baseGesture;
    Vector2 lastPanPosition;
    int panFingerId = Nobody;
    bool moved, isOverUI;
    float? lastZoomDistance;

    /// <summary>While somebody is in here, such as the camp or the tutorial, no gesture reaches anyone.</summary>
    public HashSet<object> HeldBy { get; } = [];

    public void RegisterGesture(IBaseGesture gesture) => baseGesture = gesture;

    public void UnRegisterGesture(IBaseGesture gesture)
    {
        if (baseGesture == gesture) baseGesture = null;
    }

    /// <summary>Whether it is this one's turn; null: nobody's.</summary>
    public bool Serves(IBaseGesture? gesture) => baseGesture == gesture;

    public void Clear() => baseGesture = null;

    protected override void OnUpdate()
    {
        if (baseGesture is not { } gesture || HeldBy.Count > 0) return;
        if (Input.Wheel != 0 && (gesture.IsSupportUI() || PointerEvents.HitAt(Input.MousePosition) == null))
            gesture.Scale(Input.Wheel);
        var touches = Input.Touches;
        if (touches.Count > 0 && touches[0].Phase == TouchPhase.Began)
            isOverUI = touches[0].OverInterface && !gesture.IsSupportUI();
        if (isOverUI) return;
        if (touches.Count == 2)
        {
            var distance = Vector2.Distance(touches[0].Position, touches[1].Position);
            if (lastZoomDistance is { } before) gesture.Scale(distance - before);
            lastZoomDistance = distance;
            panFingerId = Nobody; // the one that stays longer neither taps nor drags
            return;
        }
        lastZoomDistance = null;
        if (touches.Count == 1) Follow(touches[0], gesture);
    }

    // Steps too small to be meant add up until they count.
    void Follow(Touch touch, IBaseGesture gesture)
    {
        if (touch.Phase == TouchPhase.Began)
        {
            (lastPanPosition, panFingerId, moved) = (touch.Position, touch.Id, false);
            return;
        }
        if (touch.Id != panFingerId) return;
        var offset = lastPanPosition - touch.Position;
        // A hand trembles on the mouse, too; once that drags, each of its steps counts.
        var threshold = touch.Id == 0 && moved ? MouseThreshold : TouchThreshold;
        if (offset.LengthSquared() > threshold * threshold)
        {
            moved = true;
            lastPanPosition = touch.Position;
            gesture.Move(offset);
        }
        if (touch.Phase != TouchPhase.Ended) return;
        panFingerId = Nobody;
        if (moved) gesture.MoveEnd();
        else if (!touch.ClicksNothing) gesture.OnHit(touch.Position);
    }
}
