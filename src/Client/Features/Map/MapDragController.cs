using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>Lets the player pull the map around. It follows the finger and stops with it, and never leaves the window.</summary>
public sealed class MapDragController : Component, IBaseGesture, IDrag
{
    public SceneObject chapterItemContainer, flagItemContainer;

    Vector2 mLimit, mCanvas;
    bool mIsLockMove;

    /// <summary>What stays free below the map.</summary>
    public float mMapBottomOffset { get; set; } = 155;

    RectTransform mMapMainRect => Object.Rect;

    public void Init()
    {
        SetMoveLock(false);
        InputManager.Instance.RegisterGesture(this);
        Fit();
    }

    public void UnRegisterGesture()
    {
        if (!InputManager.IsNull()) InputManager.Instance.UnRegisterGesture(this);
    }

    public void SetMoveLock(bool isLock) => mIsLockMove = isLock;

    /// <summary>Shifts the map so that what lies this far from the middle comes there, as far as the edges allow.</summary>
    public void MoveToTarget(Vector2 targetOffset, float duration)
    {
        Tweens.Kill(this);
        var from = mMapMainRect.AnchoredPosition;
        void Step(float share) => mMapMainRect.AnchoredPosition = ClampMovePoint(from - targetOffset * share);
        if (duration > 0) Tweens.Run(duration, Step, Ease.Linear, this);
        else Step(1);
    }

    public Vector2 ClampMovePoint(Vector2 pos)
    {
        var half = mMapBottomOffset / 2;
        var x = Math.Clamp(pos.X, -mLimit.X, mLimit.X);
        return new(x, mLimit.Y + half < 0 ? half : Math.Clamp(pos.Y, -mLimit.Y, mLimit.Y + mMapBottomOffset));
    }

    public bool Move(Vector2 screenOffset)
    {
        if (mIsLockMove) return false;
        mMapMainRect.AnchoredPosition = ClampMovePoint(mMapMainRect.AnchoredPosition - screenOffset / Screen.Scale);
        return true;
    }

    public void OnHit(Vector2 screenPos) { }

    public void Scale(float offset) { }

    public void MoveEnd() { }

    public bool IsSupportUI() => true;

    // Being here to be dragged, the map keeps a pull that begins on a flag from also tapping it.
    void IDrag.OnBeginDrag(PointerEvent touch) { }

    void IDrag.OnDrag(PointerEvent touch) { }

    void IDrag.OnEndDrag(PointerEvent touch) { }

    // The window may change its shape while the map is open.
    protected override void OnUpdate()
    {
        if (mCanvas == Screen.CanvasSize) return;
        Fit();
        mMapMainRect.AnchoredPosition = ClampMovePoint(mMapMainRect.AnchoredPosition);
    }

    // A map that is too low for the window grows, and can then only be pulled sideways.
    void Fit()
    {
        mCanvas = Screen.CanvasSize;
        var half = mMapMainRect.Size / 2;
        mLimit = Vector2.Max(half - mCanvas / 2, new(0, float.MinValue));
        var missing = -(mLimit.Y + mMapBottomOffset / 2);
        var scale = missing > 0 ? 1 + missing / half.Y : 1;
        mMapMainRect.LocalScale = new(scale);
        mLimit.X *= scale;
    }
}
