using System.IO.Compression;
using System.Text.Json;
using Account;
using OrvEngine;
using OrvSDK;

namespace OrvGame;

/// <summary>Knows which content came with the program and which the servers expect, and finds the data tables.</summary>
public sealed class ContentVersionManager : Singleton<ContentVersionManager>
{
    const string VERSION = "versions.txt", TABLEVERSION = "tableVersion.txt", OTA_INPACKAGE_LIST = "inpackageversion.json";

    static readonly JsonSerializerOptions sStrict = new() { RespectNullableAnnotations = true };

    ContentVersionManager() { }

    public ContentVersion localVersion { get; private set; } = null!;

    public TableVersion tableLocalInpackageVersion { get; private set; } = null!;

    public BundleFamilyList bundleFamiliesInPackage { get; private set; } = null!;

    /// <summary>What the servers expect; none until they have said so.</summary>
    public ContentVersion? serverVersion { get; private set; }

    public TableVersion? serverTableVersion { get; private set; }

    public override void OnSingletonInit()
    {
        bundleFamiliesInPackage = Read<BundleFamilyList>(OTA_INPACKAGE_LIST);
        localVersion = Read<ContentVersion>(VERSION);
        tableLocalInpackageVersion = Read<TableVersion>(TABLEVERSION);
    }

    /// <summary>The servers have named their content, and the data tables of each group of players.</summary>
    public void SetServerVesion(string version, IReadOnlyDictionary<int, string> tableConfigs)
    {
        serverVersion = new() { otaVersion = version };
        serverTableVersion = new()
        {
            group0Md5 = tableConfigs.GetValueOrDefault(0),
            group1Md5 = tableConfigs.GetValueOrDefault(1),
            group2Md5 = tableConfigs.GetValueOrDefault(2),
        };
    }

    /// <summary>Nothing newer is expected.</summary>
    public void SimServerVersion() => serverVersion = localVersion;

    /// <summary>What the servers expect is here now.</summary>
    public void UpdateLocalVersion() => localVersion = serverVersion ?? localVersion;

    public string? GetTableConfigValue(int abTestId) => serverTableVersion?.GetGroupMd5ByGroupId(abTestId);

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

    /// <summary>Asks whether the server lets anybody in; if not, the player learns why and nothing more is sent.</summary>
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
            if (GameHost.Current.Content.ReadText(file) is { } text)
                return JsonSerializer.Deserialize<T>(text, sStrict) ?? new();
        }
        catch (JsonException problem)
        {
            Log.Error($"{file}: {problem.Message}");
        }
        return new();
    }
}
