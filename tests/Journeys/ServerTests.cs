/*
 * Drives a running server through small clients and checks what a player can observe: answers,
 * refusals, close reasons and what survives a restart. Each test starts its own TestServer, logs
 * clients in through ServerClient and sends requests over the socket or plain HTTP. Time is read
 * from test.Clock, which the tests move by hand, so the end of a ban or an announcement can be hit
 * exactly. A null from ReceiveAsync means that the server has closed the connection, and
 * CloseReason then holds the word it gave.
 */
using Account;
using Com;
using Google.Protobuf;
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

            var win = new C2S_FinishLevel
            {
                LevelIdx = 1, IsSucessed = true, KilledUnits = { [1110702] = 3 }, KilledRewardAddition = 100,
            };
            var paid = await client.AskAsync("logic-finish_level", win, S2C_FinishLevel.Parser);
            // The terms add up to 100, the same count that has to be found again after the
            // restart; the repeated win below must therefore add nothing.
            Assert.Equal(50 + 20 + 3 * 10, paid.Items.Single(item => item.TempID == Coins).Count);
            Assert.Equal(1001, await client.RefusalAsync("logic-finish_level", win));

            var hero = paid.Items.Single(item => item.TempID == Ysolde);
            formation.Heros.Add(new Formation.Types.Hero { ID = hero.ID, TempID = hero.TempID });
            await client.AskAsync("logic-save_formationlist",
                new C2S_SaveFormationList { Formations = { [0] = formation } }, S2C_SaveFormationList.Parser);
        }

        await test.RestartAsync();
        // The first client is disposed by now, so what this login shows comes from the server's
        // save. Logging in without a device name leads to the same player as before, while another
        // name below begins a player at level 0.
        using var again = await ServerClient.LoginAsync(test.Server);
        Assert.Equal(1, again.Player.UserData.Level);
        Assert.Equal(100, again.Player.UserData.Items.Single(item => item.TempID == Coins).Count);
        Assert.Equal(Ysolde, Assert.Single(again.Player.Formations[0].Heros).TempID);
        using var stranger = await ServerClient.LoginAsync(test.Server, "another device");
        Assert.Equal(0, stranger.Player.UserData.Level);
    }

    [Fact]
    public async Task Sessions_end_with_the_word_that_the_client_knows()
    {
        await using var test = await TestServer.StartAsync();
        using var unknown = new ServerClient();
        await unknown.ConnectAsync(test.Server, "made up");
        Assert.Null(await unknown.ReceiveAsync());
        Assert.Equal("1000", unknown.CloseReason);

        using var first = await ServerClient.LoginAsync(test.Server);
        using var second = await ServerClient.LoginAsync(test.Server); // the same device once more
        Assert.Null(await first.ReceiveAsync());
        Assert.Equal("1000", first.CloseReason);

        // The ban ends one hour after a clock that the test holds still, hence exactly 3600
        // seconds remaining. Moving the clock to that very end is enough to be let in again.
        test.Server.Ban(second.UserId, test.Clock.Now.AddHours(1));
        Assert.Null(await second.ReceiveAsync());
        Assert.Equal("1001", second.CloseReason);
        Assert.Equal(3600, S2C_Auth.Parser.ParseFrom(await ServerClient.AuthAsync(test.Server, "device")).BanInfo.Remaining);
        test.Clock.Now += TimeSpan.FromHours(1);
        using var forgiven = await ServerClient.LoginAsync(test.Server);
    }

    [Fact]
    public async Task Every_request_is_answered_and_nonsense_harms_nobody()
    {
        await using var test = await TestServer.StartAsync();
        using var player = await ServerClient.LoginAsync(test.Server);
        Assert.Equal(1000, await player.RefusalAsync("logic-mistyped", new C2S_Activity()));
        Assert.Equal(1000, await player.RefusalAsync("logic-\n" + new string('x', 500_000), new C2S_Activity()));
        // The log escapes the line break and cuts the name after 80 characters, counted before
        // escaping: 6 for logic-, 1 for the break and 73 of the x.
        Assert.Equal(["No handler for logic-mistyped", $"No handler for logic-\\u000a{new string('x', 73)}..."], test.Log);

        var random = new Random(5);
        for (var i = 0; i < 200; i++)
        {
            var frame = new byte[random.Next(1, 200)];
            random.NextBytes(frame);
            // The vandal has a device name of its own, since a second login from the player's
            // device would end the player's session.
            using var vandal = await ServerClient.LoginAsync(test.Server, "vandal");
            await vandal.SendAsync(frame);
            var body = new CommonResWrapper();
            body.MergeFrom(await ServerClient.PostAsync(test.Server, "/account/auth", frame));
            Assert.NotNull(body.Common);
        }
        using var flood = await ServerClient.LoginAsync(test.Server, "vandal");
        // One byte more than 1 MiB closes the socket with a reason; over HTTP, one byte more than
        // 64 KiB gets an empty body.
        await flood.SendAsync(new byte[(1 << 20) + 1]);
        Assert.Null(await flood.ReceiveAsync());
        Assert.Equal("The request is too large", flood.CloseReason);
        Assert.Empty(await ServerClient.PostAsync(test.Server, "/account/auth", new byte[(64 << 10) + 1]));

        // The player's connection has been open through all of this and must still answer, with
        // the items unchanged.
        Assert.Equal(player.Player.UserData.Items,
            (await player.AskAsync("account-login", new C2S_Login(), S2C_Login.Parser)).UserData.Items);
    }

    [Fact]
    public async Task A_damaged_save_is_set_aside_and_a_new_one_begun()
    {
        await using var test = await TestServer.StartAsync();
        // The server is stopped first so that it neither holds the file nor writes over the
        // damage.
        await test.Server.DisposeAsync();
        var save = Assert.Single(Directory.GetFiles(test.Folder));
        byte[] damage = [.. "not a database, but somebody may still want it"u8];
        await File.WriteAllBytesAsync(save, damage, TestContext.Current.CancellationToken);

        await test.OpenAsync();
        Assert.Equal(damage, await File.ReadAllBytesAsync(test.Server.Recovery!.DamagedFile!, TestContext.Current.CancellationToken));
        using var player = await ServerClient.LoginAsync(test.Server);
    }

    [Fact]
    public async Task Announcements_reach_those_who_read_their_language_while_they_hold()
    {
        await using var test = await TestServer.StartAsync();
        using var player = await ServerClient.LoginAsync(test.Server);
        var now = test.Clock.Now.ToUnixTimeMilliseconds();
        // EndAt and StartAt are both one millisecond ahead. A notice holds from StartAt on and up
        // to, but not including, EndAt, so the single step of the clock below exchanges For all
        // for Tomorrow.
        test.Server.Announce(new Announcement { Title = "For all", EndAt = now + 1 });
        Assert.NotNull(await player.ReceiveAsync());
        test.Server.Announce(new Announcement { Title = "Für alle" }, "KR");
        test.Server.Announce(new Announcement { Title = "Tomorrow", StartAt = now + 1 });

        async Task<string> Titles(string language) => string.Join(", ", (await player.AskAsync("logic-get_announcement",
            new C2S_Announcement { Language = language }, S2C_Announcement.Parser)).Annoncements.Select(notice => notice.Title));
        Assert.Equal("For all", await Titles("EN"));
        Assert.Equal("For all, Für alle", await Titles("KR"));
        test.Clock.Now += TimeSpan.FromMilliseconds(1);
        Assert.Equal("Tomorrow", await Titles("EN"));
    }
}
