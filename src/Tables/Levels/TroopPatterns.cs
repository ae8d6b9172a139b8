namespace OrvTable;

/// <summary>Which places of its cell a troop takes, by the cell's style and the troop's size; places count row by row.</summary>
public static class TroopPatterns
{
    const int Nine = 0, Two = 1, Four = 2, Six = 3;

    static readonly Dictionary<(int Style, int Size), int[][]> Patterns = new()
    {
        [(Nine, 1)] = [[4]],
        [(Nine, 3)] = [[3, 4, 5], [1, 6, 8]],
        [(Nine, 5)] = [[1, 3, 4, 5, 7]],
        [(Nine, 7)] = [[0, 2, 3, 4, 5, 6, 8]],
        [(Nine, 9)] = [[0, 1, 2, 3, 4, 5, 6, 7, 8]],
        [(Two, 2)] = [[0, 1]],
        [(Four, 1)] = [[0]],
        [(Four, 2)] = [[0, 1]],
        [(Four, 3)] = [[0, 1, 2]],
        [(Four, 4)] = [[0, 1, 2, 3]],
        [(Six, 1)] = [[1]],
        [(Six, 2)] = [[0, 2]],
        [(Six, 3)] = [[0, 1, 2]],
        [(Six, 4)] = [[0, 2, 3, 5]],
        [(Six, 6)] = [[0, 1, 2, 3, 4, 5]],
    };

    // The same troop may have several patterns; null where there is none.
    public static int[]? Find(int style, int size, int alternative) =>
        Patterns.TryGetValue((style, size), out var patterns) ? patterns.ElementAtOrDefault(alternative) : null;
}
