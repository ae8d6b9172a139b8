using OrvServer;

namespace OrvTour;

/// <summary>A player's past in the rings, and the ways through their screens.</summary>
static class PreparedRing
{
    /// <summary>When the season ends in which games begin.</summary>
    public static readonly DateTimeOffset SeasonEnd = new(2030, 5, 6, 3, 30, 0, TimeSpan.Zero);

    /// <summary>Gives the player these points in "arena" or "legend_arena".</summary>
    public static ContestRecord Stand(this Player player, string ring, int points)
    {
        var won = points - RingHandlers.FirstPoints;
        return player.Contests[ring] = new() { Points = won, Week = { MostPoints = Math.Max(0, won) } };
    }

    /// <summary>From the page to the field, against the weakest of the rivals on offer.</summary>
    public static void MeetRival(this Playthrough game)
    {
        if (!game.Shows<ArenaChallengePanel>()) game.Press("btnChallenge");
        var rows = game.Until<ArenaChallengePanel>().listItems;
        game.Press("btnChallenge", skip: rows.Count - 1);
        game.UntilArmies();
    }

    /// <summary>Moves both clocks on; by itself the client learns the time only at its next login.</summary>
    public static void LetPass(this Playthrough game, TimeSpan time)
    {
        game.Clock.Now += time;
        PlayerProxy.Instance.SetServerTime(game.Clock.Now.ToUnixTimeMilliseconds());
    }
}
