/*
 * Lays images out round a wheel and turns it by drag, tap or arrow button. The wheel's position is
 * one number, mTurn; PlaceOf derives each item's place from it, and Place turns places into
 * position, size and depth through the three curves. A drag changes the turn directly, while
 * TurnTo tweens it until the chosen item is in front. TurnTo announces that item as the tween
 * starts, and Rest tints the items when it is done.
 */
using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>A few things on a wheel, one of them in front. A finger turns it, and it comes to rest at the nearest.</summary>
public sealed class EnhanceScrollView : Component, IDrag
{
    // A thing's place on the wheel runs from 0 to 1; halfway is the front.
    const float Front = .5f, TurnsPerUnit = .001f, LerpDuration = .2f;

    static readonly Colour sAside = new(.5f, .5f, .5f, 1);

    public List<Image> listEnhanceItems;
    public Button leftBtn, rightBtn;

    float mTurn;
    int mCenter;
    bool mCanChangeItem = true;

    public Curve positionCurve { get; set; } = new();

    public Curve scaleCurve { get; set; } = new();

    /// <summary>How far in front a thing is drawn at each place, from 0 to 1.</summary>
    public Curve depthCurve { get; set; } = new((0, 0), (Front, 1), (1, 0));

    public float cellWidth { get; set; } = 100;

    public int startCenterIndex { get; set; }

    int Count => listEnhanceItems.Count;

    public void OnBeginDrag(PointerEvent touch) { }

    public void OnDrag(PointerEvent touch) => OnDragEnhanceViewMove(touch.Delta);

    public void OnEndDrag(PointerEvent touch) => OnDragEnhanceViewEnd();

    public void OnDragEnhanceViewMove(Vector2 delta)
    {
        if (delta.X == 0) return;
        Tweens.Kill(this);
        Place(mTurn + delta.X * TurnsPerUnit);
    }

    /// <summary>
    /// Measures from where the drag has left the wheel, so the nearest may be the old centre; it is
    /// announced even then.
    /// </summary>
    public void OnDragEnhanceViewEnd() => TurnTo(Enumerable.Range(0, Count).MinBy(item => MathF.Abs(WayToFront(item))));

    protected override void OnStart()
    {
        foreach (var (index, item) in listEnhanceItems.Index()) item.OnClickWithSound(() => Choose(index));
        leftBtn.OnClickWithSound(() => Choose((mCenter + Count - 1) % Count, "ascension_left"));
        rightBtn.OnClickWithSound(() => Choose((mCenter + 1) % Count, "ascension_right"));
        if (startCenterIndex < 0 || startCenterIndex >= Count)
        {
            Log.Error("## startCenterIndex < 0 || startCenterIndex >= listEnhanceItems.Count  out of index ##");
            startCenterIndex = (Count - 1) / 2;
        }
        mCenter = startCenterIndex;
        // With mTurn still 0, the way to the front is itself the turn to set.
        Place(WayToFront(mCenter));
        Rest();
    }

    void Choose(int item, string? clickName = null)
    {
        // Taps are ignored until Rest, but the end of a drag gets past this guard because it calls
        // TurnTo directly.
        if (!mCanChangeItem || item == mCenter) return;
        if (clickName != null) TrackingManager.Instance.TrackingClick(clickName);
        TurnTo(item);
    }

    void TurnTo(int item)
    {
        // With three items and mTurn at 0, item 2 lies at .667 and its way is -.167; turning by
        // that puts it at .5.
        var (from, way) = (mTurn, WayToFront(item));
        (mCenter, mCanChangeItem) = (item, false);
        Tweens.Kill(this);
        Tweens.Run(LerpDuration, share => Place(from + way * share), Ease.Linear, owner: this).Completed = Rest;
        Notify(ApplicationFacade.SMELT_UI_SELECT_COLOR, item);
    }

    void Rest()
    {
        mCanChangeItem = true;
        foreach (var (index, item) in listEnhanceItems.Index()) item.Colour = index == mCenter ? Colour.White : sAside;
    }

    // The shorter way round.
    float WayToFront(int item) => Front - PlaceOf(item);

    float PlaceOf(int item)
    {
        // Floor wraps negative turns too: -.2 becomes .8, so mTurn may run on in either direction.
        var place = mTurn + (float)item / Count;
        return place - MathF.Floor(place);
    }

    void Place(float turn)
    {
        mTurn = turn;
        for (var index = 0; index < Count; index++)
        {
            var (item, place) = (listEnhanceItems[index].Rect, PlaceOf(index));
            // A curve value of .5 is the middle; with three items and a cellWidth of 100, a value
            // of 1 gives an X of 150.
            item.AnchoredPosition =
                item.AnchoredPosition with { X = (positionCurve.Evaluate(place) - Front) * cellWidth * Count };
            item.LocalScale = new(scaleCurve.Evaluate(place));
            item.SiblingIndex = (int)(depthCurve.Evaluate(place) * Count);
        }
    }
}
