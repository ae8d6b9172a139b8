namespace OrvGame;

/// <summary>The part of the player's grid that is open. Rows count from the front, rows and columns from 1.</summary>
public class FormationCellUnlock
{
    const int Rows = BattleConstants.FightScene.ROW_BLUE, Columns = BattleConstants.FightScene.COLUMN_BLUE;

    static readonly Dictionary<int, (int ColumnStart, int ColumnEnd)> ColumnsByRows =
        new() { [3] = (2, 4), [4] = (2, 5), [5] = (2, 5) };

    public int columnStart, columnEnd, rowStart, rowEnd;

    /// <summary>The last row that the camera takes in.</summary>
    public int cameraRowEnd;

    public int row;

    /// <summary>The locked cells next to it are shown too.</summary>
    public bool showLocked = true;

    public FormationCellUnlock(int row, int rowOffset) => Init(row, rowOffset);

    public FormationCellUnlock(int rowStart, int rowEnd, int colStart, int colEnd) => Init(rowStart, rowEnd, colStart, colEnd);

    public int MaxCount => (columnEnd - columnStart + 1) * row;

    /// <summary>Half cells by which a narrow area moves to stand in the middle of the field.</summary>
    public int OffSet => (columnStart, columnEnd) switch { (2, 4) => 1, (2, 6) => -1, _ => 0 };

    public void Init(int row, int rowOffset)
    {
        if (row == Rows) Init(1, Rows, 1, Columns);
        else if (ColumnsByRows.TryGetValue(row, out var columns))
            Init(rowOffset + 1, rowOffset + row, columns.ColumnStart, columns.ColumnEnd);
        this.row = row;
        cameraRowEnd = rowEnd;
    }

    public void Init(int rowStart, int rowEnd, int colStart, int colEnd)
    {
        (this.rowStart, this.rowEnd, columnStart, columnEnd) = (rowStart, rowEnd, colStart, colEnd);
        row = rowEnd - rowStart + 1;
        cameraRowEnd = rowEnd;
    }

    /// <summary>Whether a closed place lies beside the open part.</summary>
    public bool IsNext(int gridRow, int gridColumn) =>
        showLocked && !Contains(gridRow, gridColumn) && Contains(gridRow, gridColumn, around: 1);

    /// <summary>Whether a place of the grid, counted from its last row and 0, is open, or so many cells from it.</summary>
    public bool Contains(int gridRow, int gridColumn, int around = 0) =>
        gridColumn + 1 >= columnStart - around && gridColumn + 1 <= columnEnd + around
        && Rows - gridRow >= rowStart - around && Rows - gridRow <= rowEnd + around;
}
