using System.Text.Json;
using OrvTable;

namespace OrvServer;

/// <summary>The packaged tables as the server's own rules, their versions for the server list, and the rivals.</summary>
/// <param name="Versions">By A/B group, each as the client finds it in the name of the group's table file.</param>
sealed record ServedTables(Table Rules, IReadOnlyDictionary<int, string> Versions, Roster Roster)
{
    const int Groups = 3;

    public static ServedTables Load(string contentFolder) => new(
        Read(Path.Combine(contentFolder, "text", "tabletxts", "dmtableconfig0.bytes"), ReadRules),
        Read(Path.Combine(contentFolder, "tableversion.txt"), ReadVersions),
        new Roster(
            Read(Path.Combine(contentFolder, Roster.Place), Roster.ReadSections),
            Read(Path.Combine(contentFolder, ReferenceArmy.Place), file => ReferenceArmy.Read(file.ToArray()))));

    static Table ReadRules(Stream file)
    {
        var rules = new Table();
        rules.Deserialize(new TableReader(file));
        return rules.GetKeyValueConfig != null ? rules : throw new InvalidDataException("There is no config");
    }

    static Dictionary<int, string> ReadVersions(Stream file)
    {
        using var versions = JsonDocument.Parse(file);
        return Enumerable.Range(0, Groups).ToDictionary(group => group, group =>
            versions.RootElement.GetProperty($"group{group}Md5").GetString() ?? throw new InvalidDataException("No version"));
    }

    static T Read<T>(string path, Func<MemoryStream, T> read)
    {
        try
        {
            return read(new MemoryStream(File.ReadAllBytes(path)));
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException or InvalidDataException
            or JsonException or KeyNotFoundException or InvalidOperationException)
        {
            throw new ServerStartException(StartFailure.DamagedContent,
                $"The game's file {path} is missing or damaged, so please install the game again.", fault);
        }
    }
}
