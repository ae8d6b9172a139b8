using System.IO.Compression;
using System.Security.Cryptography;
using System.Text.Json;
using OrvEngine;
using OrvTable;

namespace OrvPacker;

/// <summary>What a client comes with and a host publishes: bundles, manifest, list, tables and versions.</summary>
public static class Package
{
    const string Themes = "themes/";

    // Clients ask for the manifest by the name of their platform.
    const string Platform = "Desktop";

    // Whoever uses files of the one needs the others too.
    static readonly Dictionary<string, string[]> Needed = new()
    {
        ["ui"] = ["pieces", "art"], ["pieces"] = ["art"], ["scenes"] = ["models", "effects"], ["themes"] = ["models", "effects"],
    };

    sealed record Bundle(string Name, string[] Places, byte[] Bytes)
    {
        public string Hash { get; } = Convert.ToHexStringLower(SHA256.HashData(Bytes));
    }

    public static IEnumerable<(string Name, byte[] Bytes)> Make(IDictionary<string, byte[]> files, TableSet tables)
    {
        var bundles = files.GroupBy(file => BundleOf(file.Key) + BundleFile.Extension)
            .Select(group => new Bundle(group.Key, [.. group.Select(file => file.Key)],
                BundleFile.Write([.. group.Select(file => (file.Key, file.Value))])))
            .ToList();
        foreach (var bundle in bundles) yield return (bundle.Name, bundle.Bytes);

        var manifest = Manifest(bundles);
        yield return (Platform, manifest);
        var list = List(bundles, manifest, tables);
        yield return ("inpackageversion.json", list);
        yield return ("otaversion.json", list);

        var packed = Compress(files[PackedFiles.TablesOf(0)]);
        var version = $"{Md5Text(packed)}_{packed.Length}";
        foreach (var group in PackedFiles.Groups) yield return ($"DMTableConfig{group}_{version}.bytes", packed);
        yield return ("tableVersion.txt", Json(new { group0Md5 = version, group1Md5 = version, group2Md5 = version }));

        // Other content is another version, without anybody having to count.
        var digest = Convert.ToHexStringLower(SHA256.HashData(list), 0, 6);
        var program = typeof(Package).Assembly.GetName().Version!.ToString(3);
        yield return ("versions.txt", Json(new { otaVersion = $"{program}.{digest}" }));
    }

    // What changes together is fetched together: a folder, a kind of text, the scenery of one theme.
    static string BundleOf(string place) => place.Split('/') switch
    {
        ["scenes", "battle" or "home", var file] => Themes + Path.GetFileNameWithoutExtension(file),
        ["text", var kind, _, ..] => "text/" + kind,
        [var folder, _, ..] => folder,
        _ => "common",
    };

    static byte[] Manifest(List<Bundle> bundles) => BundleFile.Write([("AssetBundleManifest", Json(new
    {
        hashes = bundles.ToDictionary(bundle => bundle.Name, bundle => bundle.Hash),
        dependencies = bundles.ToDictionary(bundle => bundle.Name, bundle => Needed
            .GetValueOrDefault(bundle.Name.Split('/', '.')[0], [])
            .Select(needed => needed + BundleFile.Extension).Intersect(bundles.Select(other => other.Name))),
    }))]);

    // A folder of several files is written once, and by its number with each of them.
    static byte[] List(List<Bundle> bundles, byte[] manifest, TableSet tables)
    {
        var shared = bundles.SelectMany(bundle => bundle.Places).CountBy(FolderOf)
            .Where(folder => folder is { Key: not "", Value: > 1 }).Select(folder => folder.Key).ToList();
        return Json(new
        {
            bundleFamilies = bundles.Select(bundle => new
            {
                bundleName = bundle.Name, hashValue = bundle.Hash, assets = bundle.Places.Select(Zip),
                length = bundle.Bytes.Length,
            }),
            configSize = manifest.Length,
            configMd5 = Md5Text(manifest),
            dirList = shared,
            bundleNameListDownloadInBackground = bundles.Select(bundle => bundle.Name)
                .Where(name => name.StartsWith(Themes, StringComparison.Ordinal)).Except(FirstTheme(tables)),
        });

        string Zip(string place) =>
            shared.IndexOf(FolderOf(place)) is >= 0 and var number ? number + place[place.LastIndexOf('/')..] : place;
    }

    // It stands in for the others while they are on their way.
    static IEnumerable<string> FirstTheme(TableSet tables) =>
        from config in tables["config"].Cast<Tab_Config>()
        from theme in tables["themes_resource"].Cast<Tab_ThemesResource>()
        where theme.ResourceId == config.InitialThemesResource
        from scene in new[] { theme.LevelScene, theme.AreaBg }
        select Themes + scene.ToLowerInvariant() + BundleFile.Extension;

    static string FolderOf(string place) => place[..Math.Max(0, place.LastIndexOf('/'))];

    static byte[] Compress(byte[] bytes)
    {
        using var packed = new MemoryStream();
        using (var zip = new GZipStream(packed, CompressionLevel.Optimal)) zip.Write(bytes);
        return packed.ToArray();
    }

    // The form in which versions are compared: no leading zero in any byte.
    static string Md5Text(byte[] bytes) => string.Concat(MD5.HashData(bytes).Select(part => part.ToString("X")));

    static byte[] Json<T>(T value) => JsonSerializer.SerializeToUtf8Bytes(value);
}
