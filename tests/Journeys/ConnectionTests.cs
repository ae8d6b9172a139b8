/*
 * Plays whole sessions against a test server, breaks the connection, the answers or the content
 * files on the way, and checks what the player still sees and can press. Each test sets up its own
 * TestGame and disposes of it at the end. AskWhileOffline is the common start of the tests that
 * need unanswered requests: it leaves the client logged in again with one retry question open, and
 * the answers that come later are gathered in mAnswered. The host collection keeps these tests
 * from running beside others of that collection, which matters because they work on singletons
 * such as NetworkConnectionManager.Instance.
 */
using System.IO.Compression;
using System.Text.Json;
using Logic;
using OrvEngine;

namespace OrvTests;

/// <summary>Whatever happens to the connection or the files, the player is left with a way on.</summary>
[Collection("host")]
public class ConnectionTests
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so the list starts empty and
    /// holds the names in the order in which their answers came.
    /// </summary>
    readonly List<string> mAnswered = [];

    static NetworkConnectionManager Connection => NetworkConnectionManager.Instance;

    [Fact]
    public void One_retry_serves_all_requests_that_wait()
    {
        using var game = TestGame.AtHome(clearedLevels: 2);
        AskWhileOffline(game, "first", "second");
        game.PressWords("Retry");
        game.Play(10);
        // One press has to do for both requests. One left behind would be missing here, one
        // answered twice would be listed twice.
        Assert.Equal(["first", "second"], mAnswered);
        Assert.False(game.Shows<ConfirmationUI>() || game.Shows<ScreenLoading>());
    }

    [Fact]
    public void A_connection_that_is_given_up_offers_a_restart_in_place_of_the_retry()
    {
        using var game = TestGame.AtHome(clearedLevels: 2);
        AskWhileOffline(game, "lost");
        // Counting starts at 1 because AskWhileOffline has already lost the connection once. With
        // a DisconnectedCount of 3 the loop runs for 1 and 2, which makes three losses in all.
        for (var losses = 1; losses < TableManager.GetConfig().DisconnectedCount; losses++)
        {
            game.Until(() => IsLoggedIn);
            game.Disconnect();
        }
        game.Play(1);
        // Assert.Single also fails if an earlier question is still open, so this proves that the
        // restart has replaced the retry and does not merely lie over it.
        Assert.Equal(I18N.T("ui_common_btn_relogin"), Assert.Single(Scenes.FindAll<ConfirmationUI>()).rightBtnText.Value);
        game.PressWords("Sign in");
        game.Until<LoadingContainer>();
        game.UntilHome();
    }

    [Fact]
    public void A_connection_that_is_lost_in_a_paused_fight_comes_back()
    {
        using var game = TestGame.AtHome(clearedLevels: 20, army: true);
        game.EnterBattle();
        game.Press("fightBtn");
        game.Press("pauseBtn");
        game.Until<BattlePauseUI>();
        game.LoseConnection();
        // Both waits are needed: just after the loss the client may still count as logged in, and
        // the second wait alone would then pass without any reconnection.
        game.Until(() => !IsLoggedIn);
        game.Until(() => IsLoggedIn);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_maintenance_is_hidden_neither_by_a_retry_question_nor_by_its_cover(bool retries)
    {
        using var game = TestGame.AtHome(clearedLevels: 2);
        AskWhileOffline(game, "lost");
        if (retries) game.PressWords("Retry");
        game.Server.Maintain(new() { StartAt = 1_700_000_000_000, EndAt = 1_700_003_600_000 });
        game.UntilServer(game.Shows<ServerMaintainUI>);
        game.Play(10);
        Assert.Equal(I18N.T("ui_common_update_tips_05"), Assert.Single(Scenes.FindAll<ConfirmationUI>()).title.Value);
        Assert.False(game.Shows<ScreenLoading>());
    }

    [Theory]
    [InlineData(null, "prefab_side_btn_activity", "fightBtn")]
    [InlineData(null, "soilderButton", "fightBtn")]
    [InlineData("prefab_side_btn_dice_board", "btnRank", "btnTask")]
    [InlineData(ChallengeEntry.TOWER, "btnFlag", "btnBack")]
    public void A_late_answer_opens_nothing_where_the_player_has_gone(string? door, string question, string wayOn)
    {
        using var game = TestGame.AtHome(clearedLevels: 42, army: true);
        game.PressSideButton("activity");
        game.TakeRewards();
        game.Press("closeImage");
        ActivityDataManager.Instance.IsCalendarStale = true;
        if (door == ChallengeEntry.TOWER) game.OpenChallenge(door);
        else if (door != null) game.Press(door);
        game.Play(1);
        // The lag is set only now, so that the way to the starting page stays quick. The front
        // form is noted after 2 seconds, before the answer is due at 3, and compared after 4, when
        // it has come.
        game.Lag = 3;
        game.Press(question);
        game.Press(wayOn);
        game.Play(2);
        var front = Front;
        game.Play(2);
        Assert.Same(front, Front);
    }

    [Theory]
    [InlineData("nothing", "ui_common_refused")]
    [InlineData("a text", "ui_shop_tips_43")]
    [InlineData("no text", "ui_common_refused")]
    [InlineData("quiet", null)]
    public void A_refusal_is_toasted_as_its_feature_says(string said, string? toast)
    {
        using var game = TestGame.AtHome(clearedLevels: 2);
        game.Expect("use_item");
        // With "nothing" no rule is registered, with "no text" the rule returns null, and both
        // have to end in the common toast. Only "quiet" suppresses it.
        if (said == "quiet") Request.QuietRefusals("use_item");
        else if (said != "nothing") Request.Refusals("use_item", _ => said == "a text" ? "ui_shop_tips_43" : null);
        PlayerProxy.Instance.C2SUseItem(new() { TempID = 1, Count = int.MaxValue }, null);
        game.Play(.5);
        string[] keys = ["ui_common_refused", "ui_shop_tips_43"];
        // SingleOrDefault gives null when neither text is on the screen, which is what the quiet
        // case expects, and throws if both are.
        Assert.Equal(toast, keys.SingleOrDefault(IsWritten));
    }

    [Theory]
    [InlineData("logic-battle_hall_inspire", 10000162, true, null)]
    [InlineData("logic-battle_hall_inspire", 10000170, false, null)]
    [InlineData("logic-legend_arena_challenge_end", 10000126, true, "ui_delete_arena_tip1")]
    [InlineData("logic-nft_arena_challenge_end", 10000134, true, "ui_nft_arena_challenge_error4")]
    public void Known_errors_are_dealt_with(string key, int code, bool known, string? tip)
    {
        using var game = TestGame.AtHome(clearedLevels: 2);
        Assert.Equal(known, NetworkConnectionErrorCodeHandler.Instance.Handle(key, new() { Errcode = code }));
        // A null tip stands for two outcomes: a known error that is handled without a dialog, and
        // an unknown one for which Handle returns false.
        if (tip == null) Assert.False(game.Shows<ConfirmationUI>());
        else Assert.Equal(I18N.T(tip), game.Until<ConfirmationUI>().contentPic.Value);
    }

    [Fact]
    public void A_notice_is_read_once_before_the_game_begins()
    {
        using var game = TestGame.Begin(clearedLevels: 2);
        GameBoot.Settings = GameBoot.Settings with { Notice = new("damaged-1.db", CopyTime: null) };
        game.Play(10);
        // The dot in the pattern does not match a line break, so the words about the new game have
        // to stand on the line right after the file name.
        Assert.Matches("damaged-1.db\n.*a new game begins", game.Until<ConfirmationUI>().contentPic.Value);
        game.Press("rightBtn");
        game.UntilHome();
        ApplicationFacade.Instance.SendNotification(Commands.RESTART_GAME);
        game.Until<LoadingContainer>();
        game.UntilHome();
    }

    [Theory]
    [InlineData("""{ "bundleFamilies": null }""")]
    [InlineData("""{ "bundleFamilies": [{ "assets": [null] }] }""")]
    public void Damaged_lists_and_tables_give_way_to_the_spare_ones(string bundles)
    {
        using var game = TestGame.AtHome(clearedLevels: 2);
        var content = Directory.CreateTempSubdirectory("dunmarch-damaged-").FullName;
        PreparedUpdate.CopyFolder(PackedContent.Folder, content);
        File.WriteAllText(Path.Combine(content, "AssetBundles/inpackageversion.json"), bundles);
        PackUnreadableTables(Path.Combine(content, "AssetBundles"));

        game.Expect("inpackageversion.json", "Load Table From compressed bytes error");
        game.Venue = new(content);
        game.StartAgain();
        game.UntilHome();
        Directory.Delete(content, recursive: true);
    }

    // Digest and size are right, so only reading them shows the damage.
    static void PackUnreadableTables(string content)
    {
        var packed = new MemoryStream();
        // The zip stream has to be closed before the bytes are taken, since it writes its last
        // block on closing. ToArray still works on the MemoryStream that is closed along with it.
        using (var zip = new GZipStream(packed, CompressionMode.Compress)) zip.Write("no tables"u8);
        var bytes = packed.ToArray();
        var version = $"{CommonUtils.GetMD5Hash(bytes)}_{bytes.Length}";
        File.WriteAllBytes(Path.Combine(content, $"DMTableConfig0_{version}.bytes"), bytes);
        File.WriteAllText(Path.Combine(content, "tableVersion.txt"),
            JsonSerializer.Serialize(new TableVersion { group0Md5 = version }));
    }

    // The connection is back when this returns, and the retry question is still open.
    void AskWhileOffline(TestGame game, params string[] names)
    {
        game.Disconnect();
        foreach (var name in names)
            Request.Send<S2C_IdleRewardInfo>(new C2S_IdleRewardInfo(), "idle_reward_info", _ => mAnswered.Add(name),
                Sending.Insistent);
        game.Until(() => IsLoggedIn);
        // However many requests wait, one question stands for them all.
        Assert.Single(Scenes.FindAll<ConfirmationUI>());
    }
}
