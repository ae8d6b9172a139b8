using Account;
using Com;
using Logic;
using Task = System.Threading.Tasks.Task;

namespace OrvTests;

/// <summary>The game server as a client meets it, over plain HTTP and a plain socket.</summary>
public class ServerTests
{
    const int Coins = 1100001, Ysolde = 211010101, Militia = 111070101;

    [Fact]
    public async Task A_player_keeps_what_was_won_and_saved_when_the_server_starts_again()
    {
        await using var test = await TestServer.StartAsync();
        using (var client = await ServerClient.LoginAsync(test.Server))
        {
            var formation = client.Player.Formations[(int)FormationType.Pve];
            var soldier = Assert.Single(formation.Row.SelectMany(row => row.Col), place => place.ID != 0);
            Assert.Contains(client.Player.UserData.Items, item => item.ID == soldier.ID && item.TempID == Militia);

            var win = new C2S_FinishLevel { LevelIdx = 1, IsSucessed = true, KilledRewardAddition = 100, KilledUnits = { [1110702] = 3 } };
            var paid = await client.AskAsync("logic-finish_level", win, S2C_FinishLevel.Parser);
            Assert.Equal(50 + 20 + 3 * 10, paid.Items.Single(item => item.TempID == Coins).Count);
            Assert.Equal(1001, await client.RefusalAsync("logic-finish_level", win));

            var hero = paid.Items.Single(item => item.TempID == Ysolde);
            formation.Heros.Add(new Formation.Types.Hero { ID = hero.ID, TempID = hero.TempID });
            await client.AskAsync("logic-save_formationlist",
                new C2S_SaveFormationList { Formations = { [0] = formation } }, S2C_SaveFormationList.Parser);
        }

        await test.RestartAsync();
        using var again = await ServerClient.LoginAsync(test.Server);
        Assert.Equal(1, again.Player.UserData.Level);
        Assert.Equal(100, again.Player.UserData.Items.Single(item => item.TempID == Coins).Count);
        Assert.Equal(Ysolde, Assert.Single(again.Player.Formations[0].Heros).TempID);
        using var stranger = await ServerClient.LoginAsync(test.Server, "another device");
        Assert.Equal(0, stranger.Player.UserData.Level);
    }
}
