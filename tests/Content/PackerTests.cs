/*
 * Runs the packer on a repository in a temporary folder and reads the result back through
 * ContentStore. Each test writes the few files it needs with Write, then packs them, and expects
 * either files in their places or a ContentException. xUnit makes an instance for each test, so
 * each has a folder of its own, which Dispose deletes.
 */
using System.Text.Json;
using OrvEngine;
using OrvPacker;

namespace OrvTests;

// A small repository, packed again and again.
public sealed class PackerTests : IDisposable
{
    readonly string mRepository = Directory.CreateTempSubdirectory("dunmarch-packer-").FullName;

    /// <summary>
    /// It lies inside the repository, so deleting that takes the packed files along.
    /// </summary>
    string Packed => Path.Combine(mRepository, "packed");

    public void Dispose() => Directory.Delete(mRepository, true);

    [Fact]
    public void Files_come_to_the_places_that_code_asks_for_and_leave_with_their_sources()
    {
        Write("content/art/Kit/Ribbon.svg", "<svg/>");
        Write("content/abilities/10001.json", "{}");
        Write("src/Client/UI/Pieces/Popup.xml", "<Piece/>");
        Write("src/Client/Features/Home/HomePage.xml", "<Form/>");
        Packer.Pack(mRepository, Packed);
        // Places are in lower case, and a page loses the folders of its feature:
        // Features/Home/HomePage.xml becomes ui/homepage.xml.
        string[] places = ["art/kit/ribbon.svg", "text/abilities/10001.json", "pieces/popup.xml", "ui/homepage.xml"];
        // This store stays open during the second packing, because the last check reads the old
        // text through it.
        using var before = new ContentStore(Packed);
        Assert.All(places, place => Assert.True(before.Exists(place), place));
        var list = JsonSerializer.Deserialize<BundleFamilyList>(before.ReadText("inpackageversion.json")!)!
            .RetrieveAsset2BundleList();
        Assert.Equal(["art.ab", "text/abilities.ab", "pieces.ab", "ui.ab"],
            places.Select(place => list[ContentStore.Place(place)]));

        File.Delete(Path.Combine(mRepository, "content/art/Kit/Ribbon.svg"));
        Write("content/abilities/10001.json", "{ }");
        Packer.Pack(mRepository, Packed);
        using var after = new ContentStore(Packed);
        Assert.False(after.Exists("art/kit/ribbon.svg"));
        // A store opened before a packing goes on giving what it was opened on; only a new one
        // sees the change.
        Assert.Equal(("{}", "{ }"), (before.ReadText(places[1]), after.ReadText(places[1])));
    }

    [Theory]
    [InlineData("content/tables/item.csv", "Id,Colour\n1,2", "item.csv:2: There is no field Colour.")]
    [InlineData("content/tables/item.csv", "Id,Color\n\"1\",2\n3,blue", "item.csv:3: Color cannot be \"blue\".")]
    [InlineData("content/tables/item.csv", "Id,Color\n1,2\n1,3", "item.csv:3: item has two rows 1.")]
    [InlineData("content/tables/item.csv", "Id,Color\n1", "item.csv:2: 1 cells under 2 columns.")]
    [InlineData("content/tables/itme.csv", "Id\n1", "itme.csv:1: There is no table itme.")]
    [InlineData("content/levels/road.txt", "# The road\n1: Q1", "road.txt:2: \"Q1\" names no unit.")]
    public void Mistakes_are_named_by_file_and_line(string file, string text, string message)
    {
        Write(file, text);
        Assert.EndsWith(message, Assert.Throws<ContentException>(() => Packer.Pack(mRepository, Packed)).Message);
    }

    void Write(string file, string text)
    {
        var path = Path.Combine(mRepository, file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }
}
