using System.Text.Json;
using System.Text.Json.Serialization;

namespace OrvGame;

/// <summary>A state of the content, as "versions.txt" names it.</summary>
public sealed record ContentVersion : IJsonOnDeserialized
{
    public string? otaVersion { get; set; }

    /// <summary>Only in the update folder's file.</summary>
    public InstalledUpdate? Installed { get; init; }

    /// <summary>Whatever else the file says; it is written back as it was.</summary>
    [JsonExtensionData]
    public Dictionary<string, JsonElement>? Carried { get; set; }

    void IJsonOnDeserialized.OnDeserialized() => ContentNames.CheckVersion(otaVersion);
}

/// <summary>The version of the package that an update lies on, and the data tables that came with the update.</summary>
public sealed record InstalledUpdate(string? OnPackage, [property: JsonRequired] TableVersion Tables);

/// <summary>All that the store needs to load from one version of the content.</summary>
/// <param name="Files">Of each bundle, by its name.</param>
public sealed record BundleSet(
    OrderedDictionary<string, string> Files, BundleManifest? Manifest, Dictionary<string, string> BundleOfPlace);

/// <summary>For each group of players: digest and size of its data tables, "digest_size".</summary>
public sealed class TableVersion
{
    public const int Groups = 3;

    public string? group0Md5 { get; set; }
    public string? group1Md5 { get; set; }
    public string? group2Md5 { get; set; }

    public static TableVersion Of(Func<int, string?> group) =>
        new() { group0Md5 = group(0), group1Md5 = group(1), group2Md5 = group(2) };

    public string? GetGroupMd5ByGroupId(int group) => group switch { 2 => group2Md5, 1 => group1Md5, _ => group0Md5 };
}
