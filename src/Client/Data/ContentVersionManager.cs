using System.IO.Compression;
using System.Text.Json;
using Account;
using OrvEngine;
using OrvSDK;

namespace OrvGame;

/// <summary>The packaged content's own version, as "versions.txt" names it.</summary>
public sealed class ContentVersion
{
    public string? otaVersion { get; set; }
}

/// <summary>For each group of players: digest and size of its data tables, "digest_size".</summary>
public sealed class TableVersion
{
    public string? group0Md5 { get; set; }
    public string? group1Md5 { get; set; }
    public string? group2Md5 { get; set; }

    public string? GetGroupMd5ByGroupId(int group) => group switch { 2 => group2Md5, 1 => group1Md5, _ => group0Md5 };
}

/// <summary>Knows which content came with the program and finds the data tables in it.</summary>
public sealed class ContentVersionManager : Singleton<ContentVersionManager>
{
    const string VERSION = "versions.txt", TABLEVERSION = "tableVersion.txt", OTA_INPACKAGE_LIST = "inpackageversion.json";

    ContentVersionManager() { }

    public ContentVersion localVersion { get; private set; } = null!;

    public TableVersion tableLocalInpackageVersion { get; private set; } = null!;

    public BundleFamilyList bundleFamiliesInPackage { get; private set; } = null!;

    public override void OnSingletonInit()
    {
        bundleFamiliesInPackage = Read<BundleFamilyList>(OTA_INPACKAGE_LIST);
        localVersion = Read<ContentVersion>(VERSION);
        tableLocalInpackageVersion = Read<TableVersion>(TABLEVERSION);
    }

    /// <summary>The data tables of a group of players, unpacked; null when their file is missing or damaged.</summary>
    public byte[]? LoadTables(int abTestId)
    {
        if (tableLocalInpackageVersion.GetGroupMd5ByGroupId(abTestId)?.Split('_') is not [var digest, var size])
        {
            Log.Error($"The version of the data tables of group {abTestId} is unknown.");
            return null;
        }
        var name = $"DMTableConfig{abTestId}_{digest}_{size}.bytes";
        if (GameHost.Current.Content.ReadBytes(name) is not { } packed)
        {
            Log.Error("read asset fail : " + name);
            return null;
        }
        if (packed.Length.ToString() != size || CommonUtils.GetMD5Hash(packed) != digest)
        {
            Log.Error($"{name} is damaged.");
            return null;
        }
        using var zip = new GZipStream(new MemoryStream(packed), CompressionMode.Decompress);
        using var tables = new MemoryStream();
        zip.CopyTo(tables);
        return tables.ToArray();
    }

    /// <summary>Asks whether the server lets anybody in; when it doesn't, the player learns why and nothing more is sent.</summary>
    public static void CheckServerState(Action? sucCallback, Action? failCallback) =>
        LoadingDataProxy.Instance.GetServerList(reply =>
        {
            sucCallback?.Invoke();
            if (reply.State == ServerState.Running && !reply.IsForceUpgrade) return;
            NetworkConnectionManager.Instance.DoWhenServerMaintain();
            if (reply.State == ServerState.Maintain) LoadingDataProxy.Instance.HandleServerMaintain(reply.MaintainInfo ?? new());
            else LoadingDataProxy.Instance.HandleForceUpgrade(reply.UpgradeURL);
        }, _ => failCallback?.Invoke());

    // A record that is missing or unreadable is an empty one.
    static T Read<T>(string file) where T : new()
    {
        try
        {
            if (GameHost.Current.Content.ReadText(file) is { } text) return JsonSerializer.Deserialize<T>(text) ?? new();
        }
        catch (JsonException problem)
        {
            Log.Error($"{file}: {problem.Message}");
        }
        return new();
    }
}
