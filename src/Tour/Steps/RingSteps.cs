namespace OrvTour;

/// <summary>The ways through the screens of the three rings.</summary>
static class RingSteps
{
    /// <summary>From the page to the field, against the weakest of the rivals on offer.</summary>
    public static void MeetRival(this Playthrough game)
    {
        if (!game.Shows<ArenaChallengePanel>()) game.Press("btnChallenge");
        var rows = game.Until<ArenaChallengePanel>().listItems;
        game.Press("btnChallenge", skip: rows.Count - 1);
        game.UntilArmies();
    }

    /// <summary>From the Triad Ring's page to the field, against the best placed of the rivals on offer.</summary>
    public static void MeetTriadRival(this Playthrough game)
    {
        if (!game.Shows<ArenaNFTChallengePanel>()) game.Press("btnChallenge");
        game.Until<ArenaNFTChallengePanel>();
        game.Press("btnChallenge");
        game.UntilArmies();
    }

    /// <summary>Taps a platform, and gives so many of them the first hero who is offered for it.</summary>
    public static void PickHeroes(this Playthrough game, int platforms)
    {
        game.Play(seconds: 2);
        game.TapPlatform(HeroSlot.Left);
        game.Until<ArenaNFTHeroCardUI>();
        for (var slot = 0; slot < platforms; slot++)
        {
            game.Press("heroChooseBtn", skip: slot);
            game.Press<BoxCardItem>();
        }
    }
}
