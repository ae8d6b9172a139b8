using System.Text.Json;
using System.Text.Json.Serialization;
using OrvEngine;

namespace OrvGame;

/// <summary>A folder of the packed content whose files come and go together.</summary>
public sealed record BundleFamily
{
    public string bundleName { get; init; } = "";

    /// <summary>Changes with the files.</summary>
    public string hashValue { get; init; } = "";

    /// <summary>Bytes of all files.</summary>
    public long length { get; init; }

    /// <summary>Places of the files. A folder that many share is written as its number.</summary>
    public List<string> assets { get; init; } = [];

    /// <summary>Bundles that must be there as well.</summary>
    public List<string> dependencies { get; init; } = [];
}

/// <summary>All bundles that came with the program.</summary>
public sealed record BundleFamilyList : IJsonOnDeserialized
{
    Dictionary<string, string>? mBundleOfPlace;

    public List<BundleFamily> bundleFamilies { get; init; } = [];

    /// <summary>The folders that the numbers stand for.</summary>
    public List<string> dirList { get; init; } = [];

    [JsonIgnore]
    public IReadOnlyDictionary<string, string> BundleOfPlace => mBundleOfPlace ??= Retrieve();

    public BundleFamily? Find(string bundleName) => bundleFamilies.Find(family => family.bundleName == bundleName);

    /// <summary>The bundle that an address lies in; of two the later one wins.</summary>
    public string? GetBundleName(string address) => BundleOfPlace.GetValueOrDefault(ContentStore.Place(address));

    // The reader refuses a null in place of a list, but not one inside it.
    void IJsonOnDeserialized.OnDeserialized()
    {
        if (bundleFamilies.Any(family => family == null || family.assets.Concat(family.dependencies).Contains(null)))
            throw new JsonException("A bundle or a name in it is null.");
    }

    // "3/a.png" is a.png in the fourth folder.
    string UnZip(string asset)
    {
        var slash = asset.IndexOf('/');
        return slash > 0 && int.TryParse(asset[..slash], out var folder) && folder < dirList.Count
            ? dirList[folder] + asset[slash..] : asset;
    }

    Dictionary<string, string> Retrieve()
    {
        var places = new Dictionary<string, string>();
        foreach (var family in bundleFamilies)
            foreach (var asset in family.assets) places[ContentStore.Place(UnZip(asset))] = family.bundleName;
        return places;
    }
}
