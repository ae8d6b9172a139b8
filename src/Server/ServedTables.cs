using System.IO.Compression;
using System.Text.Json;
using OrvGame;

namespace OrvServer;

/// <summary>The packaged tables: the rules read them as the client does, and the server list names their versions.</summary>
static class ServedTables
{
    const string VersionFile = "tableversion.txt";

    static readonly Lock OneLoad = new();

    // By A/B group, each "MD5_size", which is also part of the file's name.
    public static Dictionary<int, string> Load(string contentFolder)
    {
        using var json = JsonDocument.Parse(File.ReadAllBytes(Path.Combine(contentFolder, VersionFile)));
        var versions = Enumerable.Range(0, 3)
            .ToDictionary(group => group, group => json.RootElement.GetProperty($"group{group}Md5").GetString()!);

        // A client in this process may have loaded them already.
        lock (OneLoad)
        {
            if (TableManager.GetConfig() != null) return versions;
            using var tables = new MemoryStream();
            using (var file = File.OpenRead(Path.Combine(contentFolder, $"DMTableConfig0_{versions[0]}.bytes")))
            using (var unpacked = new GZipStream(file, CompressionMode.Decompress))
                unpacked.CopyTo(tables);
            TableManager.InitTableByStream(tables);
        }
        return versions;
    }
}
