/*
 * Copies packed content, adds one bundle of zero bytes to the copy, enters it in the copied list
 * and writes a new version name. Make changes only what CopyFolder has laid down, so the packed
 * folder stays as it was.
 */
using System.Security.Cryptography;
using System.Text.Json;
using System.Text.Json.Nodes;
using OrvEngine;

namespace OrvTour;

/// <summary>A newer version of packed content, made without the packer: all that was there, and one bundle more.</summary>
static class PreparedUpdate
{
    public const string Bundle = "news.ab", Version = "1.0.0.news";

    /// <returns>The folder that was named, ready to be published.</returns>
    public static string Make(string packedFolder, string folder, int bytes)
    {
        var to = Path.Combine(folder, ContentStore.PackageFolder);
        CopyFolder(Path.Combine(packedFolder, ContentStore.PackageFolder), to);
        var bundle = BundleFile.Write([("news/filler.bytes", new byte[bytes])]);
        File.WriteAllBytes(Path.Combine(to, Bundle), bundle);
        var list = JsonNode.Parse(File.ReadAllText(Path.Combine(to, "otaversion.json")))!;
        // Hash and length come from the finished bundle, not from the filler's size, so they match
        // the file just written.
        list["bundleFamilies"]!.AsArray().Add(JsonSerializer.SerializeToNode(new BundleFamily
        {
            bundleName = Bundle, hashValue = Convert.ToHexStringLower(SHA256.HashData(bundle)), length = bundle.Length,
            assets = ["news/filler.bytes"],
        }));
        File.WriteAllText(Path.Combine(to, "otaversion.json"), list.ToJsonString());
        File.WriteAllText(Path.Combine(to, "versions.txt"), JsonSerializer.Serialize(new { otaVersion = Version }));
        return folder;
    }

    public static void CopyFolder(string from, string to, string pattern = "*")
    {
        foreach (var file in Directory.EnumerateFiles(from, pattern, SearchOption.AllDirectories))
        {
            // Keeps subfolders: "a/b.ab" under the source lands at "a/b.ab" under the target;
            // empty folders are not carried over.
            var copy = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            // Throws where the copy already exists, so Make needs a fresh folder each time.
            File.Copy(file, copy);
        }
    }
}
