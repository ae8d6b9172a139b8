using Logic;

namespace OrvTour;

/// <summary>The ways through the guild house and the Banner War.</summary>
static class GuildSteps
{
    /// <summary>From the home page to the guild's page, or without a guild to the list of guilds.</summary>
    public static void OpenGuildHouse(this Playthrough game)
    {
        game.OpenBuilding(VenturesBuilding.guild);
        game.Until(() => game.Shows<GuildPageUI>() || game.Shows<GuildMenuUI>());
    }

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

    /// <summary>Lets time go by until the server has told of this state.</summary>
    public static void SkipTo(this Playthrough game, DateTimeOffset time, GuildArenaState state)
    {
        game.SkipTo(time);
        game.UntilServer(() => GuildArenaProxy.Instance.ActivityInfo?.State == state);
    }
}
