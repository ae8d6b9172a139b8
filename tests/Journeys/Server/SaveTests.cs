/*
 * Puts a server's save file through damage, swaps, kills and version changes, and checks what the
 * next start makes of it. The usual path is to win a stage, stop the server, change players.db or
 * its neighbours on disk, and call OpenAsync to start again on the same folder. The outcome is
 * read from Server.Recovery, which is null after a start that needed no copy, and from the next
 * stage that can be won. Files are changed mostly while the server is stopped; the tests that do
 * it during a sitting are about just that.
 */
using System.Text;
using Account;
using Logic;
using Microsoft.Data.Sqlite;
using OrvServer;
using Task = System.Threading.Tasks.Task;

namespace OrvTests;

/// <summary>The save through damage, time and whatever else may meet it between two starts.</summary>
public class SaveTests
{
    /// <summary>
    /// Each entry harms the file at the given path in place. The replaced texts keep their length,
    /// so nothing else in the file moves and only the named spot is wrong. In the read-only case
    /// the bytes after "format 3" are SQLite's page size, 0x1000 or 4096, and its write version;
    /// SQLite won't write to a file whose write version is above 2.
    /// </summary>
    static readonly Dictionary<string, Action<string>> Damages = new()
    {
        ["emptied"] = path => File.WriteAllBytes(path, []),
        ["cut"] = path => File.WriteAllBytes(path, File.ReadAllBytes(path)[..^5000]),
        ["no database"] = path => Replace(path, "SQLite", "sQLite"),
        ["read-only header"] = path => Replace(path, "format 3\0\x10\0\x01", "format 3\0\x10\0\x03"),
        ["one digit"] = path => Replace(path, "\"ClearedLevel\":1", "\"ClearedLevel\":7"),
        ["one letter"] = path => Replace(path, "ClearedLevel", "CleanedLevel"),
        ["token key"] = path => Replace(path, "<Modulus>", "<Nodulus>"),
        ["schema"] = path => Replace(path, "banned_until", "canned_until"),
        ["deleted"] = File.Delete,
    };

    public static TheoryData<string> DamageNames => [.. Damages.Keys];

    [Theory]
    [MemberData(nameof(DamageNames))]
    public async Task After_damage_play_goes_on_from_the_last_good_copy(string damage)
    {
        await using var test = await TestServer.StartAsync();
        await WinAndStopAsync(test, stage: 1);
        Damages[damage](SaveOf(test));
        // Read before the start, which puts a good save in this place. For "deleted" it is null,
        // and the recovery must then name no existing file either.
        var damaged = BytesOf(SaveOf(test));

        await test.OpenAsync();
        var recovery = Assert.IsType<SaveRecovery>(test.Server.Recovery);
        // The test's clock has not moved since the stop, so the copy must bear exactly this time.
        Assert.Equal(test.Clock.Now, recovery.CopyTime);
        Assert.Equal(damaged, BytesOf(recovery.DamagedFile));
        // Stage 2 can be won only if the copy held the win of stage 1. The start after it must no
        // longer speak of a recovery.
        await WinAndStopAsync(test, stage: 2);
        await test.OpenAsync();
        Assert.Null(test.Server.Recovery);
    }

    [Theory]
    [InlineData(1, 1)]
    [InlineData(2, 0)]
    public async Task Damaged_copies_are_passed_over(int damagedCopies, int stagesLeft)
    {
        await using var test = await TestServer.StartAsync();
        await WinAndStopAsync(test, stage: 1);
        await test.OpenAsync();
        await WinAndStopAsync(test, stage: 2);
        Damages["cut"](SaveOf(test));
        // copy-1 is the newest. With it damaged, copy-2 still gives the one stage of the first
        // sitting; with both damaged, the player begins again at 0.
        for (var age = 1; age <= damagedCopies; age++) Damages["one letter"](Path.Combine(test.Folder, $"copy-{age}.db"));

        await test.OpenAsync();
        // Recovery is set even when no copy was good; only its CopyTime is then null.
        Assert.Equal(stagesLeft > 0, test.Server.Recovery!.CopyTime != null);
        using var client = await ServerClient.LoginAsync(test.Server);
        Assert.Equal(stagesLeft, client.Player.UserData.Level);
    }

    [Fact]
    public async Task A_long_sitting_is_copied_on_its_way()
    {
        await using var test = await TestServer.StartAsync();
        var (copy, kept) = (Path.Combine(test.Folder, "copy-1.db"), Path.Combine(test.Folder, "kept.db"));
        using (var client = await ServerClient.LoginAsync(test.Server))
        {
            for (var stage = 1; stage <= 50; stage++) await WinAsync(client, stage);
            File.Copy(copy, kept); // as a crash would leave it
        }
        await test.Server.DisposeAsync();
        // The stop may renew copy-1, so the one kept from the sitting is put back over it.
        // Otherwise the test would show only that a stop makes a copy.
        File.Move(kept, copy, overwrite: true);
        Damages["cut"](SaveOf(test));

        await test.OpenAsync();
        using var later = await ServerClient.LoginAsync(test.Server);
        // The copy was taken after 50 wins, so it may lag behind by ten at most.
        Assert.InRange(later.Player.UserData.Level, 40, 50);
    }

    [Fact]
    public async Task An_older_save_that_is_put_in_place_while_the_game_runs_takes_nothing_back()
    {
        await using var test = await TestServer.StartAsync();
        var (older, crashed) = (SaveOf(test) + ".older", SaveOf(test) + ".crashed");
        using (var client = await ServerClient.LoginAsync(test.Server))
        {
            await WinAsync(client, stage: 1);
            File.Copy(SaveOf(test), older);
            await WinAsync(client, stage: 2);
            // The file now in place knows of stage 1 only, while the running server has answered
            // for stage 2. Winning stage 3 next shows that the server did not fall back to the
            // file.
            File.Move(older, SaveOf(test), overwrite: true);
            await WinAsync(client, stage: 3);
            // Taken after stage 3, this shows what a crash at that moment would leave on disk: the
            // file has to hold all three wins by then, though an older one was put there in
            // between.
            File.Copy(SaveOf(test), crashed);
            await WinAsync(client, stage: 4);
        }
        await test.RestartAsync();
        // All four wins must have come through the restart without help from a copy, and stage 5
        // proves it.
        Assert.Null(test.Server.Recovery);
        await WinAndStopAsync(test, stage: 5);

        File.Move(crashed, SaveOf(test), overwrite: true);
        await test.OpenAsync();
        // The crashed file ended at stage 3, so 4 is the next to be won.
        await WinAndStopAsync(test, stage: 4);
    }

    // As a virus scanner or a backup does. Without its save, the game makes a copy at each change.
    [Fact]
    public async Task Who_reads_the_save_or_holds_its_next_copy_stops_neither_a_start_nor_a_change()
    {
        await using var test = await TestServer.StartAsync();
        await test.Server.DisposeAsync();
        // The reader keeps its handle until the start is done, so the start can't wait for it to
        // let go.
        using (File.OpenRead(SaveOf(test))) await test.OpenAsync();
        File.Delete(SaveOf(test));
        // A folder under this name keeps a file from being created there, so every attempt at a
        // next copy fails; the win must be answered all the same.
        Directory.CreateDirectory(Path.Combine(test.Folder, "next.db"));
        await WinAndStopAsync(test, stage: 1);
    }

    // A journal does not say whose it is: the older save must not take it, and the torn one can't do without.
    [Theory]
    [InlineData("torn", 3)]
    [InlineData("older", 2)]
    public async Task The_journal_of_a_killed_game_mends_its_own_save_and_no_other(string found, int nextStage)
    {
        await using var test = await TestServer.StartAsync();
        await WinAndStopAsync(test, stage: 1);
        // Taken between two sittings, when the file is whole and holds stage 1 only.
        var older = BytesOf(SaveOf(test))!;
        await test.OpenAsync();
        await WinAndStopAsync(test, stage: 2);
        Tear(SaveOf(test));
        // The journal of the torn save stays beside the older one. Rolled back by its journal, the
        // torn save has two wins and 3 comes next; the older save has one win and must stay so,
        // and 2 comes next.
        if (found == "older") File.WriteAllBytes(SaveOf(test), older);

        await test.OpenAsync();
        Assert.Null(test.Server.Recovery);
        await WinAndStopAsync(test, nextStage);
    }

    // Killed in between, the game has written that the account is gone, but not yet over all that it held.
    [Fact]
    public async Task An_account_that_a_killed_game_was_erasing_leaves_nothing_behind()
    {
        await using var test = await TestServer.StartAsync();
        await test.Server.DisposeAsync();
        CreateAccount(SaveOf(test), """{"IdentityId":"Osric"}""");
        // With secure_delete off, SQLite only marks the row's space as free and leaves its bytes
        // in the file. The check below makes sure of that, or the test would pass without any
        // erasing.
        Execute(SaveOf(test), "PRAGMA secure_delete = OFF; DELETE FROM account WHERE device = 'another device'");
        // A leftover journal is the trace of a killed game. This one holds no real journal, so
        // there is nothing in it to roll back.
        File.WriteAllText(SaveOf(test) + "-journal", "of that change");
        Assert.Contains("Osric", Encoding.Latin1.GetString(BytesOf(SaveOf(test))!));

        await test.OpenAsync();
        await test.Server.DisposeAsync();
        // Searches the raw bytes, since a query would not show what lies in freed space.
        Assert.DoesNotContain("Osric", Encoding.Latin1.GetString(BytesOf(SaveOf(test))!));
    }

    // What names the device lies outside the save. Guests only use its server.
    [Theory]
    [InlineData("", "2 1 4")]
    [InlineData("DELETE FROM setting WHERE name = 'device'", "2 1 4")] // as earlier versions left it
    [InlineData("DELETE FROM account WHERE device = 'old'", "4 1 5")]
    public async Task A_save_that_is_copied_to_another_device_takes_its_own_account_along(string change, string accounts)
    {
        await using var test = await TestServer.StartAsync();
        test.Server.MoveTo("old");
        Assert.Equal("1 2", await EnterAsync("guest", "old"));
        // Authentication alone takes number 3, so the next new account is number 4.
        await ServerClient.AuthAsync(test.Server, "passer-by");
        await test.Server.DisposeAsync();
        Execute(SaveOf(test), $"PRAGMA user_version; {change}");
        await test.OpenAsync();
        test.Server.MoveTo("new");
        // At first guest is 1 and old is 2. On the new device "new" takes over account 2, guest
        // keeps 1, and "old" is now a stranger and gets 4. If the old account is gone there is
        // nothing to take over: "new" gets 4 and "old" gets 5.
        Assert.Equal(accounts, await EnterAsync("new", "guest", "old"));

        async Task<string> EnterAsync(params string[] devices)
        {
            var numbers = new List<long>();
            foreach (var device in devices)
            {
                test.Clock.Now += TimeSpan.FromMinutes(5);
                using var client = await ServerClient.LoginAsync(test.Server, device);
                // User IDs count from 100000, so "100002" becomes 2.
                numbers.Add(long.Parse(client.UserId) - 100000);
            }
            return string.Join(' ', numbers);
        }
    }

    [Theory]
    [InlineData("schema")]
    [InlineData("record")]
    public async Task The_save_of_a_later_version_is_left_alone(string newer)
    {
        await using var test = await TestServer.StartAsync();
        await WinAndStopAsync(test, stage: 1);
        // A save counts as later by either of two marks: a schema number above the known one, or a
        // record with a field that this version does not know.
        if (newer == "schema") Execute(SaveOf(test), "PRAGMA user_version = 99");
        else CreateAccount(SaveOf(test), """{"Dragons":3}""");
        var before = BytesOf(SaveOf(test));

        // The start must refuse outright. Taking the save for damaged and going back to a copy
        // would lose what the later version wrote.
        Assert.Equal(StartFailure.NewerSave, (await Assert.ThrowsAsync<ServerStartException>(test.OpenAsync)).Failure);
        Assert.Equal(before, BytesOf(SaveOf(test)));
    }

    [Fact]
    public async Task Whatever_else_stops_the_start_is_named()
    {
        await using var test = await TestServer.StartAsync();
        var other = Path.Combine(test.Folder, "other");
        // Each case changes one option of a set that points at an unused folder, so that only the
        // named obstacle is in the way. The running test server provides them: its folder is in
        // use, its save is a file and can't hold a folder, its folder has no content, and its port
        // is taken.
        var options = new GameServerOptions { DataFolder = other, ContentFolder = PackedContent.Folder };
        (StartFailure, GameServerOptions)[] cases =
        [
            (StartFailure.AlreadyRunning, options with { DataFolder = test.Folder }),
            (StartFailure.CannotWrite, options with { DataFolder = Path.Combine(SaveOf(test), "inside a file") }),
            (StartFailure.DamagedContent, options with { ContentFolder = test.Folder }),
            (StartFailure.CannotListen, options with { Port = new Uri($"http://{test.Server.Address}").Port }),
        ];
        foreach (var (failure, start) in cases)
            Assert.Equal(failure, (await Assert.ThrowsAsync<ServerStartException>(() => GameServer.StartAsync(start))).Failure);
    }

    // The test's clock stands one hour after this player left.
    [Fact]
    public async Task A_save_of_the_first_version_opens_with_everything_in_it()
    {
        await using var test = await TestServer.StartAsync();
        await test.Server.DisposeAsync();
        // Clears away the new save along with its copies, so that what opens below can only come
        // from the script.
        Array.ForEach(Directory.GetFiles(test.Folder), File.Delete);
        var script = Path.Combine(PackedContent.Repository, "tests/Fixtures/Saves/version1.sql");
        // SQLite keeps the WAL mode in the file itself, so the server meets a save that is still
        // in that mode.
        Execute(SaveOf(test), "PRAGMA journal_mode = WAL;" + Encoding.UTF8.GetString(BytesOf(script)!));
        await test.OpenAsync();
        Assert.Empty(test.Log);

        using var client = await ServerClient.LoginAsync(test.Server);
        var player = client.Player.UserData;
        // Single also fails when an item is missing or was read twice.
        Item Owned(int template) => player.Items.Single(item => item.TempID == template);
        Assert.Equal(("100001", 32, 44), (player.UserID, player.Level, player.Items.Count));
        Assert.Equal((29_832, 2270, 2), (Owned(Coins).Count, Owned(Prisms).Count, Owned(Ysolde).Level));
        var army = client.Player.Formations[0];
        // A place with ID 0 is empty, so this counts six filled places.
        Assert.Equal((6, Ysolde), (army.Row.Sum(row => row.Col.Count(place => place.ID != 0)), army.Heros.Single().TempID));
        Assert.Equal([1, 2, 5], player.CourseIDs);
        Assert.Equal((11, 1), (player.DrawCard.Times, player.DrawCard.LuckyTimes));
        Assert.Equal((1903860000000, 2), (player.Chest.SoldierChestActivatedAt, player.Chest.SoldierChestAdRewardCount));
        Assert.Equal(7, player.Privileges.Count(privilege => privilege.EndTime == 1903953600000));
        Assert.Equal((30, 20), (player.Task.DailyTask.Score, player.Task.WeeklyTask.Score));
        Assert.Equal(11, player.Task.WeeklyTask.Tasks.Single(task => task.ID == "tw_05").Count);

        // The login answer does not carry the rest, so each part is asked for by its own request.
        var mails = await client.AskAsync("logic-get_mails", new C2S_GetMails(), S2C_GetMails.Parser);
        Assert.Equal([("1", 2), ("2", 0)], mails.Mails.Take(2).Select(mail => (mail.Id, mail.State)));
        var idle = await client.AskAsync("logic-idle_reward_info", new C2S_IdleRewardInfo(), S2C_IdleRewardInfo.Parser);
        Assert.Equal((111110102, 1), (idle.Items.Single().TempID, idle.BuyTimes));
        var milestones = await client.AskAsync("logic-master_challenge_info", new C2S_MasterChallengeInfo(),
            S2C_MasterChallengeInfo.Parser);
        Assert.Equal([1, 2], milestones.ClaimedIdList);
        var levels = await client.AskAsync("logic-claimed_player_level_info", new C2S_ClaimedPlayerLevelInfo(),
            S2C_ClaimedPlayerLevelInfo.Parser);
        Assert.Equal([2, 3], levels.ClaimedLevelID);
        var calendar = await client.AskAsync("logic-activity_sign", new C2S_ActivitySign(), S2C_ActivitySign.Parser);
        Assert.Equal((2, 0), (calendar.Days.Count(day => day.State != 0), calendar.RewardItems.Count));
    }

    [Fact]
    public void Names_and_the_identity_check_are_found_under_their_earlier_names()
    {
        var first = SocialHandlers.IdOf(SocialName.Network1, "Osric");
        var second = SocialHandlers.IdOf(SocialName.Network2, "Hesk");
        // With three dollar signs only triple braces are filled in, and single ones stay JSON. The
        // spaces between the last braces matter: three in a row would be read as the end of a
        // hole.
        var player = PlayerRecord.Read(Encoding.UTF8.GetBytes($$$"""
            {"Version":1,"CheckId":"passed",
             "Names":{"B":{"Id":"{{{second}}}","Name":"Hesk"},"A":{"Id":"{{{first}}}","Name":"Osric"} } }
            """));
        Assert.Equal("passed", player.IdentityId);
        // Each ID was made for its own network, so this fails if A and B are read the wrong way
        // round.
        Assert.True(player.GoesBy(SocialName.Network1, first) && player.GoesBy(SocialName.Network2, second));
    }

    /// <summary>
    /// An unknown field such as Dragons above has a save refused as later. This one must be let
    /// through, and Day after it still be read as 7.
    /// </summary>
    [Fact]
    public void A_day_that_was_saved_with_the_high_rings_own_mark_is_read() => Assert.Equal(7,
        PlayerRecord.Read("""{"Version":2,"Today":{"HasHeardHighRingEnd":true,"Day":7}}"""u8.ToArray()).Today.Day);

    // Only the next stage can be won, so this also shows how far the player had come.
    static async Task WinAndStopAsync(TestServer test, int stage)
    {
        // The client closes first, then the server. After the stop the save can be damaged or
        // replaced, and OpenAsync starts on the same folder again.
        using (var client = await ServerClient.LoginAsync(test.Server)) await WinAsync(client, stage);
        await test.Server.DisposeAsync();
    }

    static Task WinAsync(ServerClient client, int stage) => client.AskAsync("logic-finish_level",
        new C2S_FinishLevel { LevelIdx = stage, IsSucessed = true }, S2C_FinishLevel.Parser);

    static string SaveOf(TestServer test) => Path.Combine(test.Folder, "players.db");

    /// <summary>
    /// Null stands for a missing file or no path at all, so two absent files compare as equal.
    /// </summary>
    static byte[]? BytesOf(string? path) => File.Exists(path) ? File.ReadAllBytes(path) : null;

    /// <summary>
    /// Latin1 turns each byte into one character and back, so binary parts survive the round trip.
    /// Every occurrence is replaced; a text that isn't found leaves the file as it was, without an
    /// error.
    /// </summary>
    static void Replace(string path, string good, string bad) =>
        File.WriteAllBytes(path, Encoding.Latin1.GetBytes(Encoding.Latin1.GetString(File.ReadAllBytes(path)).Replace(good, bad)));

    // Leaves the file and its journal as they are in the middle of a change that is too large for the cache.
    static void Tear(string path)
    {
        string[] files = [path, path + "-journal"];
        using (var database = new SqliteConnection($"Data Source={path};Pooling=false"))
        {
            database.Open();
            // With a cache of one page, SQLite must write changed pages into the file before any
            // commit, after saving their old content in the journal. The large table forces that,
            // and no COMMIT follows.
            using var change = new SqliteCommand("""
                PRAGMA cache_size = 1; BEGIN; UPDATE account SET player = 'torn'; CREATE TABLE large AS SELECT randomblob(100000)
                """, database);
            change.ExecuteNonQuery();
            // Copied while the change is open, because closing the connection rolls it back and
            // removes the journal. The copies are moved back only after that.
            foreach (var file in files) File.Copy(file, file + ".torn");
        }
        foreach (var file in files) File.Move(file + ".torn", file, overwrite: true);
    }

    static void CreateAccount(string path, string record)
    {
        // Goes through the server's own SaveFile, so the record lies in a proper schema even when
        // its content is made up.
        using var save = SaveFile.Open(path, syncsDisk: false);
        save.CreateAccount("another device", Encoding.UTF8.GetBytes(record));
    }

    static void Execute(string path, string sql)
    {
        // Without pooling the file is released as soon as the connection is disposed, so the
        // caller can move, read or open it.
        using var database = new SqliteConnection($"Data Source={path};Pooling=false");
        database.Open();
        using var command = new SqliteCommand(sql, database);
        command.ExecuteNonQuery();
    }
}
