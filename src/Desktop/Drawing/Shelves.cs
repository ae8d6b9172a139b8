namespace OrvDesktop;

/// <summary>Finds room for rectangles in a square. Those of similar height share a shelf.</summary>
/// <remarks>Shelves are short: across the whole square, a few dozen different heights would use it up.</remarks>
sealed class Shelves(int side)
{
    /// <summary>Stays free around every rectangle.</summary>
    public const int Gap = 1;

    const int ColumnWidth = 64, ShortestShelf = 256;

    sealed class Shelf(int left, int right, int y, int height)
    {
        public readonly int Right = right, Y = y, Height = height;
        public int Used = left + Gap;
    }

    readonly List<Shelf> mShelves = [];

    // How far down each column is taken.
    readonly int[] mTaken = new int[side / ColumnWidth];

    /// <summary>Its upper left corner; none where there is no room.</summary>
    public (int X, int Y)? Place(int width, int height)
    {
        var shelf = Find(width, height, tallest: height * 5 / 4 + 2) ?? Add(width, height) ?? Find(width, height, tallest: side);
        if (shelf == null) return null;
        var x = shelf.Used;
        shelf.Used += width + Gap;
        return (x, shelf.Y);
    }

    Shelf? Find(int width, int height, int tallest) =>
        mShelves.Find(shelf => shelf.Height >= height && shelf.Height <= tallest && shelf.Used + width + Gap <= shelf.Right);

    // As high up as it fits.
    Shelf? Add(int width, int height)
    {
        var columns = (Math.Max(width + 2 * Gap, ShortestShelf) + ColumnWidth - 1) / ColumnWidth;
        var (first, top) = (0, side);
        for (var column = 0; column + columns <= mTaken.Length; column++)
        {
            var taken = 0;
            foreach (var depth in mTaken.AsSpan(column, columns)) taken = Math.Max(taken, depth);
            if (taken < top) (first, top) = (column, taken);
        }
        if (top + height + 2 * Gap > side) return null;
        mTaken.AsSpan(first, columns).Fill(top + Gap + height);
        mShelves.Add(new(first * ColumnWidth, (first + columns) * ColumnWidth, top + Gap, height));
        return mShelves[^1];
    }
}
