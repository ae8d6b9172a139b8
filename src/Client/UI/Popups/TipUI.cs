using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>A bubble beside what it speaks of, with an arrow to it. It stays inside the window.</summary>
public abstract class TipUI : UIBase
{
    // From the edge of the window, and from the end of the bubble to its arrow.
    const float Margin = 24, ArrowInset = 60;

    public SceneObject contentRoot;
    public Image imgFlag;

    (Vector2 Min, Vector2 Max) mBounds;

    /// <summary>Points at a place of the interface from above or from below. Side 1 leads the bubble left, -1 right.</summary>
    protected void PointAt(Vector3 worldPos, bool towardDown, int side = 0)
    {
        Layout.Rebuild(contentRoot);
        var (at, size) = (new Vector2(worldPos.X, worldPos.Y) * Screen.UnitsPerWorld, contentRoot.Rect.Size);
        var arrow = imgFlag.Rect.Size.Y;
        var room = Vector2.Max(Vector2.Zero, (Screen.CanvasSize - size) / 2 - new Vector2(Margin));
        var middle = at + new Vector2(-side * (size.X / 2 - ArrowInset), (size.Y / 2 + arrow) * (towardDown ? -1 : 1));
        middle = Vector2.Clamp(middle, -room, room);
        Place(contentRoot.Rect, middle);
        Place(imgFlag.Rect, new(at.X, middle.Y + (size.Y + arrow) / 2 * (towardDown ? 1 : -1)));
        imgFlag.Transform.LocalScale = new(1, towardDown ? -1 : 1, 1);
        mBounds = (middle - size / 2, middle + size / 2);
    }

    protected bool IsInside(Touch touch)
    {
        var at = Screen.ScreenToWorld(touch.Position) * Screen.UnitsPerWorld;
        return at.X > mBounds.Min.X && at.Y > mBounds.Min.Y && at.X < mBounds.Max.X && at.Y < mBounds.Max.Y;
    }

    protected override void OnCreated() =>
        (currentUIType.type, currentUIType.lucenyType) = (UIFormType.PopUp, UIFormLucenyType.None);

    static void Place(RectTransform rect, Vector2 middle)
    {
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = new(.5f);
        rect.AnchoredPosition = middle;
    }
}
