using OrvEngine;

namespace OrvGame;

/// <summary>The page of a market: its keeper, and shelves of goods.</summary>
public sealed class TarnstoneShopUI : UISubPage
{
    const int Keeper = 2111201, IdlesBeforePerformance = 3;
    const string FLAG_SPIN_IDLE = "idle", FLAG_SPIN_PERFORMANCE = "ui_show";
    const float CONTENTLINE_START_HEIGHT = -419, CONTENTLINE_INSERT_HEIGHT = -40;

    public Countdown resetTimeTxt;
    public Text welcomeTxt;
    public LoopGrid loopGridView;
    public ListPoolComponent shelves;
    public UnitStage heroSkeleton;

    float mIdleSeconds;
    bool mHasShelves;

    /// <summary>One below each row of goods. They are put up once, and stay for the other markets.</summary>
    public void LayShelves(int goods)
    {
        if (mHasShelves) return;
        mHasShelves = true;
        for (var row = 0; row <= (goods - 1) / loopGridView.Columns; row++)
        {
            var shelf = shelves.GetNewSceneObject("contentLine", loopGridView.Content);
            shelf.Transform.SetAsFirstSibling();
            shelf.Rect.AnchoredPosition = new(0, CONTENTLINE_START_HEIGHT * (row + 1) + CONTENTLINE_INSERT_HEIGHT * row);
        }
    }

    // The stage clears itself whenever the page is hidden.
    protected override void OnUpdate()
    {
        if (heroSkeleton.Player == null && heroSkeleton.Show(Keeper)) heroSkeleton.Player!.Play(FLAG_SPIN_IDLE);
        if (heroSkeleton.Player is not { } keeper) return;
        mIdleSeconds = keeper.Current?.Name == FLAG_SPIN_IDLE ? mIdleSeconds + Time.Delta : 0;
        if (mIdleSeconds >= IdlesBeforePerformance * keeper.LengthOf(FLAG_SPIN_IDLE)) keeper.Play(FLAG_SPIN_PERFORMANCE);
    }
}
