using System.Security.Cryptography;
using System.Text.Json;

namespace OrvPacker;

/// <summary>Tells the client which packed files belong together: those of a folder, with all below it, are one bundle.</summary>
public class BundleList
{
    // Whoever uses files of the one needs the others too.
    static readonly Dictionary<string, string[]> Needed = new()
    {
        ["ui"] = ["pieces", "art"], ["pieces"] = ["art"], ["scenes"] = ["models", "effects"],
    };

    readonly SortedDictionary<string, List<(string Place, byte[] Hash, int Length)>> mFolders = new(StringComparer.Ordinal);

    // Files that lie in no folder are read before any bundle is known.
    public void Add(string place, byte[] bytes)
    {
        if (!place.Contains('/')) return;
        var folder = place[..place.IndexOf('/')];
        if (!mFolders.TryGetValue(folder, out var files)) mFolders[folder] = files = [];
        files.Add((place, SHA256.HashData(bytes), bytes.Length));
    }

    // Runs after all files have been added. A folder of several files is written once, and by its number with each of them.
    public IEnumerable<(string Place, byte[] Bytes)> Write()
    {
        var shared = mFolders.Values.SelectMany(files => files).CountBy(file => FolderOf(file.Place))
            .Where(folder => folder.Value > 1).Select(folder => folder.Key).ToList();
        yield return ("inpackageversion.json", JsonSerializer.SerializeToUtf8Bytes(new
        {
            bundleFamilies = mFolders.Select(folder => new
            {
                bundleName = folder.Key + ".ab",
                hashValue = Convert.ToHexStringLower(SHA256.HashData([.. folder.Value.SelectMany(file => file.Hash)])),
                length = folder.Value.Sum(file => (long)file.Length),
                assets = folder.Value.Select(file => Shorten(file.Place)),
                dependencies = Needed.GetValueOrDefault(folder.Key, []).Select(needed => needed + ".ab"),
            }),
            dirList = shared,
        }));

        string Shorten(string place) =>
            shared.IndexOf(FolderOf(place)) is >= 0 and var number ? number + place[place.LastIndexOf('/')..] : place;
    }

    static string FolderOf(string place) => place[..place.LastIndexOf('/')];
}
