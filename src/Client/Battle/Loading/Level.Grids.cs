namespace OrvGame;

// What can be asked of a grid of troops, the level's own or any other.
public sealed partial class Level
{
    // Any column of a troop lies within these, so they are the limits of none.
    static readonly (int First, int Last) sNoColumns = (BattleConstants.FightScene.COLUMN_RED - 1, 0);

    /// <summary>Soldiers of all troops.</summary>
    public static int GetFormationCount(FormationBigCell?[,]? grid) =>
        grid?.Cast<FormationBigCell?>().Sum(cell => cell?.cells.Count(soldier => soldier.soldierId > 0) ?? 0) ?? 0;

    /// <summary>Everybody who will stand on the field.</summary>
    public static int GetBattleFormationCount(BattleFormation army) => army.heroCells.Count + GetFormationCount(army.formation);

    /// <summary>How many rows hold a troop.</summary>
    public static int GetFormationMaxRow(FormationBigCell?[,] grid) => Occupied(grid).DistinctBy(place => place.Row).Count();

    /// <summary>The first row that holds a troop; 0 when none does.</summary>
    public static int GetFormationMinRowIndex(FormationBigCell?[,] grid) => Occupied(grid).FirstOrDefault().Row;

    /// <summary>The outermost columns that hold a troop; without one the first lies behind the last.</summary>
    public static (int First, int Last) GetFormationLimitColumnIndex(FormationBigCell?[,] grid) => Limits(Occupied(grid));

    /// <summary>The same within one row.</summary>
    public static (int First, int Last) GetFormationRowLimitIndex(FormationBigCell?[,] grid, int rowIndex) =>
        Limits(Occupied(grid).Where(place => place.Row == rowIndex));

    /// <summary>The same troops anew, on the same places.</summary>
    public static FormationBigCell?[,]? CloneFormation(FormationBigCell?[,]? grid)
    {
        if (grid == null) return null;
        var copy = new FormationBigCell?[grid.GetLength(0), grid.GetLength(1)];
        foreach (var (row, column) in Places(grid)) copy[row, column] = grid[row, column]?.Clone();
        return copy;
    }

    public FormationBigCell?[,]? CloneBlueFormation() => CloneFormation(blueFormation);

    public FormationBigCell?[,]? CloneRedFormation() => CloneFormation(redFormation);

    static IEnumerable<(int Row, int Column)> Places(FormationBigCell?[,] grid) =>
        from row in Enumerable.Range(0, grid.GetLength(0))
        from column in Enumerable.Range(0, grid.GetLength(1))
        select (row, column);

    static IEnumerable<(int Row, int Column)> Occupied(FormationBigCell?[,] grid) =>
        Places(grid).Where(place => grid[place.Row, place.Column] is { IsEmpty: false });

    static (int First, int Last) Limits(IEnumerable<(int Row, int Column)> places) => places.Aggregate(sNoColumns,
        (limits, place) => (Math.Min(limits.First, place.Column), Math.Max(limits.Last, place.Column)));
}
