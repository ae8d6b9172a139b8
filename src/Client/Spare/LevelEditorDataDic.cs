using OrvEngine;

namespace OrvGame;

/// <summary>Levels that are being made by hand. To be stored they are laid out in plain lists.</summary>
public sealed class LevelEditorDataDic
{
    public Dictionary<int, Level> levels = [];
    public List<int> mKeys = [];
    public List<Level> mValues = [];

    /// <summary>The places of one level after the other, row by row.</summary>
    public List<FormationBigCell?> mBlueCells = [], mRedCells = [];

    public void BeforeStoring()
    {
        (mKeys, mValues) = ([.. levels.Keys], [.. levels.Values]);
        mBlueCells = [.. mValues.SelectMany(level => level.blueFormation!.Cast<FormationBigCell?>())];
        mRedCells = [.. mValues.SelectMany(level => level.redFormation!.Cast<FormationBigCell?>())];
    }

    public void AfterLoading()
    {
        levels = [];
        foreach (var (index, (id, level)) in mKeys.Zip(mValues).Index())
        {
            var empty = new Level(id);
            level.blueFormation = Fill(empty.blueFormation!, mBlueCells, index);
            level.redFormation = Fill(empty.redFormation!, mRedCells, index);
            levels.Add(id, level);
        }
    }

    static FormationBigCell?[,] Fill(FormationBigCell?[,] grid, List<FormationBigCell?> cells, int levelIndex)
    {
        var columns = grid.GetLength(1);
        for (var place = 0; place < grid.Length; place++)
            grid[place / columns, place % columns] = cells[levelIndex * grid.Length + place];
        return grid;
    }
}

/// <summary>Keeps a level on an object of a scene, where a developer can look at it.</summary>
public sealed class LevelTest : Component
{
    public Level? level { get; set; }
}
