/*
 * Load reads the packaged content from its folder when the server starts. Its four reads all run
 * inside Guard, which turns a fault that PublishedContent.IsDamage recognises into a
 * ServerStartException naming the path, while other faults pass through. Read builds on Guard for
 * readers that want the whole file in memory.
 */
using OrvTable;

namespace OrvServer;

/// <summary>The packaged tables as the server's own rules, the package that clients come with, the rivals and the news.</summary>
sealed record ServedTables(Table Rules, PublishedContent Package, Roster Roster, IReadOnlyList<Notice> News)
{
    public static ServedTables Load(string contentFolder) => new(
        Read(Path.Combine(contentFolder, "text", "tabletxts", "dmtableconfig0.bytes"), ReadRules),
        Guard(Path.Combine(contentFolder, PublishedContent.PackageFolder), PublishedContent.Read),
        new Roster(
            Read(Path.Combine(contentFolder, Roster.Place), Roster.ReadSections),
            Read(Path.Combine(contentFolder, ReferenceArmy.Place), file => ReferenceArmy.Read(file.ToArray()))),
        Guard(Path.Combine(contentFolder, Notice.Place), path => Notice.ReadAll(File.ReadLines(path))));

    static Table ReadRules(Stream file)
    {
        var rules = new Table();
        rules.Deserialize(new TableReader(file));
        // A table can be read to its end and still have no config, which would otherwise show only
        // at first use.
        return rules.GetKeyValueConfig != null ? rules : throw new InvalidDataException("There is no config");
    }

    static T Read<T>(string path, Func<MemoryStream, T> read) => Guard(path, file => read(new(File.ReadAllBytes(file))));

    /// <summary>
    /// The work must be done before read returns, since a sequence enumerated later would fail
    /// outside the try.
    /// </summary>
    static T Guard<T>(string path, Func<string, T> read)
    {
        try
        {
            return read(path);
        }
        catch (Exception fault) when (PublishedContent.IsDamage(fault))
        {
            throw new ServerStartException(StartFailure.DamagedContent,
                $"The game's file {path} is missing or damaged, so please install the game again.", fault);
        }
    }
}
