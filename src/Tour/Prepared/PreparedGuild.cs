using OrvServer;

namespace OrvTour;

/// <summary>Puts the player of a playthrough into a guild, before the client starts.</summary>
static class PreparedGuild
{
    /// <summary>So many won stages open the guild house.</summary>
    public const int Stages = 50;

    /// <summary>An invented guild that is open to all.</summary>
    public const int Open = 4;

    const int EachLoner = 10;

    /// <summary>After so long a visit, all that the guild's characters do in a day has happened.</summary>
    public static readonly TimeSpan DaysEvents = TimeSpan.FromMinutes(21);

    /// <summary>Coins, Merit, and three blue heroes with 4, 3 and 2 fragments.</summary>
    public static readonly (int, long)[] Belongings =
    [
        (Coins, 30_000), (Merit, 620),
        (211110101, 1), (211110100, 4), (211210101, 1), (211210100, 3), (211310101, 1), (211310100, 2),
    ];

    /// <summary>The player has founded "[ROW]Rowanguard", and so many characters have joined it.</summary>
    public static void Lead(this Game game, Player player, int characters = 5)
    {
        game.Feature<GuildJoiningHandlers>().Found(player, new GuildRecord
        {
            Name = "Rowanguard", Code = "ROW", Manifesto = "Back to the lake, and nobody left behind.", Language = "EN",
            NeedsApproval = true,
        });
        for (var i = 1; i <= characters; i++) game.Feature<GuildMemberHandlers>().Admit(player, i * EachLoner);
    }

    /// <summary>The player is in an invented guild, with eight characters.</summary>
    public static void Join(this Game game, Player player, int guild = Open, int job = GuildJob.Member)
    {
        var joining = game.Feature<GuildJoiningHandlers>();
        joining.Join(player, joining.GuildsOf(player).Find(guild)!);
        player.Guild!.Own.Job = job;
    }
}
