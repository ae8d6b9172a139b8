using OrvServer;

namespace OrvTests;

/// <summary>A game as far as the guild house, whose player is put into a guild by <see cref="PreparedGuild"/>.</summary>
static class GuildFixtures
{
    extension(TestGame)
    {
        public static TestGame InGuild(Action<Game, Player> enter, int stages = PreparedGuild.Stages)
        {
            var game = TestGame.Begin(stages, army: true, prepare: server =>
                new PreparedAccount(server, PlatformUtilBase.GetUdid()).Change(player => enter(server.Game, player)));
            game.UntilHome();
            return game;
        }
    }
}

/// <summary>The same without a client.</summary>
static class ServerGuildFixtures
{
    extension(ServerGame)
    {
        public static ServerGame InGuild(Action<Game, Player> enter)
        {
            var game = new ServerGame(player => player.ClearedLevel = PreparedGuild.Stages);
            game.Do(player => enter(game.Game, player));
            return game;
        }
    }
}
