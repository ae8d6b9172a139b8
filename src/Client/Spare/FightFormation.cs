namespace OrvGame;

/// <summary>A line-up to try things out: rows of troop ids, 0 where nobody stands, and the general's place.</summary>
public sealed record FightFormation(int[][] troopsFormation, HeroSlot generalSlot)
{
    const int Size = 7;

    static readonly int[][] BlueFormation = Alone(100008, row: 2, column: 2), RedFormation = Alone(100005, row: 1, column: 4);

    public static FightFormation GetTestFormation(bool blue) => new(blue ? BlueFormation : RedFormation, HeroSlot.Left);

    public int[] GetTroopsOnRowIndex(int rowIndex) => troopsFormation[rowIndex];

    public int GetMaxRow() => troopsFormation.Length;

    public int GetMaxColumn() => troopsFormation[0].Length;

    static int[][] Alone(int troop, int row, int column)
    {
        int[][] rows = [.. Enumerable.Range(0, Size).Select(_ => new int[Size])];
        rows[row][column] = troop;
        return rows;
    }
}
