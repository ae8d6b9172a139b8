using OrvServer;

namespace OrvTour;

/// <summary>Puts the player of a playthrough into a guild, before the client starts, and finds the way there.</summary>
static class PreparedGuild
{
    /// <summary>So many won stages open the guild house.</summary>
    public const int Stages = 50;

    /// <summary>An invented guild that is open to all.</summary>
    public const int Open = 4;

    const int EachLoner = 10;

    /// <summary>Coins, Merit, and three blue heroes with 4, 3 and 2 fragments.</summary>
    public static readonly (int, long)[] Belongings =
    [
        (GameConstant.ITEM_TYPE_COIN, 30_000), (GameConstant.ITEM_TYPE_CONTRIBUTE, 620),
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

    /// <summary>From the home page to the guild's page, or without a guild to the list of guilds.</summary>
    public static void OpenGuildHouse(this Playthrough game)
    {
        game.Press("buttonList4");
        game.Press<VenturesItem>(item => item.building == VenturesBuilding.guild);
        game.Until(() => game.Shows<GuildPageUI>() || game.Shows<GuildMenuUI>());
    }

    public static void PressTab(this Playthrough game, string name) =>
        game.Press<SingleToggleButton>(tab => tab.Object.Name == name);

    /// <summary>Taps away what a purchase has brought, and whoever is new among it.</summary>
    public static void CloseRewards(this Playthrough game)
    {
        game.Until<CommonRewardUI>();
        while (UIManager.Instance.CurrentStackTop.Form is not GuildShopUI)
        {
            game.Play(1);
            game.Tap(640, 120);
        }
    }

    /// <summary>Lets time go by on the server, and waits until the client has heard what comes of it.</summary>
    public static void Await(this Playthrough game, TimeSpan time, Func<bool> heard)
    {
        game.Clock.Now += time;
        game.UntilServer(heard);
    }
}
