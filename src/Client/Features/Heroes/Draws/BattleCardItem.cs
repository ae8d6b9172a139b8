/*
 * Keeps a card's place on the ring and turns it into position, size, brightness and opacity
 * whenever the ring moves.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>One of the cards on the ring.</summary>
public sealed class BattleCardItem : Component
{
    public Image touchArea, picture;
    public SceneObject select;
    public Text stars;

    CanvasGroup mCanvasGroup = null!;

    public RingPlace Place { get; private set; }

    public void SetItemData(int index)
    {
        // Place has to be 0 before the shift, since UpdateItemPos adds to it: index 3 lands at
        // 1350, drawn at x -450.
        Place = new(0);
        UpdateItemPos(index * RingPlace.Apart);
        select.Active = false;
        stars.Value = $"{index + 1}";
    }

    public void UpdateItemPos(float way)
    {
        Place = Place.Move(way);
        Object.Rect.AnchoredPosition = Place.Place;
        Transform.LocalScale = new(Place.Scale);
        touchArea.Colour = picture.Colour = new(Place.Light, Place.Light, Place.Light);
        mCanvasGroup.Alpha = Place.Alpha;
        if (Place.IsBehind) Transform.SetAsFirstSibling();
    }

    protected override void OnCreated() => mCanvasGroup = Object.GetOrAddComponent<CanvasGroup>();
}
