using System.Numerics;
using R3;

namespace OrvEngine;

/// <summary>A window on a content that finger or wheel move. It runs on after a push and springs back at its ends.</summary>
public class ScrollView : Component, IDrag, IWheel
{
    /// <summary>How far one step of the mouse wheel moves it, in canvas units.</summary>
    public const float WheelStep = 120;

    // A push keeps this share of its speed after a second, and ends when it is slow.
    const float KeptSpeed = 0.135f, SlowestSpeed = 8;

    // From this speed on a tap halts it.
    const float RunningSpeed = 200;

    // Beyond its ends it brakes harder, gives way to a finger only so much, and is soon back.
    const float EndBrake = 12, Give = 1.1f, SpringSeconds = 0.1f;

    // A finger that rests takes back the push that it would have given.
    const float RestBrake = 10;

    readonly Subject<Vector2> mMoved = new();
    readonly Subject<PointerEvent> mDragBegan = new(), mDragged = new(), mDragEnded = new();
    readonly Subject<float> mWheeled = new();
    Vector2 mAt, mSpeed;

    /// <summary>With the new place, after each movement by finger, spring, push or code.</summary>
    public Observable<Vector2> Moved => mMoved;

    public Observable<PointerEvent> DragBegan => mDragBegan;

    public Observable<PointerEvent> Dragged => mDragged;

    public Observable<PointerEvent> DragEnded => mDragEnded;

    /// <summary>After the mouse wheel has moved it, or tried to.</summary>
    public Observable<float> Wheeled => mWheeled;

    /// <summary>Holds what moves; as large as the window on it.</summary>
    public RectTransform Content { get; internal set; } = null!;

    public bool Horizontal { get; set; }

    public bool Vertical { get; set; } = true;

    /// <summary>Begins at the lower edge and grows upwards, as a chat does; its place is measured from there.</summary>
    public bool Upwards { get; set; }

    /// <summary>How far the content has moved out past the left and upper edge.</summary>
    public Vector2 At
    {
        get => mAt;
        set
        {
            if (mAt == value) return;
            mAt = value;
            Place();
            mMoved.OnNext(value);
        }
    }

    /// <summary>Canvas units per second.</summary>
    public Vector2 Speed
    {
        get => mSpeed;
        set => mSpeed = value;
    }

    public bool Dragging { get; private set; }

    public Vector2 ViewSize => Object.Rect.Size;

    /// <summary>How far it can move before it meets its end.</summary>
    public Vector2 Range => Vector2.Max(Vector2.Zero, ContentSize - ViewSize);

    /// <summary>What the content measures, from its upper left corner to the farthest visible child.</summary>
    public virtual Vector2 ContentSize
    {
        get
        {
            var size = Vector2.Zero;
            // This is asked in every frame, and an enumerator would be garbage.
            for (var i = 0; i < Content.Children.Count; i++)
            {
                if (Content.Children[i] is not RectTransform { Object.Active: true } rect) continue;
                var place = rect.LocalPosition;
                var corner = new Vector2(place.X, place.Y) + rect.Corner - Content.Corner;
                // What stretches with the view says nothing about the content.
                if (rect.AnchorMin.X == rect.AnchorMax.X) size.X = MathF.Max(size.X, corner.X + rect.Size.X);
                if (rect.AnchorMin.Y == rect.AnchorMax.Y) size.Y = MathF.Max(size.Y, Content.Size.Y - corner.Y);
            }
            return size;
        }
    }

    /// <summary>The nearest place at which it can rest.</summary>
    public virtual Vector2 Limit(Vector2 at) => Vector2.Clamp(at, Vector2.Zero, Range);

    /// <summary>The place at which a thing of the content is in the middle of the view, as far as the ends allow.</summary>
    public Vector2 PlaceOf(RectTransform item)
    {
        var middle = Content.ToLocal(item.Middle);
        var fromCorner = new Vector2(middle.X - Content.Corner.X, Content.Corner.Y + Content.Size.Y - middle.Y);
        return Limit(fromCorner - ViewSize / 2);
    }

    public void Stop() => mSpeed = Vector2.Zero;

    // A tap that halts a running list means nothing else.
    public void OnTouched(PointerEvent touch)
    {
        if (mSpeed.Length() > RunningSpeed) touch.Touch.ClicksNothing = true;
        Stop();
    }

    public void OnBeginDrag(PointerEvent touch)
    {
        // A push across this view's way is for the view around it.
        var way = touch.Position - touch.Touch.Start;
        var along = MathF.Abs(way.X) > MathF.Abs(way.Y) ? Horizontal : Vertical;
        var other = along && Enabled ? null : Transform.Parent?.Object.GetInParents<IDrag>();
        if (other != null) touch.HandOver(other);
        Dragging = other == null && Enabled;
        if (Dragging) mDragBegan.OnNext(touch);
    }

    public void OnDrag(PointerEvent touch)
    {
        if (!Dragging) return;
        var way = Allowed(new(-touch.Delta.X, touch.Delta.Y * Down));
        var past = Past();
        At += new Vector2(Held(way.X, past.X, ViewSize.X), Held(way.Y, past.Y, ViewSize.Y));
        if (Time.RealDelta > 0) mSpeed = Vector2.Lerp(mSpeed, way / Time.RealDelta, 0.5f);
        mDragged.OnNext(touch);
    }

    public void OnEndDrag(PointerEvent touch)
    {
        if (!Dragging) return;
        Dragging = false;
        mDragEnded.OnNext(touch);
    }

    public void OnWheel(float steps)
    {
        // A row leaves the wheel to the list that it lies in.
        var around = Transform.Parent?.Object.GetInParents<ScrollView>();
        if (!Enabled || !Vertical && around?.Range.Y > 0)
        {
            around?.OnWheel(steps);
            return;
        }
        Stop();
        var way = Vertical ? new Vector2(0, -steps * WheelStep * Down) : new(-steps * WheelStep, 0);
        At = Limit(At + way);
        mWheeled.OnNext(steps);
    }

    protected internal override void OnUpdate()
    {
        if (Dragging)
        {
            mSpeed *= MathF.Pow(KeptSpeed, Time.RealDelta * RestBrake);
            return;
        }
        var past = Past();
        if (mSpeed == Vector2.Zero && past == Vector2.Zero) return;
        var next = mAt;
        (next.X, mSpeed.X) = Run(mAt.X, mSpeed.X, past.X);
        (next.Y, mSpeed.Y) = Run(mAt.Y, mSpeed.Y, past.Y);
        At = next;
    }

    protected internal override void OnDisabled()
    {
        Dragging = false;
        Stop();
    }

    protected internal override void OnDestroyed()
    {
        mMoved.Dispose();
        mDragBegan.Dispose();
        mDragged.Dispose();
        mDragEnded.Dispose();
        mWheeled.Dispose();
    }

    /// <summary>Puts the content where <see cref="At"/> says.</summary>
    protected virtual void Place() => MoveContent();

    /// <summary>Moves the window as its content did, so that nothing seems to move.</summary>
    protected void Shift(Vector2 way)
    {
        mAt += way;
        MoveContent();
    }

    float Down => Upwards ? -1 : 1;

    void MoveContent() => Content.AnchoredPosition = new(-mAt.X, mAt.Y * Down);

    // How far it is beyond its ends.
    Vector2 Past() => mAt - Limit(mAt);

    static (float At, float Speed) Run(float at, float speed, float past)
    {
        var seconds = Time.RealDelta;
        if (past != 0)
        {
            // Beyond its end it brakes hard and goes home, most of the way at once.
            speed *= MathF.Pow(KeptSpeed, seconds * EndBrake);
            if (MathF.Abs(past) < 0.5f && MathF.Abs(speed) < SlowestSpeed) return (at - past, 0);
            return (at + speed * seconds - past * (1 - MathF.Exp(-seconds / SpringSeconds)), speed);
        }
        at += speed * seconds;
        speed *= MathF.Pow(KeptSpeed, seconds);
        return (at, MathF.Abs(speed) < SlowestSpeed ? 0 : speed);
    }

    // The farther it is pulled past its end, the less it follows.
    static float Held(float way, float past, float size) =>
        past == 0 || way * past < 0 ? way : way / MathF.Pow(1 + MathF.Abs(past) * Give / MathF.Max(1, size), 2);

    Vector2 Allowed(Vector2 way) => new(Horizontal ? way.X : 0, Vertical ? way.Y : 0);
}

/// <summary>Catches fingers between the things of a scroll view. Where nothing is to scroll they pass through.</summary>
sealed class ScrollArea : Graphic
{
    public override bool IsHit(Vector3 world) => GetComponent<ScrollView>()!.Range != Vector2.Zero && base.IsHit(world);
}
