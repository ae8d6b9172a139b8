/*
 * Checks how AssetStore counts the holders of bundles and when it answers. Loading an asset holds
 * its bundle and those it depends on, giving it back lets them go some frames later, and finished
 * requests are reported from Update. The loader is a function that returns the path itself as the
 * asset, so no files are needed.
 */
using OrvGame;

namespace OrvTests;

/// <summary>Who holds what of the loaded content, without an engine.</summary>
public class AssetTests
{
    /// <summary>
    /// The 0 in 0/page.xml is an index into dirList, so that asset is loaded as ui/home/page.xml,
    /// while ui/door.xml is written out in full.
    /// </summary>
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
        // The query runs here, one bundle at a time. Its order puts art.ab before pieces.ab and
        // ui.ab, so each is counted before a bundle that depends on it is taken.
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
        // A second frame would show an answer that is given twice.
        mStore.Update();
        Assert.Equal(["first", "art/lion.svg"], log);
        Assert.Null(mStore.Load("", typeof(string)));
    }
}
