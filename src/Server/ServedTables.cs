using System.Text.Json;
using OrvGame;

namespace OrvServer;

/// <summary>The packaged tables: the rules read them as the client does, and the server list names their versions.</summary>
static class ServedTables
{
    const int Groups = 3;

    static readonly Lock OneLoad = new();

    // By A/B group, each as the client finds it in the name of the group's table file.
    public static Dictionary<int, string> Load(string contentFolder)
    {
        // A client in this process may have loaded the tables already.
        lock (OneLoad)
        {
            if (TableManager.GetConfig() == null)
                TableManager.LoadTablePackagedAsset(
                    File.ReadAllBytes(Path.Combine(contentFolder, "text", "tabletxts", "dmtableconfig0.bytes")));
        }
        using var versions = JsonDocument.Parse(File.ReadAllBytes(Path.Combine(contentFolder, "tableversion.txt")));
        return Enumerable.Range(0, Groups)
            .ToDictionary(group => group, group => versions.RootElement.GetProperty($"group{group}Md5").GetString()!);
    }
}
