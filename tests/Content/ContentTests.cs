using System.Collections;
using System.Text.RegularExpressions;
using OrvGame;
using OrvPacker;
using OrvTable;

namespace OrvTests;

// One walk over all authored data: everything that a row names has to be there, and nothing may break what its readers rely on.
public sealed partial class ContentTests
{
    // Lists of numbers that look like items but are none.
    static readonly string[] NoItems = ["LuckyMax", "ColorPrice", "ProbablyShow", "Value", "OfferExp", "NeedExp", "LeastReward"];

    // Texts that the screens show, and drawings, wherever a table has such a field.
    static readonly string[] TextFields =
    [
        "Name", "Desc", "Dec", "NameId", "DescId", "NameDec", "TipsMsg", "LanguageButtonName", "TaskName", "DealName", "PageName",
        "PoolName", "PoolDesc", "NameKey", "ShopWelcome",
    ];
    static readonly string[] DrawingFields = ["Icon", "Show", "DealShow"];

    static readonly (string Table, string Field, string Target)[] References =
    [
        ("soldiers", "Mob", "models_act"), ("soldiers", "Unlock", "unlock"), ("soldiers", "Showskill", "skill_base"),
        ("soldiers", "SkillId", "skill_config"), ("soldiers", "SkillId", "skill_config_monster"),
        ("soldiers", "Source", "source"),
        ("rank_data", "SoldiersId", "soldiers"), ("rank_data_monster", "SoldiersId", "soldiers"),
        ("skill_base", "Showkey", "skill_config_show"), ("attribute_buff", "AttributeId", "attribute_enum"),
        ("stage_level", "Chapter", "area"), ("stage_level", "Themes", "themes_resource"), ("area", "Themes", "themes_resource"),
        ("stage_level", "ShowType", "item"), ("player_level", "RewardTip", "item"), ("unlock", "ContentShow", "soldiers"),
        ("config", "InitialThemesResource", "themes_resource"), ("config", "ArenaSceneId", "themes_resource"),
        ("config", "LegendArenaSceneId", "themes_resource"), ("config", "Arena3v3Themes", "themes_resource"),
        ("vip", "VipParam", "vip_param"), ("charge", "Vip", "vip"),
        ("charge", "Payment", "payment"), ("deal", "Payment", "payment"),
        ("exchange_shop", "ShopId", "exchange_shop_base"), ("exchange_shop", "ItemId", "item"),
        ("exchange_shop", "MoneyID", "item"), ("exchange_shop_base", "ShowMoneyId", "item"),
    ];

    readonly TableSet mAuthored;
    readonly Table mTable = new();
    readonly Dictionary<string, HashSet<string>> mKeys = [];
    readonly List<string> mProblems = [];
    readonly HashSet<string> mSprites;

    public ContentTests()
    {
        mAuthored = new(new(PackedContent.Repository));
        using var file = File.OpenRead(Path.Combine(PackedContent.Folder, "text/tabletxts/dmtableconfig0.bytes"));
        mTable.Deserialize(new TableReader(file));
        mSprites = File.ReadLines(Path.Combine(PackedContent.Folder, "art/names.txt"))
            .Select(line => line.Split('=')[0].Trim())
            .Concat(Directory.GetFiles(Path.Combine(PackedContent.Folder, "art"), "*.svg", SearchOption.AllDirectories)
                .Select(file => Path.GetFileNameWithoutExtension(file)))
            .ToHashSet();
    }

    [Fact]
    public void Everything_that_data_names_is_there()
    {
        foreach (var name in Names()) foreach (var row in Rows(name)) CheckRow(name, row);
        foreach (var (table, field, target) in References)
            foreach (var row in Rows(table))
                foreach (var id in Values(row, field).Where(id => id is not ("0" or "")))
                    if (!Has(target, id)) Report(table, row, $"{field} {id} is no row of {target}.");
        foreach (var (table, problem, wrong) in Traps)
            foreach (var row in wrong(mTable)) Report(table, row, problem);
        CheckScenes();
        CheckAbilities();
        CheckTexts();
        CheckAskedTexts();
        CheckAddresses();
        CheckLevels();
        CheckFunctions();
        Assert.True(mProblems.Count == 0, string.Join('\n', mProblems.Distinct().Take(50)));
    }

    void CheckRow(string table, ITableSerializable row)
    {
        foreach (var column in RowLayout.Of(row.GetType()).Columns.Where(column => column.Kind == typeof(string)))
            foreach (var text in column.Values(row).Cast<string>())
            {
                if (TextFields.Contains(column.Name) && !mTable.DictionariesById.ContainsKey(text))
                    Report(table, row, $"{column.Name} {text} has no text.");
                if (DrawingFields.Contains(column.Name) && !HasDrawing(text)) Report(table, row, $"nothing draws {text}.");
                if (text.StartsWith("[[", StringComparison.Ordinal) && !NoItems.Contains(column.Name))
                    CheckItems(table, row, column.Name, text);
            }
        if (row is Tab_Item { MappingSheet: not "" } item && !Has(item.MappingSheet, item.MappingId.ToString()))
            Report(table, row, $"{item.MappingSheet} has no row {item.MappingId}.");
    }

    // Faces of units are taken from their figures.
    bool HasDrawing(string name) => name.StartsWith("soldire_avatar_", StringComparison.Ordinal) || mSprites.Contains(name);

    void CheckItems(string table, ITableSerializable row, string field, string text)
    {
        var items = ItemHelper.ParseItemStrToIntList(text);
        foreach (var pair in items)
            if (pair.Count < 2 || pair[1] < (field == "PlayerExp" ? 0 : 1) || !mTable.ItemById.ContainsKey(pair[0]))
                Report(table, row, $"{field} names [{string.Join(',', pair)}], which is no item with a count.");
        // Many readers keep one count for each item. Prices by pick and fields of a wheel may name one again.
        if (table is not ("lucky_bonus" or "lucky_wheel") && items.DistinctBy(pair => pair[0]).Count() < items.Count)
            Report(table, row, $"{field} names an item twice.");
    }

    // Themes have scenes; what units wear is seen in FigureTests.
    void CheckScenes()
    {
        foreach (var theme in mTable.ThemesResourceByResourceId.Values)
            if (!File.Exists(Path.Combine(PackedContent.Folder, $"scenes/battle/{theme.LevelScene}.xml")))
                Report("themes_resource", theme, $"there is no scene {theme.LevelScene}.");
    }

    IEnumerable<string[]> Lines(string file, string beginning) => File.ReadLines(Path.Combine(PackedContent.Folder, file))
        .Where(line => line.StartsWith(beginning, StringComparison.Ordinal)).Select(line => line.Split(' '));

    // The names of the tables as their files have them.
    static IEnumerable<string> Names() => typeof(Table).GetFields()
        .Select(field => field.FieldType.GetGenericArguments()[^1].Name["Tab_".Length..])
        .Select(name => CapitalPattern().Replace(name, "_$0").ToLowerInvariant()[1..]);

    List<ITableSerializable> Rows(string table)
    {
        var type = Table.ShapeOf(table)!.RowType;
        var held = typeof(Table).GetFields().Single(field => field.FieldType.GetGenericArguments()[^1] == type).GetValue(mTable)!;
        return ((IEnumerable)(held is IDictionary index ? index.Values : held)).Cast<ITableSerializable>().ToList();
    }

    bool Has(string table, string key)
    {
        if (!mKeys.TryGetValue(table, out var keys)) mKeys[table] = keys = Rows(table).Select(row => Key(table, row)).ToHashSet();
        return keys.Contains(key);
    }

    static string Key(string table, ITableSerializable row) => Table.ShapeOf(table)!.Key?.GetValue(row)?.ToString() ?? "1";

    static IEnumerable<string> Values(ITableSerializable row, string field) =>
        RowLayout.Of(row.GetType()).Columns.Single(column => column.Name == field).Values(row).Select(value => value.ToString()!);

    void Report(string table, ITableSerializable row, string problem)
    {
        var source = mAuthored.SourceOf(table, row);
        mProblems.Add($"{source.File}:{source.Line}: {table} {Key(table, row)}: {problem}");
    }

    [GeneratedRegex("[A-Z]")]
    private static partial Regex CapitalPattern();
}
