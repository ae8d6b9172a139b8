using System.Text.Json;
using System.Text.Json.Serialization;

namespace OrvGame;

/// <summary>A state of the content, as "versions.txt" names it.</summary>
public sealed class ContentVersion
{
    public string? otaVersion { get; set; }

    /// <summary>Whatever else the file says; it is written back as it was.</summary>
    [JsonExtensionData]
    public Dictionary<string, JsonElement>? Carried { get; set; }
}

/// <summary>For each group of players: digest and size of its data tables, "digest_size".</summary>
public sealed class TableVersion
{
    public string? group0Md5 { get; set; }
    public string? group1Md5 { get; set; }
    public string? group2Md5 { get; set; }

    public string? GetGroupMd5ByGroupId(int group) => group switch { 2 => group2Md5, 1 => group1Md5, _ => group0Md5 };
}

/// <summary>A file of newer content. Without an address of its own it lies where all bundles do.</summary>
public sealed record DownloadPkg(string asset, string hashValue, string downloadURL = "");

/// <summary>Files that are fetched together.</summary>
public sealed class DownloadPkgInfo
{
    public List<DownloadPkg> AssetsList { get; } = [];

    public int fileNums => AssetsList.Count;

    /// <summary>Bytes of all files.</summary>
    public long length { get; private set; }

    public bool IsEmpty => fileNums == 0;

    public void AddOneAsset(string asset, string hashValue, long bytes, string downloadURL = "")
    {
        AssetsList.Add(new(asset, hashValue, downloadURL));
        length += bytes;
    }

    public void Reset()
    {
        AssetsList.Clear();
        length = 0;
    }

    /// <summary>In megabytes.</summary>
    public float GetSize() => length / 1024f / 1024f;
}
