/*
 * Opens the quarters and the challenges with 5, 29 and 61 cleared levels, so that the same two
 * pages appear locked, partly open and open. The last stop also scrolls the challenges and folds
 * the bars of the home page.
 */
namespace OrvTour;

/// <summary>The quarters and the challenges, and the bars that lead to every feature.</summary>
sealed class HubsTour : Tour
{
    public void Locked()
    {
        AtHome(clearedLevels: 5);
        Press(MainChromeTap.Venture);
        See<VenturesPage>();
        Press(MainChromeTap.Challenge);
        See<ChallengePage>();
    }

    public void HalfOpened()
    {
        AtHome(clearedLevels: 29);
        Press(MainChromeTap.Venture);
        See<VenturesPage>();
        Press(MainChromeTap.Challenge);
        See<ChallengePage>();
    }

    public void Opened()
    {
        AtHome(clearedLevels: 61, player =>
        {
            // Gives the player a standing in the ring with 1250 points before the challenges page
            // is opened.
            player.Stand("arena", points: 1250);
            player.JoinTriad();
        });
        Press(MainChromeTap.Venture);
        See<VenturesPage>(after: 3);
        Press(MainChromeTap.Challenge);
        See<ChallengePage>();
        Drag("challengeItems4", 0, 600);
        See<ChallengePage>("Rings");
        Press(MainChromeTap.Home);
        See<HomePage>();
        Press("hideBtn");
        See<HomePage>("Folded");
    }
}
