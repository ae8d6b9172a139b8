namespace OrvEngine;

/// <summary>Rows of children, all in cells as large as the first one.</summary>
public sealed class Grid : LineLayout
{
    int mColumns;

    /// <summary>How many stand in a row; 0: as many as fit.</summary>
    public int Columns
    {
        get => mColumns;
        set
        {
            mColumns = value;
            Arranged = 0;
        }
    }

    protected override bool Stretches(RectTransform child) => child.AnchorMin != child.AnchorMax;

    public override void Arrange()
    {
        var cells = new List<RectTransform>();
        foreach (var child in Transform.Children)
            if (Counts(child)) cells.Add((RectTransform)child);
        var cell = cells.Count > 0 ? cells[0].Size : default;
        var room = Rect.Size.X - Pad.X - Pad.Z;
        var columns = mColumns > 0 ? mColumns : Math.Max(1, (int)((room + Gap + .01f) / MathF.Max(1, cell.X + Gap)));
        var rows = (cells.Count + columns - 1) / columns;
        if (Fits) Take(new(Rect.Size.X, rows * (cell.Y + Gap) - (rows > 0 ? Gap : 0) + Pad.Y + Pad.W));
        for (var i = 0; i < cells.Count; i++)
        {
            // The last row may be shorter, and stands as the others do.
            var inRow = Math.Min(columns, cells.Count - i / columns * columns);
            var left = Pad.X + Begin(room, inRow * (cell.X + Gap) - Gap, Align ?? -1);
            cells[i].PutAt(left + i % columns * (cell.X + Gap), Pad.Y + i / columns * (cell.Y + Gap));
        }
    }
}
