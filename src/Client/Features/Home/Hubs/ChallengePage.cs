using OrvEngine;

namespace OrvGame;

/// <summary>The modes beside the road, as a list of tiles under two headings.</summary>
[MainPage(MainChromeTap.Challenge)]
public sealed class ChallengePage : UIBase
{
    public ScrollView scrollRect;
    public List<ChallengeItem> challengeItems;
    public RectTransform secondHeading;

    /// <summary>Puts the second heading after this many tiles.</summary>
    public void SplitAfter(int tiles) => secondHeading.SiblingIndex = tiles + 1;

    /// <summary>Brings a tile into the middle, and may hold the list there.</summary>
    public void LockOn(ChallengeItem tile, bool holds)
    {
        Layout.Rebuild(scrollRect.Object);
        scrollRect.Stop();
        scrollRect.At = scrollRect.PlaceOf(tile.Object.Rect);
        scrollRect.Enabled = !holds;
    }

    protected override void OnCreated() =>
        (currentUIType.type, currentUIType.lucenyType) = (UIFormType.Fixed, UIFormLucenyType.ImPenetrable);
}
