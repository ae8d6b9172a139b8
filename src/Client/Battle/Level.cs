/*
 * Holds the enemy's army for one battle and reads it from a level file. LoadLevel finds the text
 * by the level's id and hands it to Parse, which fills the fields and runs Check against the
 * game's tables, so these must be loaded first. Parse leaves mapTheme and redPower at their
 * defaults.
 */
using System.Text.Json;
using OrvEngine;
using OrvTable;

namespace OrvGame;

/// <summary>The enemy of one battle, and the place where it waits.</summary>
public sealed class Level
{
    public const int FirstStageId = GameConstant.LEVEL_MAIN_ID_START + 1;

    const int Block = 1000;

    public int levelId;

    /// <summary>Name of the scene.</summary>
    public string mapTheme = "";

    public long redPower;
    public FormationBigCell?[,]? redFormation;
    public List<HeroCell> redHeroCells = [];
    /// <summary>
    /// If a file sets both, left wins and GetRedOffset gives -1.
    /// </summary>
    bool mLeft, mRight;

    /// <summary>Half cells by which the enemy stands to one side.</summary>
    public int GetRedOffset() => mLeft ? -1 : mRight ? 1 : 0;

    /// <summary>Reads a stage of the road. What is wrong with it is said in an <see cref="InvalidDataException"/>.</summary>
    public static Level LoadLevel(int levelId)
    {
        // Files are grouped by the block's upper end: ids 1 to 999 past the start give 1000, and
        // 1000 past it gives 2000.
        var block = (levelId - GameConstant.LEVEL_MAIN_ID_START) / Block * Block + Block;
        var address = string.Format(ResPath.LEVEL_PVE_PATTERN, Global.ABLevelGroup, block, levelId);
        // Thrown outside the try, so that the address is not put before the message twice.
        var text = GameHost.Current.Content.ReadText(address) ?? throw new InvalidDataException($"{address} is missing.");
        try
        {
            return Parse(text);
        }
        catch (InvalidDataException problem)
        {
            throw new InvalidDataException($"{address}: {problem.Message}", problem);
        }
    }

    public static Level Parse(string text)
    {
        try
        {
            var file = LevelDefinition.Parse(text);
            var level = new Level
            {
                levelId = file.LevelId,
                redFormation = FormationBigCell.ReadGrid(file.RedString),
                redHeroCells =
                    [.. file.RedHeroCells.Select(hero => new HeroCell(0, 0, hero.HeroId, hero.Level, (HeroSlot)hero.Slot))],
                mLeft = file.RedLeftOffset,
                mRight = file.RedRightOffset,
            };
            level.Check();
            return level;
        }
        catch (Exception problem) when (problem is JsonException or FormatException or OverflowException)
        {
            // Check's own InvalidDataException does not match the filter and passes unchanged.
            throw new InvalidDataException(problem.Message, problem);
        }
    }

    void Check()
    {
        // Without a grid, or in an empty cell, there are simply no soldiers.
        var soldiers = redFormation?.Cast<FormationBigCell?>().SelectMany(cell => cell?.cells ?? []) ?? [];
        // Distinct makes a unit of the same rank in many cells cost one check.
        var units = soldiers.Where(soldier => soldier.soldierId > 0).Select(soldier => (soldier.soldierId, soldier.level))
            .Concat(redHeroCells.Select(hero => (hero.heroId, hero.level))).Distinct().ToArray();
        if (units.Length == 0) throw new InvalidDataException("Nobody is there to fight.");
        foreach (var (id, rank) in units)
        {
            // The rank's key is id * 100 + rank: unit 1001 of rank 3 is row 100103.
            if (TableManager.GetSoldiersByID(id) is not { } row || TableManager.GetModelsActByID(row.Mob) == null
                || TableManager.GetRankDataMonsterByID(id * 100 + rank) == null)
                throw new InvalidDataException($"There is no enemy {id} of rank {rank}.");
            // Units before a faulty one have already been prepared when the exception comes.
            AbilityManager.Prepare(row);
        }
    }
}
