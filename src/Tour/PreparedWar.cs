using Logic;
using OrvServer;

namespace OrvTour;

/// <summary>A guild at war, and the ways through the war's screens.</summary>
static class PreparedWar
{
    /// <summary>From the enrolment to the first fight.</summary>
    public static readonly TimeSpan Muster = TimeSpan.FromMinutes(3);

    /// <summary>The player's guild has enrolled so long ago that its fights begin now.</summary>
    public static void Enrol(this Game game, Player player) => player.War = new()
    {
        State = GuildArenaState.GuildArenaEnroll, EnrolledAt = game.Now - (long)Muster.TotalMilliseconds,
    };

    /// <summary>From the home page to the war's tile.</summary>
    public static GuildActivityItem OpenActivities(this Playthrough game)
    {
        game.OpenGuildHouse();
        game.Press("btnActivity");
        var tile = game.Until<GuildActivityItem>();
        game.Until(() => tile.containerObj.Active);
        return tile;
    }

    public static GuildArenaPage OpenWar(this Playthrough game)
    {
        game.OpenActivities();
        game.Press("btn");
        return game.UntilLadder();
    }

    public static GuildArenaPage UntilLadder(this Playthrough game)
    {
        var page = game.Until<GuildArenaPage>();
        game.Until(() => GuildArenaProxy.Instance.Ranks.Rows.Count > 0);
        return page;
    }

    /// <summary>From the page to the field, against the best placed of the fighters on offer.</summary>
    public static MainBattleUI MeetFighter(this Playthrough game)
    {
        if (!game.Shows<GuildArenaChallengePanel>()) game.Press("btnChallenge");
        game.Until<GuildArenaChallengePanel>();
        game.Press("btnChallenge");
        return game.UntilArmies();
    }

    /// <summary>Moves the server's clock and the client's, which would learn the time only at its next login.</summary>
    public static void SkipTo(this Playthrough game, DateTimeOffset time)
    {
        game.Clock.Now = time;
        PlayerProxy.Instance.SetServerTime(time.ToUnixTimeMilliseconds());
    }

    /// <summary>Lets time go by until the server has told of this state.</summary>
    public static void SkipTo(this Playthrough game, DateTimeOffset time, GuildArenaState state)
    {
        game.SkipTo(time);
        game.UntilServer(() => GuildArenaProxy.Instance.ActivityInfo?.State == state);
    }
}
