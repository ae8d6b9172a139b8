using OrvEngine;
using OrvGame;

namespace OrvTests;

/// <summary>Who holds what of the loaded content, and when it comes.</summary>
[Collection("host")]
public class AssetTests
{
    static readonly BundleFamilyList sBundles = new()
    {
        dirList = ["ui/home"],
        bundleFamilies =
        [
            new() { bundleName = "ui.ab", assets = ["0/page.xml", "ui/door.xml"], dependencies = ["pieces.ab", "art.ab"] },
            new() { bundleName = "pieces.ab", assets = ["pieces/button.xml"], dependencies = ["art.ab"] },
            new() { bundleName = "art.ab", assets = ["art/lion.svg"] },
        ],
    };

    readonly AssetStore mStore = new((path, _) => path.Contains("missing") ? null : path, sBundles);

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
        foreach (var step in steps.Split(' '))
            if (step[0] == '+') mStore.Load(step[1..], typeof(string));
            else if (step[0] == '-') mStore.Unload(step[1..]);
            else mStore.Update();
        // Whoever takes a bundle now is not the first one to hold it.
        var held = sBundles.bundleFamilies.Select(family => family.bundleName).Order()
            .Where(name => mStore.LoadBundle(name)!.refCount > 1);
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
        mStore.Update();
        mStore.Update();
        Assert.Equal(["first", "art/lion.svg"], log);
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
        AssetLoader.ReleaseAsset("versions.txt");
        AssetLoader.ReleaseAsset("versions.txt");
        stage.Frame();
        Assert.NotSame(heard, AssetLoader.LoadAsset<string>("versions.txt"));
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
        Templates.Add("pieces/door", () => new SceneObject("door"));
        var widget = new Widget("pieces/door.prefab");
        var text = widget.LoadAsset<string>("versions.txt")!;
        Assert.Null(widget.Instance);
        Assert.True(stage.Until(() => widget.Instance != null, 1));
        var door = widget.Instance!;
        widget.Destroy();
        stage.Frame();
        Assert.Equal((false, true), (door.Alive, text.IsUnused()));
    }
}
