namespace OrvGame;

/// <summary>How many tabs of the special offers lie outside their row.</summary>
public static class OfferTabs
{
    public const float ITEM_WIDTH = 300, ITEM_SPACING = 10, Step = ITEM_WIDTH + ITEM_SPACING;

    /// <summary>A tab may stick out this far on the right before it counts as hidden.</summary>
    const float RIGHT_RED_OFFSET = 35;

    public static (int Left, int Right) Hidden(int tabs, float rowWidth, float scrolled)
    {
        var overflow = tabs * Step - ITEM_SPACING - rowWidth;
        return overflow <= 0 ? (0, 0) : (TabsIn(scrolled - ITEM_WIDTH), TabsIn(overflow - scrolled - RIGHT_RED_OFFSET));
    }

    static int TabsIn(float length) => length > 0 ? (int)(length / Step) + 1 : 0;
}
