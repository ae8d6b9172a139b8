/*
 * Makes levels, tables and reference armies as pairs of place and bytes, in memory. Levels need
 * the tables too, because table rows name their scenery. The packer joins the pairs with the
 * copied files and refuses a place that comes twice.
 */
using System.Text;
using OrvTable;

namespace OrvPacker;

/// <summary>The packed files that are made, not copied: levels, tables and armies.</summary>
public static class PackedFiles
{
    /// <summary>Players are divided into three groups, which may get different tables; so far they are the same.</summary>
    public static IReadOnlyList<int> Groups { get; } = [0, 1, 2];

    public static string TablesOf(int group) => $"text/tabletxts/dmtableconfig{group}.bytes";

    public static IEnumerable<(string Place, byte[] Bytes)> Make(Content content, TableSet tables) =>
        Levels(content, tables).Concat(Tables(tables)).Append((ReferenceArmy.Place, Armies(content)));

    /// <summary>
    /// An army without heroes gets level 0 from the default pair; of several heroes, the first
    /// one's level counts.
    /// </summary>
    static byte[] Armies(Content content) => ReferenceArmy.Write(content.Armies.Select(army => new ReferenceArmy(
        army.Number,
        army.Rows.ConvertAll(row => row.ConvertAll(troop => troop.Unit.CardId(troop.Rank))),
        army.Heroes.FirstOrDefault().Level)));

    static IEnumerable<(string Place, byte[] Bytes)> Levels(Content content, TableSet tables)
    {
        // Where several rows name a level, the first in the order of LevelRows.Named decides; a
        // level that no row names gets theme 1.
        var themes = LevelRows.Named(tables).ToLookup(level => level.LevelId, level => level.Theme);
        foreach (var (id, level) in content.Levels)
        {
            var file = level.ToLevel(id, themes[id].FirstOrDefault(1)).ToJson();
            yield return (LevelDefinition.PlaceOf(id), Encoding.UTF8.GetBytes(file));
        }
    }

    static IEnumerable<(string Place, byte[] Bytes)> Tables(TableSet tables)
    {
        var file = TableWriter.Write(tables.Names.Select(name => (name, tables[name])));
        // Package.Make publishes group 0's file for each group, so tables that differ need a
        // change there too.
        foreach (var group in Groups) yield return (TablesOf(group), file);
        yield return ("text/localstringconfig.bytes", TableWriter.Write([("dictionaries", tables.BuiltInTexts)]));
    }
}
