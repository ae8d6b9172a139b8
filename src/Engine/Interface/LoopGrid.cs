namespace OrvEngine;

/// <summary>A recycling list whose lines hold several cells.</summary>
public sealed class LoopGrid : LoopList
{
    int mColumns = 1;

    public int Columns
    {
        get => mColumns;
        set => mColumns = Math.Max(1, value);
    }

    /// <summary>Room between two cells of a line.</summary>
    public float GapAcross { get; set; }

    protected override int PerLine => Columns;

    protected override float? Across(int place, RectTransform cell) =>
        place * ((Horizontal ? cell.Size.Y : cell.Size.X) + GapAcross);
}
