namespace OrvTour;

/// <summary>The ways to let time go by without playing it.</summary>
static class ClockSteps
{
    /// <summary>Moves the server's clock and the client's, which would learn the time only at its next login.</summary>
    public static void SkipTo(this Playthrough game, DateTimeOffset time)
    {
        game.Clock.Now = time;
        PlayerProxy.Instance.SetServerTime(time.ToUnixTimeMilliseconds());
    }

    public static void LetPass(this Playthrough game, TimeSpan time) => game.SkipTo(game.Clock.Now + time);

    /// <summary>Lets time go by on the server alone, and waits until the client has heard what comes of it.</summary>
    public static void Await(this Playthrough game, TimeSpan time, Func<bool> heard)
    {
        game.Clock.Now += time;
        game.UntilServer(heard);
    }
}
