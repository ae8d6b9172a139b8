using System.Globalization;
using OrvTable;

namespace OrvPacker;

/// <summary>
/// The numbers of an ability as its author writes them: one line, with values such as "dmg=0.6..0.82" from the first to the last
/// level. What the ability does stands in a file of its own.
/// </summary>
public class Ability
{
    const int MostValues = 10, ByCoolDown = -1;

    internal SourceLine Source { get; init; } = null!;

    public int Id;
    public int Levels = 1;
    public float First, Cool; // seconds before the first cast, and between casts
    public List<string> Values = [];

    public void AddRows(TableSet tables)
    {
        if (Values.Count > MostValues) throw Source.Error($"An ability has at most {MostValues} values.");
        var name = $"skill_{Id}";
        List<string> places = [.. Values.Select((_, i) => $"{i + 1}")];
        tables.Add("skill_base", new Tab_SkillBase
        {
            Id = Id, NameId = $"{name}_name", DescId = $"{name}_desc", MaxLv = Levels, InitLv = 1,
            Icon = Levels > 1 ? $"{Id}" : "", Passive = First > 0 ? 0 : 1, DescTrigger = First > 0 ? ByCoolDown : 0,
            Showkey = places, DescNum = places,
        }, Source);

        var cells = new Dictionary<string, string>
        {
            ["Id"] = $"{Id}", ["Level"] = "1", ["FirstCoolTime"] = Text(First), ["CoolTime"] = Text(Cool),
        };
        for (var i = 0; i < Values.Count; i++)
        {
            if (Values[i].Split('=') is not [var key, var range])
                throw Source.Error($"\"{Values[i]}\" is not written like \"dmg=1..2\".");
            (cells[$"ParamKey{i + 1}"], cells[$"ParamValue{i + 1}"]) = (key, string.Join('|', ByLevel(range)));
        }
        // Players and enemies read the same numbers; an enemy's ability stays at its first level.
        var row = Source with { Cells = cells };
        tables.Add("skill_config", row.Fill(new Tab_SkillConfig()), Source);
        tables.Add("skill_config_monster", row.Fill(new Tab_SkillConfigMonster()), Source);
    }

    // Whole numbers stay whole on the way.
    IEnumerable<string> ByLevel(string range)
    {
        var ends = range.Split("..");
        if (ends.Length > 2 || !double.TryParse(ends[0], CultureInfo.InvariantCulture, out var first)
            || !double.TryParse(ends[^1], CultureInfo.InvariantCulture, out var last))
            throw Source.Error($"\"{range}\" is no number and no range.");
        var places = range.Replace("..", "").Contains('.') ? 3 : 0;
        for (var level = 0; level < (ends.Length == 1 ? 1 : Levels); level++)
            yield return Text(Math.Round(first + (last - first) * level / Math.Max(Levels - 1, 1), places));
    }

    static string Text(double number) => number.ToString("0.###", CultureInfo.InvariantCulture);
}
