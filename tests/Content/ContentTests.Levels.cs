using System.Text.RegularExpressions;
using OrvTable;

namespace OrvTests;

// The line-ups that players meet, and what opens on their way.
public sealed partial class ContentTests
{
    const int MostSoldiers = 160;

    // Every stage up to the last has somebody to fight, all of them have values at their rank, and phones can show them.
    void CheckStages()
    {
        for (var number = 1; number <= mTable.GetKeyValueConfig!.MaxLevel; number++)
        {
            var file = Path.Combine(PackedContent.Folder, $"text/group0/levels1000/{11010000 + number}.json");
            if (!mTable.StageLevelById.TryGetValue(11010000 + number, out var stage) || !File.Exists(file))
            {
                mProblems.Add($"stage {number}: its row or its line-up is missing.");
                continue;
            }
            var level = LevelDefinition.Parse(File.ReadAllText(file));
            var soldiers = level.RedString!.SelectMany(row => row).SelectMany(cell => SoldierPattern().Matches(cell))
                .Select(soldier => $"{soldier.Groups[1].Value}{int.Parse(soldier.Groups[2].Value):00}").ToList();
            if (soldiers.Count == 0) Report("stage_level", stage, "nobody stands there.");
            if (soldiers.Count > MostSoldiers) Report("stage_level", stage, $"{soldiers.Count} soldiers are too many.");
            foreach (var rank in soldiers.Concat(level.RedHeroCells.Select(hero => $"{hero.HeroId}{hero.Level:00}")).Distinct())
                if (!Has("rank_data_monster", rank)) Report("stage_level", stage, $"there is no enemy {rank}.");
        }
    }

    // A function without a row would be open from the start.
    void CheckFunctions()
    {
        var known = mTable.UnlockById.Values.Select(row => row.Function).ToHashSet();
        foreach (var (place, line) in ClientLines().Concat(SourceLines("src/Server")))
            foreach (var function in FunctionPattern().Matches(line).Select(match => match.Groups[1].Value))
                if (!known.Contains(function)) mProblems.Add($"{place}: no row of unlock says when {function} opens.");
    }

    [GeneratedRegex(@"(\d{7}),(\d+),")]
    private static partial Regex SoldierPattern();

    [GeneratedRegex(@"(?:(?:FunctionUnlock|FunctionUnlockLevel|OnUnlock|HasOpened)\(|\bFunction = )""(\w+)""")]
    private static partial Regex FunctionPattern();
}
