using OrvEngine;

namespace OrvGame;

/// <summary>Brings a thing of a scroll view to its middle.</summary>
public static class ScrollViewNavigation
{
    const float Seconds = 0.8f;

    public static void Navigate(this ScrollView view, RectTransform item) => view.TweenScroll(view.PlaceOf(item), Seconds);
}
