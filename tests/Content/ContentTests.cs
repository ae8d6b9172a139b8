using System.Collections;
using System.Text.Json;
using System.Text.RegularExpressions;
using OrvGame;
using OrvPacker;
using OrvTable;

namespace OrvTests;

// One walk over all authored data: everything that a row names has to be there.
public sealed partial class ContentTests : IDisposable
{
    // Lists of numbers that look like items but are none.
    static readonly string[] NoItems = ["LuckyMax", "ColorPrice", "ProbablyShow", "Value"];

    // Texts that the screens show, wherever a table has such a field.
    static readonly string[] TextFields = ["Name", "Desc", "Dec", "NameId", "DescId", "NameDec", "TipsMsg", "LanguageButtonName"];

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
        ("vip", "VipParam", "vip_param"),
    ];

    // Tables that are walked by counting: 1 to N without a gap.
    static readonly string[] Counted = ["area", "fast_idle_reward", "master_challenge", "player_level"];

    readonly string mRepository = Packer.FindRepository(AppContext.BaseDirectory);
    readonly string mPacked = Directory.CreateTempSubdirectory("dunmarch-content-").FullName;
    readonly Table mTable = new();
    readonly Dictionary<string, HashSet<string>> mKeys = [];
    readonly List<string> mProblems = [];
    readonly HashSet<string> mSprites;

    public ContentTests()
    {
        Packer.Pack(mRepository, mPacked);
        using var file = File.OpenRead(Path.Combine(mPacked, "text/tabletxts/dmtableconfig0.bytes"));
        mTable.Deserialize(new TableReader(file));
        mSprites = File.ReadLines(Path.Combine(mPacked, "art/names.txt")).Select(line => line.Split('=')[0].Trim()).ToHashSet();
    }

    public void Dispose() => Directory.Delete(mPacked, true);

    [Fact]
    public void Everything_that_data_names_is_there()
    {
        foreach (var name in Names()) foreach (var row in Rows(name)) CheckRow(name, row);
        foreach (var (table, field, target) in References)
            foreach (var row in Rows(table))
                foreach (var id in Values(row, field).Where(id => id is not ("0" or "")))
                    if (!Has(target, id)) Report(table, row, $"{field} {id} is no row of {target}.");
        foreach (var table in Counted)
            foreach (var (row, index) in Rows(table).Select((row, index) => (row, index)))
                if (Key(table, row) != $"{index + 1}") Report(table, row, "rows must count from 1 without a gap.");
        CheckLooks();
        CheckAbilities();
        CheckTexts();
        CheckAskedTexts();
        CheckStages();
        Assert.True(mProblems.Count == 0, string.Join('\n', mProblems.Distinct().Take(50)));
    }

    void CheckRow(string table, ITableSerializable row)
    {
        foreach (var column in RowLayout.Of(row.GetType()).Columns.Where(column => column.Kind == typeof(string)))
            foreach (var text in column.Values(row).Cast<string>())
            {
                if (TextFields.Contains(column.Name) && !mTable.DictionariesById.ContainsKey(text))
                    Report(table, row, $"{column.Name} {text} has no text.");
                if (column.Name == "Icon" && !HasDrawing(text)) Report(table, row, $"nothing draws its icon {text}.");
                if (text.StartsWith("[[", StringComparison.Ordinal) && !NoItems.Contains(column.Name))
                    CheckItems(table, row, column.Name, text);
            }
        if (row is Tab_Item { MappingSheet: not "" } item && !Has(item.MappingSheet, item.MappingId.ToString()))
            Report(table, row, $"{item.MappingSheet} has no row {item.MappingId}.");
    }

    // Faces of units are taken from their figures.
    bool HasDrawing(string name) => name.StartsWith("soldire_avatar_", StringComparison.Ordinal) || mSprites.Contains(name)
        || new[] { "icons", "kit" }.Any(folder => File.Exists(Path.Combine(mPacked, "art", folder, name + ".svg")));

    void CheckItems(string table, ITableSerializable row, string field, string text)
    {
        foreach (var pair in ItemHelper.ParseItemStrToIntList(text))
            if (pair.Count < 2 || pair[1] < (field == "PlayerExp" ? 0 : 1) || !mTable.ItemById.ContainsKey(pair[0]))
                Report(table, row, $"{field} names [{string.Join(',', pair)}], which is no item with a count.");
    }

    // Units have figures, themes have scenes.
    void CheckLooks()
    {
        var figures = File.ReadLines(Path.Combine(mPacked, "models/figures.txt"))
            .Where(line => line.StartsWith("unit ", StringComparison.Ordinal)).Select(line => line.Split(' ')[1]).ToHashSet();
        foreach (var unit in mTable.ModelsActByModelId.Values)
            if (!figures.Contains(unit.ModelId.ToString())) Report("models_act", unit, "it has no figure.");
        foreach (var theme in mTable.ThemesResourceByResourceId.Values)
            if (!File.Exists(Path.Combine(mPacked, $"scenes/battle/{theme.LevelScene}.xml")))
                Report("themes_resource", theme, $"there is no scene {theme.LevelScene}.");
    }

    void CheckTexts()
    {
        foreach (var text in mTable.DictionariesById.Values)
        {
            if (text.EN == "") Report("dictionaries", text, "the English text is missing.");
            if (Placeholder().Replace(text.EN, "").AsSpan().ContainsAny('<', '>'))
                Report("dictionaries", text, "it has a stray < or >.");
        }
    }

    // Texts that templates and code ask for by a key that stands there in full.
    void CheckAskedTexts()
    {
        var client = Path.Combine(mRepository, "src/Client");
        var files = Directory.EnumerateFiles(client, "*", SearchOption.AllDirectories);
        foreach (var file in files.Where(file => Path.GetExtension(file) is ".xml" or ".cs"))
            foreach (var (line, number) in File.ReadLines(file).Select((line, index) => (line, index + 1)))
                foreach (var key in KeyPattern().Matches(line).Select(match => match.Groups[1].Value))
                    if (!mTable.DictionariesById.ContainsKey(key))
                        mProblems.Add($"{Path.GetRelativePath(mRepository, file)}:{number}: {key} has no text.");
    }

    // Every stage up to the last has somebody to fight, and all of them have values at their rank.
    void CheckStages()
    {
        for (var number = 1; number <= mTable.GetKeyValueConfig!.MaxLevel; number++)
        {
            var id = 11010000 + number;
            var file = Path.Combine(mPacked, $"text/group0/levels1000/{id}.json");
            if (!mTable.StageLevelById.ContainsKey(id) || !File.Exists(file))
            {
                mProblems.Add($"stage {number}: its row or its line-up is missing.");
                continue;
            }
            var level = LevelDefinition.Parse(File.ReadAllText(file));
            var troops = level.RedString!.SelectMany(row => row).SelectMany(cell => SoldierPattern().Matches(cell))
                .Select(soldier => $"{soldier.Groups[1].Value}{int.Parse(soldier.Groups[2].Value):00}").ToList();
            if (troops.Count == 0) mProblems.Add($"stage {number}: nobody stands there.");
            foreach (var rank in troops.Concat(level.RedHeroCells.Select(hero => $"{hero.HeroId}{hero.Level:00}")).Distinct())
                if (!Has("rank_data_monster", rank)) mProblems.Add($"stage {number}: there is no enemy {rank}.");
        }
    }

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

    void Report(string table, ITableSerializable row, string problem) => mProblems.Add($"{table} {Key(table, row)}: {problem}");

    [GeneratedRegex("<[%$][a-zA-Z0-9]+[%$]>")]
    private static partial Regex Placeholder();

    [GeneratedRegex(@"(?: key=|I18N\.T\()""(\w+)""[ ,)/>]")]
    private static partial Regex KeyPattern();

    [GeneratedRegex("[A-Z]")]
    private static partial Regex CapitalPattern();

    [GeneratedRegex(@"(\d{7}),(\d+),")]
    private static partial Regex SoldierPattern();
}
