/*
 * Shows the home page at different points of progress, with its coin bar, its bubbles and the
 * chest that fills while the player is away. Most states come from the cleared levels and a
 * restarted clock; Bubbles also calls the page's own animations directly.
 */
using OrvEngine;

namespace OrvTour;

sealed class HomeTour : Tour
{
    public void Page()
    {
        AtHome(clearedLevels: 2);
        See<MainChromeUI>();
        Press("coinAddBtn");
        See<UITopMessagePopup>("locked", after: .5);
    }

    public void LateGame()
    {
        AtHome(clearedLevels: 120, (Coins, 88_888_888), (Prisms, 888_888));
        See<CoinUI>();
    }

    public void Bubbles()
    {
        AtHome(clearedLevels: 24);
        Press("bubbleBtn");
        See<HomePage>("amount lifted");
        var home = Scenes.Find<HomePage>()!;
        // Starts the flight from the place of the current level, and the hero button updates its
        // state through the callback. With 24 levels cleared the player stands at stage 25, so
        // showing 26 moves the strip one step on.
        home.heroButton.FlyIn(home.levelStrip.CurrentItem.Transform.Position, home.heroButton.UpdateState);
        home.levelStrip.ShowLevel(26);
        See<HomePage>("burst", after: .42);
        See<HomePage>("landed", after: .33);
    }

    public void WarChest()
    {
        AtHome(clearedLevels: 30);
        StartAgain(later: TimeSpan.FromHours(17)); // with a March Pass it holds 16
        UntilHome();
        // The chest must have reached its full state before the page is left and entered again.
        Until(() => Scenes.Find<HomeBattleTimeLine>()!.mState == OfflineBoxState.Idle_MaxOfflineDuration);
        // The troops stand around it when the player comes back to the page.
        Press(MainChromeTap.Card);
        Press(MainChromeTap.Home);
        See<HomePage>("full", after: 3);
        Press("boxButton");
        See<HomePageGoldCollect>();
        Press("closeButton");
        Press("buyIdleBtn");
        See<BuyIdleRewardUI>();
    }
}
