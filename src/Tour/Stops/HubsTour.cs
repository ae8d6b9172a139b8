namespace OrvTour;

/// <summary>The quarters and the challenges, and the bars that lead to every feature.</summary>
sealed class HubsTour : Tour
{
    public void Locked()
    {
        AtHome(clearedLevels: 5);
        Press("buttonList4");
        See<VenturesPage>();
        Press("buttonList5");
        See<ChallengePage>();
    }

    public void HalfOpened()
    {
        AtHome(clearedLevels: 29);
        Press("buttonList4");
        See<VenturesPage>();
        Press("buttonList5");
        See<ChallengePage>();
    }

    public void Opened()
    {
        AtHome(clearedLevels: 61, player =>
        {
            player.Stand("arena", points: 1250);
            player.JoinTriad();
        });
        Press("buttonList4");
        See<VenturesPage>(after: 3);
        Press("buttonList5");
        See<ChallengePage>();
        Drag("challengeItems4", 0, 600);
        See<ChallengePage>("Rings");
        Press("buttonList3");
        See<HomePage>();
        Press("hideBtn");
        See<HomePage>("Folded");
    }
}
