/*
 * Checks the packed content as a whole: texts, drawings, items and mapped rows that the tables
 * name must exist. The tables are read once into static fields; Names and Rows then walk them by
 * reflection, and CheckRow looks at each text column, passing item lists on to CheckItems. Report
 * adds a problem with the file and line of the authored row. Problems and the key cache belong to
 * the instance, which xUnit makes anew for each test, and Dispose turns a list that is not empty
 * into a failure.
 */
using System.Collections;
using System.Text.RegularExpressions;
using OrvEngine;
using OrvPacker;
using OrvTable;

namespace OrvTests;

// Everything that authored data names has to be there, and nothing may break what its readers rely on.
// A feature adds its tests in a part of its own, such as ContentTests.Shop.cs.
public sealed partial class ContentTests : IDisposable
{
    // Lists of numbers that look like items but are none.
    static readonly string[] NoItems =
        ["TagDic", "LuckyMax", "LuckyCrit", "ColorPrice", "ProbablyShow", "Value", "OfferExp", "NeedExp", "LeastReward",
            "Condition", "ItemLimit"];

    // Texts that the screens show, and drawings, wherever a table has such a field.
    static readonly string[] TextFields =
    [
        "Name", "Desc", "Dec", "NameId", "DescId", "NameDec", "TipsMsg", "LanguageButtonName", "TaskName", "DealName", "PageName",
        "PoolName", "PoolDesc", "NameKey", "ShopWelcome",
    ];
    static readonly string[] DrawingFields = ["Icon", "Show", "DealShow"];

    static readonly TableSet sAuthored = new(new(PackedContent.Repository));
    static readonly ContentStore sContent = new(PackedContent.Folder);
    /// <summary>
    /// Static fields are set in the order in which they stand, and ReadTables uses sContent, so
    /// this has to stay below it.
    /// </summary>
    static readonly Table sTable = ReadTables();

    /// <summary>
    /// A drawing may be named by the first word of a line in art/names or by a file under art.
    /// </summary>
    static readonly HashSet<string> sSprites =
        [.. WordsIn("art/names").Select(words => words[0]), .. sContent.List("art").Select(file => Path.GetFileName(file))];

    static readonly HashSet<string> sEffects =
        [.. WordsIn("effects").Where(words => words[0] == "effect").Select(words => words[1])];

    /// <summary>
    /// For each table, the keys of its rows as text, filled by Has when a table is first asked for.
    /// </summary>
    readonly Dictionary<string, HashSet<string>> mKeys = [];
    readonly List<string> mProblems = [];

    // A test notes all that it finds, and fails here with the whole list.
    public void Dispose() => Assert.True(mProblems.Count == 0, string.Join('\n', mProblems.Distinct().Take(50)));

    [Fact]
    public void Every_text_drawing_and_item_that_a_row_names_is_there()
    {
        foreach (var name in Names()) foreach (var row in Rows(name)) CheckRow(name, row);
    }

    void CheckRow(string table, ITableSerializable row)
    {
        foreach (var column in RowLayout.Of(row.GetType()).Columns.Where(column => column.Kind == typeof(string)))
            foreach (var text in column.Values(row).Cast<string>())
            {
                if (TextFields.Contains(column.Name) && row is not Tab_SalesTab && !sTable.DictionariesById.ContainsKey(text))
                    Report(table, row, $"{column.Name} {text} has no text.");
                // Skills name their drawings without the prefix: the text "12" in skill_base is
                // looked up as "skill_12".
                if (DrawingFields.Contains(column.Name) && !HasDrawing(row is Tab_SkillBase ? "skill_" + text : text))
                    Report(table, row, $"nothing draws {text}.");
                // Two opening brackets mark a list of lists, such as "[[5,1]]"; a column of that
                // shape that holds no items has to be entered in NoItems.
                if (text.StartsWith("[[", StringComparison.Ordinal) && !NoItems.Contains(column.Name))
                    CheckItems(table, row, column.Name, text);
            }
        // MappingSheet names a table and MappingId a key in it; an item with an empty sheet points
        // at nothing and is passed over.
        if (row is Tab_Item { MappingSheet: not "" } item && !Has(item.MappingSheet, item.MappingId.ToString()))
            Report(table, row, $"{item.MappingSheet} has no row {item.MappingId}.");
    }

    /// <summary>
    /// Names with the prefix of unit faces are accepted without a look at the sprites.
    /// </summary>
    static bool HasDrawing(string name) =>
        name.StartsWith(AssetLoader.UnitFace, StringComparison.Ordinal) || sSprites.Contains(name);

    void CheckItems(string table, ITableSerializable row, string field, string text)
    {
        if ((table, field) is ("lottery", "Reward") or ("activity_lottery_group", "LotteryPoint")) return; // they name no items
        if (table == "war_hall_base") return; // its pairs name attributes
        var items = ItemHelper.ParseItemStrToIntList(text);
        if (field == "PointReward") items = items.ConvertAll(entry => entry[1..]); // each begins with its box
        // An entry is an id, a count and perhaps more. The length is tested first, so that pair[1]
        // can be read; a count of 0 passes only in PlayerExp.
        foreach (var pair in items)
            if (pair.Count < 2 || pair[1] < (field == "PlayerExp" ? 0 : 1) || !sTable.ItemById.ContainsKey(pair[0]))
                Report(table, row, $"{field} names [{string.Join(',', pair)}], which is no item with a count.");
        // Many readers keep one count for each item. Prices by pick or purchase, and things drawn by lot, may name one again.
        if (table is not ("lucky_bonus" or "lucky_wheel" or "guild_base" or "activity_lottery") && field != "AddTimesCost"
            && items.DistinctBy(pair => pair[0]).Count() < items.Count)
            Report(table, row, $"{field} names an item twice.");
    }

    [Fact]
    public void Every_theme_has_its_scene()
    {
        foreach (var theme in sTable.ThemesResourceByResourceId.Values)
            if (!sContent.Exists($"scenes/battle/{theme.LevelScene}.xml"))
                Report("themes_resource", theme, $"there is no scene {theme.LevelScene}.");
    }

    /// <summary>
    /// A missing table file throws here, while the static fields are being set, and so fails the
    /// tests of this class before they start.
    /// </summary>
    static Table ReadTables()
    {
        var table = new Table();
        table.Deserialize(new TableReader(new MemoryStream(sContent.ReadBytes("text/tabletxts/dmtableconfig0")!)));
        return table;
    }

    /// <summary>
    /// Even a blank line gives one word, an empty one, so words[0] can be read at once, but
    /// words[1] only after the first word has been recognised.
    /// </summary>
    static IEnumerable<string[]> WordsIn(string folder) =>
        sContent.List(folder).SelectMany(file => sContent.ReadText(file)!.Split('\n')).Select(line => line.Split(' '));

    // The names of the tables as their files have them.
    static IEnumerable<string> Names() => typeof(Table).GetFields()
        .Select(field => field.FieldType.GetGenericArguments()[^1].Name["Tab_".Length..])
        .Select(name => CapitalPattern().Replace(name, "_$0").ToLowerInvariant()[1..]);

    List<ITableSerializable> Rows(string table)
    {
        var type = Table.ShapeOf(table)!.RowType;
        // Single relies on each row type belonging to just one field of Table; the row type is the
        // last type argument of a dictionary and of a list alike.
        var held = typeof(Table).GetFields().Single(field => field.FieldType.GetGenericArguments()[^1] == type).GetValue(sTable)!;
        return ((IEnumerable)(held is IDictionary index ? index.Values : held)).Cast<ITableSerializable>().ToList();
    }

    bool Has(string table, string key)
    {
        if (!mKeys.TryGetValue(table, out var keys)) mKeys[table] = keys = Rows(table).Select(row => Key(table, row)).ToHashSet();
        return keys.Contains(key);
    }

    /// <summary>
    /// A table without a key field gives "1" for its rows, so Has finds "1" there if the table has
    /// a row at all.
    /// </summary>
    static string Key(string table, ITableSerializable row) => Table.ShapeOf(table)!.Key?.GetValue(row)?.ToString() ?? "1";

    /// <summary>
    /// A misspelt field name throws in Single instead of yielding nothing, which would let a check
    /// pass unnoticed.
    /// </summary>
    static IEnumerable<string> Values(ITableSerializable row, string field) =>
        RowLayout.Of(row.GetType()).Columns.Single(column => column.Name == field).Values(row).Select(value => value.ToString()!);

    void Report(string table, ITableSerializable row, string problem)
    {
        var source = sAuthored.SourceOf(table, row);
        mProblems.Add($"{source.File}:{source.Line}: {table} {Key(table, row)}: {problem}");
    }

    /// <summary>
    /// Names puts an underscore before each match and drops the first one. "Arena3v3Rank" would
    /// become "_Arena_3v3_Rank" and then "arena_3v3_rank"; without the second choice, the
    /// underscore before the 3 would be lost.
    /// </summary>
    [GeneratedRegex("[A-Z]|3v3")]
    private static partial Regex CapitalPattern();
}
