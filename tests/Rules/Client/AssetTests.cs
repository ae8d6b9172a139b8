/*
 * Checks how assets are found in bundles, when requests answer and how long bundles stay held.
 * xUnit makes a new instance for each test, so the constructor writes fresh bundle files to a
 * temporary folder and Dispose removes them. Tests of mStore drive time themselves by calling
 * Update, while those of the static Assets, AssetLoader and Widget open a ClientStage and let its
 * frames do it. That static state is why the class shares the "host" collection.
 */
using OrvEngine;

namespace OrvTests;

/// <summary>Who holds what of the loaded content, and when it comes.</summary>
[Collection("host")]
public sealed class AssetTests : IDisposable
{
    /// <summary>
    /// The 0 in "0/page.xml" is an index into dirList, so the asset is asked for as
    /// ui/home/page.xml.
    /// </summary>
    static readonly BundleFamilyList sBundles = new()
    {
        dirList = ["ui/home"],
        bundleFamilies =
        [
            new() { bundleName = "ui.ab", assets = ["0/page.xml", "ui/door.xml"] },
            new() { bundleName = "pieces.ab", assets = ["pieces/button.xml"] },
            new() { bundleName = "art.ab", assets = ["art/lion.svg"] },
        ],
    };

    readonly string mFolder = Directory.CreateTempSubdirectory("dunmarch-bundles-").FullName;
    readonly ContentStore mFiles;
    readonly AssetStore mStore;

    // Every bundle holds a lion, which tells where it is from.
    public AssetTests()
    {
        mFiles = new(mFolder);
        // This loader stands for reading and decoding. A path with "missing" in it fails with
        // null; otherwise the result is the text in the bundle or, failing that, the path itself,
        // so door.xml loads although no file contains it.
        mStore = new((path, _, bundle) => path.Contains("missing") ? null : bundle?.ReadText(path) ?? path, mFiles.Open)
        {
            BundleOfPlace = sBundles.RetrieveAsset2BundleList(),
            bundleManifest = new() { dependencies = { ["ui.ab"] = ["pieces.ab", "art.ab"], ["pieces.ab"] = ["art.ab"] } },
        };
        // The inner assignment registers the path of the bundle and hands it on to the write.
        foreach (var name in new[] { "ui.ab", "pieces.ab", "art.ab", "art.sd", "art.hd" })
            File.WriteAllBytes(mStore.BundlePaths[name] = Path.Combine(mFolder, name),
                BundleFile.Write([("art/lion.svg", System.Text.Encoding.UTF8.GetBytes(name))]));
    }

    public void Dispose()
    {
        // The store of open bundles goes first, since Windows refuses to delete files that are
        // still open.
        mFiles.Dispose();
        Directory.Delete(mFolder, recursive: true);
    }

    /// <summary>
    /// The first wanted variant wins, so "hd sd" gives art.hd. A wish that matches nothing falls
    /// back to art.sd, the first in the manifest, and not to the plain art.ab. ui.ab has no
    /// variants and is taken as named.
    /// </summary>
    [Theory]
    [InlineData("hd sd", null, "art.hd")]
    [InlineData("xl", null, "art.sd")]
    [InlineData("hd", "ui.ab", "ui.ab")]
    public void An_asset_comes_from_the_named_bundle_in_its_best_variant(string wanted, string? bundle, string from)
    {
        mStore.bundleManifest = new() { variants = ["art.sd", "art.hd"] };
        mStore.activeVariants.AddRange(wanted.Split(' '));
        Assert.Equal(from, mStore.Load(bundle == null ? "art/lion.svg" : "lion.svg", typeof(string), false, bundle)!.asset);
    }

    [Fact]
    public void Under_a_limit_bundles_take_turns_except_for_who_cannot_wait()
    {
        // A limit of 1 is exceeded by any bundle, so one is loaded per Update. The door needs
        // ui.ab and its two dependencies, which makes three updates; progress is noted before each
        // of them.
        mStore.MAX_BUNDLE_LOAD_SIZE_PERFREME = 1;
        var door = mStore.Load("ui/door.xml", typeof(string), async: true)!;
        var steps = new List<float>();
        for (; !door.isDone; mStore.Update()) steps.Add(MathF.Round(door.progress, 2));
        Assert.Equal([0, .1f, .2f], steps);

        mStore.Clear();
        var lion = mStore.Load("art/lion.svg", typeof(string), async: true)!;
        Assert.Null(lion.asset);
        // A load that cannot wait finishes at once, even though the same asset is still queued
        // under the limit.
        Assert.Equal("art.ab", mStore.Load("art/lion.svg", typeof(string))!.asset);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(7)]
    [InlineData(40)]
    [InlineData(-1)]
    public void A_bundle_with_a_wrong_byte_gives_nothing(int at)
    {
        var bytes = File.ReadAllBytes(mStore.BundlePaths["art.ab"]);
        // Flips the top bit of one byte, with -1 meaning the last. The damage may be noticed on
        // opening or on reading, and both must end in null.
        bytes[at < 0 ? ^1 : at] ^= 0x80;
        File.WriteAllBytes(mStore.BundlePaths["art.ab"], bytes);
        Assert.Null(mFiles.Open(mStore.BundlePaths["art.ab"])?.Read("art/lion.svg"));
    }

    [Fact]
    public void A_bundle_behind_a_web_address_is_fetched_first()
    {
        using var stage = new ClientStage();
        using var web = new WebPages(_ => File.ReadAllBytes(mStore.BundlePaths["art.hd"]));
        Assets.PutBundlePath("far.ab", web.Address + "far.ab");
        var lion = Assets.LoadAssetInBundle("lion.svg", "far.ab", typeof(string), async: true)!;
        Assert.True(stage.Until(() => lion.isDone));
        Assert.Equal("art.hd", lion.asset);
    }

    // Steps: + loads, - gives back, . lets a frame go by.
    [Theory]
    [InlineData("+ui/home/page.xml", "art.ab pieces.ab ui.ab")]
    [InlineData("+ui/door.xml +ui/door.xml -ui/door.xml . . .", "art.ab pieces.ab ui.ab")]
    [InlineData("+ui/door.xml -ui/door.xml +ui/door.xml . . .", "art.ab pieces.ab ui.ab")]
    [InlineData("+ui/door.xml -ui/door.xml . . . .", "")]
    [InlineData("+ui/door.xml +art/lion.svg -ui/door.xml . . .", "art.ab")]
    [InlineData("+art/lion.svg -art/lion.svg -art/lion.svg +art/lion.svg . .", "art.ab")]
    [InlineData("+art/missing.svg +elsewhere.txt", "")]
    public void Bundles_stay_as_long_as_something_in_them_is_held(string steps, string bundles)
    {
        // Unloading takes effect only after some updates, so a load in between rescues the bundle.
        // Giving back more often than was taken must not push the count below zero: in the sixth
        // row one later load is enough to hold art.ab.
        foreach (var step in steps.Split(' '))
            if (step[0] == '+') mStore.Load(step[1..], typeof(string));
            else if (step[0] == '-') mStore.Unload(step[1..]);
            else mStore.Update();
        // Whoever takes a bundle now is not the first one to hold it.
        var held = sBundles.bundleFamilies.Select(family => family.bundleName).Order()
            .Where(name => mStore.LoadBundle(name)!.refCount > 1);
        // The query runs only here, and each LoadBundle adds a holder itself. In alphabetical
        // order dependencies come before the bundles that need them, so asking about ui.ab cannot
        // raise a count that is still to be read.
        Assert.Equal(bundles, string.Join(' ', held));
    }

    [Fact]
    public void Answers_come_later_once_and_to_everybody()
    {
        var log = new List<string>();
        var request = mStore.Load("art/lion.svg", typeof(string))!;
        request.completed += _ => log.Add("first");
        request.completed += _ => throw new InvalidOperationException("A mistake of one is not felt by the others.");
        mStore.Load("art/lion.svg", typeof(string))!.completed += done => log.Add((string)done.asset!);
        Assert.Empty(log);
        // The first update delivers the answers, past the handler that throws; the second shows
        // that they are not repeated.
        mStore.Update();
        mStore.Update();
        Assert.Equal(["first", "art.ab"], log);
        Assert.Null(mStore.Load("", typeof(string)));
    }

    [Fact]
    public void Loads_answer_later_and_are_shared_until_nobody_holds_them()
    {
        using var stage = new ClientStage();
        string? heard = null;
        AssetLoader.LoadAssetAsync<string>("versions.txt", text => heard = text);
        Assert.Null(heard);
        stage.Frame();
        Assert.Contains("otaVersion", heard);
        Assert.Same(heard, AssetLoader.LoadAsset<string>("versions.txt"));
        // Two releases match the two loads above. The text is dropped during the next frame, after
        // which a load reads a new string instead of the shared one.
        AssetLoader.ReleaseAsset("versions.txt");
        AssetLoader.ReleaseAsset("versions.txt");
        stage.Frame();
        Assert.NotSame(heard, AssetLoader.LoadAsset<string>("versions.txt"));
        // The question mark tells a callback that brought null from one that did not come.
        var missing = "?";
        AssetLoader.LoadAssetAsync<string>("nothing.txt", text => missing = text);
        stage.Frame();
        Assert.Null(missing);
        Assert.False(AssetLoader.IsAssetExist("nothing.txt"));
    }

    [Theory]
    [InlineData("there", typeof(string), "News")]
    [InlineData("there", typeof(Picture), null)]
    [InlineData("missing", typeof(string), null)]
    public void Web_addresses_answer_like_others(string page, Type type, string? content)
    {
        using var stage = new ClientStage();
        using var web = new WebPages(path => path == "/there" ? "News"u8.ToArray() : null);
        var request = Assets.LoadAsset(web.Address + page, type)!;
        // Collecting the answers in a list also catches a second call. Bytes that are no picture
        // fail like a missing page: null asset and an error text.
        var answers = new List<object?>();
        request.completed += done => answers.Add(done.asset);
        Assert.Empty(answers);
        Assert.True(stage.Until(() => answers.Count > 0, 5));
        Assert.Equal([content], answers);
        Assert.Equal(content == null, request.error != "");
    }

    [Fact]
    public void A_widget_takes_everything_with_it()
    {
        using var stage = new ClientStage();
        // The template is registered without the .prefab ending that the widget asks for.
        Templates.Add("pieces/door", () => new SceneObject("door"));
        var widget = new Widget("pieces/door.prefab");
        var text = widget.LoadAsset<string>("versions.txt")!;
        Assert.Null(widget.Instance);
        Assert.True(stage.Until(() => widget.Instance != null, 1));
        // Kept in a local, so the object can still be examined after the widget is destroyed.
        var door = widget.Instance!;
        widget.Destroy();
        stage.Frame();
        Assert.Equal((false, true), (door.Alive, text.IsUnused()));
    }
}
