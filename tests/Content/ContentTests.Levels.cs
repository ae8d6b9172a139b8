/*
 * Reads the packed line-ups, the tables and the source code, and checks that levels can be fought,
 * rise evenly in power and unlock functions at stages that exist. Most tests add sentences to
 * mProblems or hand rows to Forbid, so they go on after the first problem; the test of the Vault
 * asserts at once. SoldierPattern is shared by the tests that read line-ups, and FunctionPattern
 * finds the functions that source code asks about.
 */
using System.Reflection;
using System.Text.RegularExpressions;
using OrvPacker;
using OrvServer;
using OrvTable;

namespace OrvTests;

// The line-ups that players meet, and what opens on their way.
public sealed partial class ContentTests
{
    /// <summary>
    /// The limit itself is still allowed. Heroes are not counted towards it.
    /// </summary>
    const int MostSoldiers = 160;

    // Every level that a row names has somebody to fight, all of them have values at their rank, and phones can show them.
    [Fact]
    public void Every_level_has_a_line_up()
    {
        // The second argument of Range is a count, so the ids run from RoadIds + 1 up to and
        // including RoadIds + MaxLevel.
        var stages = Enumerable.Range(LevelDefinition.RoadIds + 1, sTable.GetKeyValueConfig!.MaxLevel);
        mProblems.AddRange(stages.Except(sTable.StageLevelById.Keys).Select(id => $"stage {id} has no row."));
        foreach (var (id, _) in LevelRows.Named(sAuthored))
        {
            var file = Path.Combine(PackedContent.Folder, LevelDefinition.PlaceOf(id));
            // A missing file is noted and skipped, as reading it would throw and hide the problems
            // of the levels after it.
            if (!File.Exists(file))
            {
                mProblems.Add($"level {id}: its line-up is missing.");
                continue;
            }
            var level = LevelDefinition.Parse(File.ReadAllText(file));
            // Builds the key of each soldier's rank from its id and its level, padded to two
            // digits: "1000001,5," becomes "100000105". Repeated soldiers stay in the list,
            // because the next check counts heads.
            var soldiers = level.RedString!.SelectMany(row => row).SelectMany(cell => SoldierPattern().Matches(cell))
                .Select(soldier => $"{soldier.Groups[1].Value}{int.Parse(soldier.Groups[2].Value):00}").ToList();
            if (soldiers.Count is 0 or > MostSoldiers) mProblems.Add($"level {id}: {soldiers.Count} soldiers stand there.");
            // Heroes get keys of the same form. Distinct comes only here, so that a missing rank
            // is named once a level however many soldiers have it.
            foreach (var rank in soldiers.Concat(level.RedHeroCells.Select(hero => $"{hero.HeroId}{hero.Level:00}")).Distinct())
                if (!Has("rank_data_monster", rank)) mProblems.Add($"level {id}: there is no enemy {rank}.");

            // The last row is the nearest to the player.
            var rows = level.RedString!.Index().SelectMany(row => row.Item.SelectMany(cell => SoldierPattern().Matches(cell))
                .Select(soldier => (row.Index, sTable.SoldiersById[int.Parse(soldier.Groups[1].Value)].IsBack)))
                .ToLookup(soldier => soldier.IsBack, soldier => soldier.Index);
            // The lookup has two groups only if both kinds stand there; without that test, Average
            // would throw on an empty group. Higher rows are nearer: a front kind in rows 3 and 4
            // averages 3.5 and a back kind in rows 0 and 1 averages 0.5, which passes. Equal
            // averages pass too.
            if (rows.Count == 2 && rows[0].Average() < rows[1].Average())
                mProblems.Add($"level {id}: those who fight from afar stand in front.");
        }
    }

    [Fact]
    public void Each_of_the_Proving_Grounds_is_held_by_one_people()
    {
        foreach (var ground in sTable.SpeciesDungeonById.Values.GroupBy(row => row.DungeonType))
        {
            // The people with the most soldiers over all levels of the ground is taken as its
            // holder, so the levels that differ from the majority are reported, and no table has
            // to name the holder.
            var people = ground.SelectMany(PeoplesIn).CountBy(people => people).MaxBy(count => count.Value).Key;
            Forbid("species_dungeon", "another people stands there.",
                ground.Where(row => PeoplesIn(row).Any(other => other != people)));
        }

        // Gives one entry for each soldier entry matched in the file, not one for each people,
        // which is what lets the caller count a majority.
        static IEnumerable<int> PeoplesIn(Tab_SpeciesDungeon row) => SoldierPattern()
            .Matches(File.ReadAllText(Path.Combine(PackedContent.Folder, LevelDefinition.PlaceOf(row.ProgramLevel))))
            .Select(soldier => sTable.SoldiersById[int.Parse(soldier.Groups[1].Value)].Species);
    }

    /// <summary>
    /// The waves of a gate are the rows of daily_gold whose LevelDiff is the gate's id; a gate with
    /// none passes only if its MaxWave is 0.
    /// </summary>
    [Fact]
    public void Each_gate_of_the_toll_road_is_fought_for_in_all_its_waves() =>
        Forbid("daily_gold_diff", "it has another number of waves.", sTable.DailyGoldDiffById.Values
            .Where(gate => gate.MaxWave != sTable.DailyGoldById.Values.Count(wave => wave.LevelDiff == gate.Id)));

    // After a wall the figure may fall a little. More than that looks like a fault, or comes from a strength that was changed by
    // hand and not weighed again.
    [Fact]
    public void A_later_level_shows_hardly_less_power_than_the_one_before()
    {
        // After a level that shows 1000, 850 still passes and 849 is reported.
        const double LeastShare = 0.85;
        Compare("stage", sTable.StageLevelById.Values.Select(row => (row.Id, row.FightingShow)));
        Compare("floor", sTable.TowerById.Values.Select(row => (row.Id, row.Fighting)));
        Compare("toll", sTable.DailyGoldDiffById.Values.Select(row => (row.Id, row.Fighting)));
        Compare("hunt", sTable.DailyBossById.Values.Select(row => (row.Id, row.Fighting)));
        // Each ground is a ladder of its own. Compared together, the weak start of one would be
        // measured against the strong end of another.
        foreach (var ground in sTable.SpeciesDungeonById.Values.GroupBy(row => row.DungeonType))
            Compare("ground", ground.Select(row => (row.Id, row.Fighting)));

        void Compare(string kind, IEnumerable<(int Id, int Power)> levels)
        {
            // Sorting by id makes neighbours of successive levels, whatever the order in the
            // table. Each is compared with its direct predecessor alone, so a slow decline of a
            // tenth at each step is not noticed.
            var sorted = levels.OrderBy(level => level.Id).ToList();
            foreach (var (before, level) in sorted.Zip(sorted.Skip(1)))
                if (level.Power < LeastShare * before.Power)
                    mProblems.Add($"{kind} {level.Id} shows {level.Power}, the one before it {before.Power}.");
        }
    }

    // Line-ups differ in what their power is worth, but not by so much; only a boss's power says little.
    [Fact]
    public void No_level_stops_everybody()
    {
        const int Most = 2;
        var content = new Content(PackedContent.Repository);
        // Measures the power of the line-up against the figure shown to the player: a level that
        // shows 1000 may have 2000, but not more.
        foreach (var (id, level) in content.Levels.Where(level => level.Value.Leader.Troop != "Boss"))
            if (level.Power > Most * level.ShownPower)
                mProblems.Add($"level {id} has a power of {level.Power:0}, but shows {level.ShownPower}.");
        // Armies are grouped by the number of the stage they come to; added to RoadIds, it gives
        // the id of that level.
        foreach (var armies in content.Armies.GroupBy(army => army.Number))
        {
            var (level, usual) = (content.Levels[LevelDefinition.RoadIds + armies.Key], armies.Average(army => army.ShownPower));
            if (level.ShownPower > Most * usual)
                mProblems.Add($"stage {armies.Key} shows {level.ShownPower}, the armies that come there {usual:0}.");
        }
    }

    // A function without a row would be open from the start.
    [Fact]
    public void Every_function_that_code_asks_about_has_its_row()
    {
        var known = sTable.UnlockById.Values.Select(row => row.Function).ToHashSet();
        foreach (var (place, line) in ClientLines().Concat(Sources.Lines("src/Server", "*.cs")))
            foreach (var function in FunctionPattern().Matches(line).Select(match => match.Groups[1].Value))
                if (!known.Contains(function)) mProblems.Add($"{place}: no row of unlock says when {function} opens.");
        // GetRuntimeMethods also gives methods that are not public, so private handlers are
        // checked as well.
        var handlers = typeof(HandlesAttribute).Assembly.GetTypes().SelectMany(type => type.GetRuntimeMethods());
        // A mark with an empty function asks for no unlocking and needs no row.
        foreach (var mark in handlers.SelectMany(method => method.GetCustomAttributes<HandlesAttribute>()))
            if (mark.Function != "" && !known.Contains(mark.Function))
                mProblems.Add($"{mark.Key}: no row of unlock says when {mark.Function} opens.");
    }

    /// <summary>
    /// The condition may run from 0 to MaxLevel - 1; one equal to the last stage is reported as
    /// well.
    /// </summary>
    [Fact]
    public void Every_function_opens_somewhere_on_the_road() => mProblems.AddRange(sTable.UnlockById.Values
        .Where(row => row.UnlockCondition < 0 || row.UnlockCondition >= sTable.GetKeyValueConfig!.MaxLevel)
        .Select(row => $"unlock: {row.Function} waits for stage {row.UnlockCondition}."));

    // The client goes by the first number, the server by the second.
    [Fact]
    public void The_Vault_opens_at_one_stage() => Assert.Equal(sTable.ActivityLotteryGroupById[VaultRules.GroupId].UnlockLevel,
        sTable.UnlockById.Values.First(row => row.Function == ActivityLotteryProxy.PageName).UnlockCondition);

    /// <summary>
    /// Group 1 is the id of seven digits and group 2 the level. The comma after the level is part
    /// of the match, so an entry without it is not seen.
    /// </summary>
    [GeneratedRegex(@"(\d{7}),(\d+),")]
    private static partial Regex SoldierPattern();

    /// <summary>
    /// Finds names written in full between quotes right after the call or assignment. A name held
    /// in a variable or put together with $"" escapes it.
    /// </summary>
    [GeneratedRegex(@"(?:(?:FunctionUnlock|FunctionUnlockLevel|OnUnlock|HasOpened)\(|UnlockKey = )""(\w+)""")]
    private static partial Regex FunctionPattern();
}
