/*
 * Talks to a test server through ServerClient: HTTP for authentication, then a socket for framed
 * requests. AskAsync returns the parsed answer, RefusalAsync the error code, and ReceiveAsync
 * gives null once the server has closed the socket, with the reason in CloseReason. Time is the
 * test's own clock, so bans run out without waiting.
 */
using Account;
using Com;
using Google.Protobuf;
using Logic;
using OrvServer;
using Task = System.Threading.Tasks.Task;

namespace OrvTests;

/// <summary>The game server as a client meets it, over plain HTTP and a plain socket.</summary>
public class ServerTests
{
    [Fact]
    public async Task A_player_keeps_what_was_won_and_saved_when_the_server_starts_again()
    {
        await using var test = await TestServer.StartAsync();
        using (var client = await ServerClient.LoginAsync(test.Server))
        {
            var formation = client.Player.Formations[(int)FormationType.Pve];
            // A new player has exactly one soldier in place, and the same item must also be in the
            // bag.
            var soldier = Assert.Single(formation.Row.SelectMany(row => row.Col), place => place.ID != 0);
            Assert.Contains(client.Player.UserData.Items, item => item.ID == soldier.ID && item.TempID == Militia);

            var win = new C2S_FinishLevel
            {
                LevelIdx = 1, IsSucessed = true, KilledUnits = { [1110702] = 3 }, KilledRewardAddition = 100,
            };
            var paid = await client.AskAsync("logic-finish_level", win, S2C_FinishLevel.Parser);
            Assert.Equal(50 + 20 + 3 * 10, paid.Items.Single(item => item.TempID == Coins).Count);
            // The same win sent twice is refused, so it pays only once; the 100 coins are still
            // 100 after the restart.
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
        // The hero was not in the first formation; finding it here shows that the saved formation,
        // and not a default one, was read.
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
        // An unknown session and one replaced by a new login both end with 1000, a ban with 1001.
        Assert.Equal("1000", unknown.CloseReason);

        using var first = await ServerClient.LoginAsync(test.Server);
        using var second = await ServerClient.LoginAsync(test.Server); // the same device once more
        Assert.Null(await first.ReceiveAsync());
        Assert.Equal("1000", first.CloseReason);

        test.Server.Ban(second.UserId, test.Clock.Now.AddHours(1));
        Assert.Null(await second.ReceiveAsync());
        Assert.Equal("1001", second.CloseReason);
        // The clock stands still between the two calls, so one hour is exactly 3600 seconds.
        Assert.Equal(3600, S2C_Auth.Parser.ParseFrom(await ServerClient.AuthAsync(test.Server, "device")).BanInfo.Remaining);
        // Now equals the end of the ban, and at that very moment the login must work again.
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
        // The log makes the line break visible and cuts the name to 80 characters: 6 for "logic-",
        // 1 for the break and 73 of the 500,000 x.
        Assert.Equal(["No handler for logic-mistyped", $"No handler for logic-\\u000a{new string('x', 73)}..."], test.Log);

        var random = new Random(5);
        for (var i = 0; i < 200; i++)
        {
            var frame = new byte[random.Next(1, 200)];
            random.NextBytes(frame);
            // Logs in anew each time, as the frame before may have cost the vandal its socket.
            using var vandal = await ServerClient.LoginAsync(test.Server, "vandal");
            await vandal.SendAsync(frame);
            var body = new CommonResWrapper();
            // The same bytes go to the HTTP side too. MergeFrom throws if the reply is not a
            // readable message, so even nonsense must get a proper answer.
            body.MergeFrom(await ServerClient.PostAsync(test.Server, "/account/auth", frame));
            Assert.NotNull(body.Common);
        }
        // The quotes in this device name bring a second cId into the token, and the server must
        // refuse it rather than pick one of the two.
        var twice = await ServerClient.AuthAsync(test.Server, "one\",\"cId\":\"another");
        Assert.Equal("Unreadable token", CommonResWrapper.Parser.ParseFrom(twice).Common.Errmsg);

        using var flood = await ServerClient.LoginAsync(test.Server, "vandal");
        // One byte more than 1 MiB closes the socket with a reason; over HTTP, one byte more than
        // 64 KiB gets an empty body.
        await flood.SendAsync(new byte[(1 << 20) + 1]);
        Assert.Null(await flood.ReceiveAsync());
        Assert.Equal("The request is too large", flood.CloseReason);
        Assert.Empty(await ServerClient.PostAsync(test.Server, "/account/auth", new byte[(64 << 10) + 1]));

        // This player's socket was open all the while. It must still answer, with the same items
        // as at login.
        Assert.Equal(player.Player.UserData.Items,
            (await player.AskAsync("account-login", new C2S_Login(), S2C_Login.Parser)).UserData.Items);
    }

    [Fact]
    public async Task A_second_socket_of_one_session_ends_the_first()
    {
        await using var test = await TestServer.StartAsync();
        var auth = S2C_Auth.Parser.ParseFrom(await ServerClient.AuthAsync(test.Server, "device"));
        using ServerClient first = new() { UserId = auth.UserID }, second = new() { UserId = auth.UserID };
        await first.ConnectAsync(test.Server, auth.Session);
        await first.AskAsync("account-login", new C2S_Login(), S2C_Login.Parser);
        await second.ConnectAsync(test.Server, auth.Session);
        Assert.Null(await first.ReceiveAsync());

        // Sent on the socket that was just ended. The level of 0 below shows that the win was not
        // counted.
        await first.SendAsync(Game.Frame("logic-finish_level", new C2S_FinishLevel { LevelIdx = 1, IsSucessed = true }));
        Assert.Equal(0, (await second.AskAsync("account-login", new C2S_Login(), S2C_Login.Parser)).UserData.Level);
    }

    /// <summary>
    /// A browser adds Origin to requests that a page makes to another site, and Host carries the
    /// name that the page used. Either one alone must lead to a refusal, even an Origin on the
    /// local machine.
    /// </summary>
    [Theory]
    [InlineData("Origin", "http://127.0.0.1")]
    [InlineData("Host", "somewhere.example")]
    public async Task Web_pages_are_not_served(string header, string value)
    {
        await using var test = await TestServer.StartAsync();
        // Without this, a proxy set on the machine could answer in the server's place.
        using var browser = new HttpClient(new HttpClientHandler { UseProxy = false });
        browser.DefaultRequestHeaders.Add(header, value);
        using var reply = await browser.GetAsync($"http://{test.Server.Address}/account/server_list",
            TestContext.Current.CancellationToken);
        Assert.Equal(System.Net.HttpStatusCode.Forbidden, reply.StatusCode);
    }
}
