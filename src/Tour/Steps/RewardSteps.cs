namespace OrvTour;

/// <summary>The ways past what the game hands over.</summary>
static class RewardSteps
{
    /// <summary>Waits for rewards, greets whoever is new among them, and taps them away.</summary>
    public static void TakeRewards(this Playthrough game)
    {
        var rewards = game.Until<CommonRewardUI>(seconds: 30);
        game.Until(() => rewards.canCloseByClickBlackBgWhenPopu || Introduces(game));
        if (Introduces(game)) game.MeetAll();
        game.Until(() => rewards.canCloseByClickBlackBgWhenPopu);
        game.Tap(640, 300);
        game.Until(() => !game.Shows<CommonRewardUI>());
        if (Introduces(game)) game.MeetAll();
    }

    /// <summary>Greets every hero and new soldier who is introduced.</summary>
    public static void MeetAll(this Playthrough game)
    {
        for (game.Play(1); Introduces(game); game.Play(1))
            game.Press(game.Shows<OpenBoxUI>() ? "confirmBtnImage" : "claimBtn");
    }

    static bool Introduces(Playthrough game) => game.Shows<GetNewSoldierUI>() || game.Shows<OpenBoxUI>();
}
