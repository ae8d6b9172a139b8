using OrvEngine;

namespace OrvGame;

/// <summary>The map of all chapters, and the way from one to the next.</summary>
public sealed class MapUI : UIBase
{
    public Button backBtn;
    public MapDragController mapDragCtrl;
    public SceneObject clickMaskObj, centerContainer;
    public Image mapEnterBlackMask;

    /// <summary>The lands in the order of their chapters; none before the map is first opened.</summary>
    public MapChapterItem[] chapterItems { get; set; } = [];

    public float scaleTweenDuration { get; set; }
    public float scaleTweenInitValue { get; set; }
    public Curve scaleTweenCurve { get; set; } = new();
    public float fadeTweenDuration { get; set; }
    public Curve fadeTweenCurve { get; set; } = new();

    /// <summary>Lands are made from the farthest to the nearest, so that near ones cover far ones.</summary>
    public void SortMapChapterArray() => Array.Sort(chapterItems, (one, other) => one.chapterID.CompareTo(other.chapterID));

    /// <summary>Brings the map closer out of the dark.</summary>
    public void PlayEnter()
    {
        Tweens.Kill(centerContainer);
        CoverBeforeEnter();
        mapEnterBlackMask.TweenFade(0, fadeTweenDuration, fadeTweenCurve.Evaluate, centerContainer);
        centerContainer.Transform.TweenScale(1, scaleTweenDuration, scaleTweenCurve.Evaluate, centerContainer);
    }

    public void CoverBeforeEnter()
    {
        centerContainer.Transform.LocalScale = new(scaleTweenInitValue);
        mapEnterBlackMask.Colour = mapEnterBlackMask.Colour.Fade(1);
    }

    protected override void OnCreated()
    {
        currentUIType.type = UIFormType.Window;
        currentUIType.lucenyType = UIFormLucenyType.ImPenetrable;
    }
}
