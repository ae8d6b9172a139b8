/*
 * Plays content updates from the server that publishes them to the player's screen. A test makes
 * new content in mFolder, by packing edited copies or through PreparedUpdate, and publishes it on
 * the server of mGame. Check then points the game at a host and opens the download window, whose
 * buttons are pressed and whose words are awaited. Where a host has to misbehave, a FaultyHost
 * stands between game and server. A complaint that is due is announced with Expect before the step
 * that causes it.
 */
using System.Text;
using System.Text.RegularExpressions;
using OrvEngine;
using OrvPacker;

namespace OrvTests;

/// <summary>New content and new texts, from the server that publishes them to the player who sees them.</summary>
[Collection("host")]
public sealed class UpdateTests : IDisposable
{
    const string Title = "ui_glory_road_title", NewTitle = "Waystones", LateScene = "Scenes/Battle/map_late";

    readonly string mFolder = Directory.CreateTempSubdirectory("dunmarch-update-").FullName;
    readonly TestGame mGame = TestGame.AtHome(clearedLevels: 4);

    static ContentVersionManager Content => ContentVersionManager.Instance;

    string Host => "http://" + mGame.Server.Address;

    /// <summary>
    /// The game goes before the folder, because a test may have set its Venue to a place in there.
    /// </summary>
    public void Dispose()
    {
        mGame.Dispose();
        Directory.Delete(mFolder, recursive: true);
    }

    [Fact]
    public void An_update_survives_a_cut_and_a_killed_game_and_shows_after_a_restart()
    {
        const int Cut = 1000;
        var (oldTitle, oldVersion) = (I18N.T(Title), Content.localVersion.otaVersion);
        var version = mGame.Server.Publish(PackChanges());
        var cutting = true;
        // The function reads cutting at each request, so the same line can fail first and work
        // later. While it is true, map_late.ab gets a bare 503 and each answer for ui.ab ends
        // after 1000 bytes; int.MaxValue means no cut.
        using var line = new FaultyHost((path, from) => path.EndsWith("map_late.ab") && cutting ? new(503, [])
            : FaultyHost.Ask(Host + path, from) with { CutAfter = path.EndsWith("/ui.ab") && cutting ? Cut : int.MaxValue });
        mGame.Expect("cut off", "503");

        Check(line.Address, "need download");
        Assert.DoesNotContain(Content.DownloadPkg.AssetsList, file => file.asset == "art.ab");
        mGame.Press("btnDownload");
        mGame.UntilDownloadSays("download fail");
        Assert.Equal("ui.ab: It was cut off.", Content.LastError);

        // The stopped queue doesn't talk over a new check.
        mGame.Press("btnClose");
        mGame.Play(1);
        Check(line.Address, "need download");
        // Time passes before the second look, so that a late word of the stopped queue would have
        // replaced this one.
        mGame.Play(1);
        mGame.UntilDownloadSays("need download");

        mGame.StartAgain();
        mGame.UntilHome();
        // Part of the update is on the disk by now, yet nothing of it may show while the rest is
        // missing.
        Assert.Equal((oldTitle, oldVersion, false), (I18N.T(Title), Content.localVersion.otaVersion, HasNewScreen()));

        cutting = false;
        Check(line.Address, "need download");
        // With this off the late scene stays out of the download, so it is still reported as
        // needed below.
        Content.DownloadInBackgroundOn = false;
        mGame.Press("btnDownload");
        mGame.UntilDownloadSays("download completed");
        // Each failed try keeps its 1000 bytes and the next asks for what follows, even after the
        // game was killed. Were FAIL_COUNT 3, requests would start at 0, 1000 and 2000, and the
        // one that succeeds at 3000.
        Assert.Equal(DownloadFileManager.FAIL_COUNT * Cut, line.Asked.Last(asked => asked.Path.EndsWith("/ui.ab")).From);
        Assert.True(Content.CheckBundleNeedDownload(LateScene));

        Restart();
        Assert.Equal((NewTitle, version, true), (I18N.T(Title), Content.localVersion.otaVersion, HasNewScreen()));
        Assert.Equal(7, TableManager.GetAbTestByID(7)?.ID);
        Assert.True(Content.CheckBundleNeedDownload(LateScene));

        Check(Host, "no asset");
        mGame.Until(() => Directory.GetFiles(Assets.updatePath, "map_late-*.ab", SearchOption.AllDirectories).Length == 1);
        mGame.StartAgain();
        mGame.UntilHome();
        Assert.Equal((NewTitle, false, true),
            (I18N.T(Title), Content.CheckBundleNeedDownload(LateScene), Assets.IsAssetExist(LateScene)));
    }

    [Theory]
    [InlineData("a file is lost")]
    [InlineData("the program has other content")]
    public void An_update_gives_way_to_the_package_when(string what)
    {
        mGame.Server.Publish(PreparedUpdate.Make(PackedContent.Folder, Path.Combine(mFolder, "newer"), bytes: 10));
        Check(Host, "need download");
        mGame.Press("btnDownload");
        mGame.UntilDownloadSays("download completed");
        Assert.True(Assets.IsAssetExist("news/filler"));

        // Either the installed bundle is deleted, or the game gets a copy of the packed content
        // that names another otaVersion. Both must end in the same complaint and without
        // news/filler.
        if (what == "a file is lost") File.Delete(Directory.GetFiles(Assets.updatePath, "news-*").Single());
        else
        {
            PreparedUpdate.CopyFolder(PackedContent.Folder, Path.Combine(mFolder, "own"));
            File.WriteAllText(Path.Combine(mFolder, "own/AssetBundles/versions.txt"), """{ "otaVersion": "2" }""");
            mGame.Venue = new(Path.Combine(mFolder, "own"));
        }
        mGame.Expect("is damaged, so the program's own is used");
        mGame.StartAgain();
        mGame.UntilHome();
        Assert.False(Assets.IsAssetExist("news/filler"));
    }

    /// <summary>
    /// The pattern good is replaced by bad in the named file. Four cases turn a version, a bundle's
    /// name or a hash into a path that leads out of the folder; the last breaks the list off at
    /// dirList.
    /// </summary>
    [Theory]
    [InlineData("versions.txt", @"1\.0\.0\.\w+", "../../up")]
    [InlineData("otaversion.json", @"art\.ab", "../art.ab")]
    [InlineData("otaversion.json", @"art\.ab", "/tmp/art.ab")]
    [InlineData("otaversion.json", "hashValue\":\"", "hashValue\":\"/../")]
    [InlineData("otaversion.json", "dirList.*", "")]
    public void What_is_unreadable_or_leaves_the_folder_is_refused_until_it_is_mended(string file, string good, string bad)
    {
        var lying = true;
        // The pattern "is var" matches whatever comes, so it just names the true answer for use in
        // both branches.
        using var line = new FaultyHost((path, _) => FaultyHost.Ask(Host + path) is var reply && lying && path.EndsWith(file)
            ? new(200, Encoding.UTF8.GetBytes(Regex.Replace(Encoding.UTF8.GetString(reply.Body), good, bad))) : reply);
        mGame.Expect(file);
        Check(line.Address, "check fail");
        Assert.False(Directory.Exists(Assets.updatePath));
        lying = false;
        // The button repeats a failed check. This test publishes nothing, so a true answer ends in
        // "no asset".
        mGame.Press("btnDownload");
        mGame.UntilDownloadSays("no asset");
    }

    [Fact]
    public void An_installation_that_fails_says_so_and_can_be_tried_again()
    {
        mGame.Server.Publish(PreparedUpdate.Make(PackedContent.Folder, mFolder, bytes: 10));
        Check(Host, "need download");
        var inTheWay = Directory.CreateDirectory(Path.Combine(Assets.updatePath, "versions.txt"));
        mGame.Expect("The installation");
        mGame.Press("btnDownload");
        mGame.UntilDownloadSays("download fail");
        Assert.False(Assets.IsAssetExist("news/filler"));
        // Delete without arguments refuses a folder that isn't empty, so this also shows that the
        // failed try put nothing into it.
        inTheWay.Delete();
        mGame.Press("btnDownload");
        mGame.UntilDownloadSays("download completed");
        Assert.True(Assets.IsAssetExist("news/filler"));
    }

    [Theory]
    [InlineData("Scenes/town")]
    [InlineData("Assets/Dunmarch/OTA/Prefabs/UI/TestDownload.prefab")]
    public void A_trial_load_shows_for_a_moment_and_leaves_nothing_behind(string address)
    {
        var trial = new SceneObject("trial");
        // The trial object is in this set already, so what is new later, apart from the loader,
        // came with the loaded asset.
        var before = Scenes.FindAll<Component>(inactive: true).ToHashSet();
        var loader = trial.AddComponent(new LoadAsset { assetPath = address });
        mGame.Play(1);
        var shown = Scenes.FindAll<Component>(inactive: true).Except([loader, .. before]).First(one => one is not Transform);
        mGame.Play(3);
        Assert.False(shown.Alive);
    }

    [Fact]
    public void Steps_that_a_start_queues_ask_the_player_when_they_fail()
    {
        var (steps, done) = (LoadingDataProxy.Instance.TaskManager, 0);
        // The address is wrong at first and is put right while the question is open, so the new
        // try finds the server. The queue must then call onCompleted once, not once for each try.
        Content.downloadURL = Host + "/nowhere";
        mGame.Expect("404");
        steps.AddTask(new SimServerVersionTask(steps));
        steps.AddTask(new CheckCompareVersionTask(steps));
        steps.onCompleted = () => done++;
        steps.Run();
        var routine = MainThread.StartRoutine(LoadingDataProxy.Instance.UpdateTaskManager());
        mGame.Until<ConfirmationUI>();
        Content.downloadURL = Host;
        mGame.Press("rightBtn");
        mGame.Until(() => routine.Finished);
        Assert.Equal(1, done);
    }

    [Fact]
    public void The_host_serves_pieces_of_what_is_published_and_nothing_else()
    {
        var version = mGame.Server.Publish(PreparedUpdate.Make(PackedContent.Folder, mFolder, bytes: 100));
        mGame.StopServer();
        mGame.StartServer();
        var folder = $"{Host}/p2e/AssetBundles/V{version}/Desktop/";
        (string Url, long From, int Status)[] cases =
        [
            (folder + "news.ab", 0, 200), (folder + "news.ab", 50, 206), (folder + "news.ab", 5000, 416),
            (folder + "themes", 0, 404), (folder + "..%2F..%2Fplayers.db", 0, 404), (folder + "..%5C..%5Cplayers.db", 0, 404),
            (folder + "no.ab", 0, 404), (Host + "/account/server_list", 0, 404),
        ];
        // From 0 the whole file comes with 200, from 50 the rest with 206, and 5000 lies past the
        // end, hence 416. %2F and %5C are an escaped slash and backslash, which must not lead up
        // to players.db.
        Assert.All(cases, asked => Assert.Equal(asked.Status, FaultyHost.Ask(asked.Url, asked.From).Status));

        Account.S2C_GetServerDataVersion? told = null;
        LoadingDataProxy.Instance.GetOtaAndTableVersion("1", reply => told = reply);
        mGame.Until(() => told != null);
        Assert.Equal((version, Content.tableLocalInpackageVersion.group0Md5), (told!.OtaVer, told.TableVer));
    }

    [Fact]
    public void Hot_texts_reach_who_is_playing_and_who_comes_later()
    {
        mGame.Server.SetHotText(Title, "EN", NewTitle);
        mGame.UntilServer(() => I18N.T(Title) == NewTitle);
        // The underscore arrives as a space. This is the second change, hence V_2 in the file's
        // name, and Single demands that no file of the first is left beside it.
        ConsoleCommand.HotText(Title, "Old_stones");
        mGame.UntilServer(() => I18N.T(Title) == "Old stones");
        var file = Directory.GetFiles(Path.Combine(GameHost.Current.DataFolder, "HotString")).Single();
        Assert.EndsWith("HotStringConfig_EN_V_2.bytes", file);

        // A version whose file is there already is loaded too.
        I18N.Instance.Put(new() { Id = Title, EN = "forgotten" });
        I18N.Instance.SetLanguageVersion(1);
        // The text has to be back when this call returns, for nothing is awaited before the next
        // look.
        I18N.Instance.UpdateLanguageVersion(2);
        Assert.Equal("Old stones", I18N.T(Title));

        // Texts that can't be kept are shown all the same.
        Directory.Delete(Path.GetDirectoryName(file)!, recursive: true);
        // A file of that name keeps the folder from being made, so after the new start the text
        // has to come without a stored copy.
        File.WriteAllText(Path.GetDirectoryName(file)!, "lies where the folder should be");
        mGame.Expect("were not kept");
        mGame.StartAgain();
        mGame.UntilHome();
        mGame.Until(() => I18N.T(Title) == "Old stones");
    }

    static bool HasNewScreen() => Templates.OfView("Novelty") != null;

    // A text, a table, a screen and a theme's scene, as an author changes them.
    string PackChanges()
    {
        foreach (var (folder, files) in new[] { ("content", "*"), ("src/Client", "*.xml") })
            PreparedUpdate.CopyFolder(Path.Combine(PackedContent.Repository, folder), Path.Combine(mFolder, folder), files);
        // The key and its comma stay, and what follows is replaced up to the next comma or line
        // end: key,Old,More becomes key,Waystones,More.
        Edit("content/texts/milestones.csv", text => Regex.Replace(text, $"(?<={Title},)[^,\n]*", NewTitle));
        // Repeats the last row with 7 as its first character: after 6,a,b comes 7,a,b. This needs
        // a one-digit id in the last row and a line break at the end of the file, or the rows
        // would run together.
        Edit("content/tables/ab_test.csv", text => text + "7" + text.TrimEnd().Split('\n')[^1][1..] + "\n");
        File.WriteAllText(Path.Combine(mFolder, "src/Client/Novelty.xml"), "<Form/>");
        File.WriteAllText(Path.Combine(mFolder, "content/scenes/battle/map_late.xml"), "<World/>");
        Packer.Pack(mFolder, Path.Combine(mFolder, "packed"));
        return Path.Combine(mFolder, "packed");

        void Edit(string file, Func<string, string> change) =>
            File.WriteAllText(Path.Combine(mFolder, file), change(File.ReadAllText(Path.Combine(mFolder, file))));
    }

    /// <summary>
    /// The address is set before the window opens, because opening it starts the check without a
    /// press.
    /// </summary>
    void Check(string host, string outcome)
    {
        Content.downloadURL = host;
        TestDownload.Open();
        mGame.UntilDownloadSays(outcome);
    }

    /// <summary>
    /// The loading screen is awaited first, since the home screen of the ending run could pass for
    /// the new one.
    /// </summary>
    void Restart()
    {
        ConsoleCommand.Restart();
        mGame.Until<LoadingContainer>();
        mGame.UntilHome();
    }
}
