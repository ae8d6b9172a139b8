using System.Text.Json;
using System.Text.Json.Serialization;
using OrvEngine;

namespace OrvGame;

/// <summary>A bundle as a list describes it.</summary>
public sealed record BundleFamily
{
    public string bundleName { get; init; } = "";

    /// <summary>The digest of its file.</summary>
    public string hashValue { get; init; } = "";

    /// <summary>Places of the files in it. A folder that many share is written as its number.</summary>
    public List<string> assets { get; init; } = [];

    /// <summary>Of its file, in bytes.</summary>
    public long length { get; init; }
}

/// <summary>All bundles of one version of the content.</summary>
public sealed record BundleFamilyList : IJsonOnDeserialized
{
    public List<BundleFamily> bundleFamilies { get; init; } = [];

    /// <summary>Bytes of the manifest.</summary>
    public long configSize { get; init; }

    /// <summary>MD5 text of the manifest.</summary>
    public string configMd5 { get; init; } = "";

    /// <summary>The folders that the numbers stand for.</summary>
    public List<string> dirList { get; init; } = [];

    /// <summary>The game goes on without these.</summary>
    public List<string> bundleNameListDownloadInBackground { get; init; } = [];

    public BundleFamily? Find(string bundleName) => bundleFamilies.Find(family => family.bundleName == bundleName);

    /// <summary>The bundle that each place lies in; of two the later one wins.</summary>
    public Dictionary<string, string> RetrieveAsset2BundleList()
    {
        var places = new Dictionary<string, string>();
        foreach (var family in bundleFamilies)
            foreach (var asset in family.assets) places[ContentStore.Place(UnZip(asset))] = family.bundleName;
        return places;
    }

    // The reader refuses a null in place of a list, but not one inside it.
    void IJsonOnDeserialized.OnDeserialized()
    {
        if (bundleFamilies.Any(family => family == null || family.assets.Contains(null!)))
            throw new JsonException("A bundle or a name in it is null.");
        foreach (var family in bundleFamilies)
        {
            ContentNames.CheckBundle(family.bundleName);
            ContentNames.CheckDigest(family.hashValue);
        }
        if (bundleFamilies.Count > 0) ContentNames.CheckDigest(configMd5);
    }

    // "3/a.png" is a.png in the fourth folder.
    string UnZip(string asset)
    {
        var slash = asset.IndexOf('/');
        return slash > 0 && uint.TryParse(asset[..slash], out var folder) && folder < dirList.Count
            ? dirList[(int)folder] + asset[slash..] : asset;
    }
}
