namespace OrvGame;

/// <summary>What is the same for the rankings of all contests.</summary>
public static class RankPages
{
    /// <summary>So many rows are asked for at once.</summary>
    public const int PageSize = 20;
}

/// <summary>The loaded rows of a ranking. One page is on its way at a time, and never lands in a newer list.</summary>
/// <param name="ask">Sends the request for the rows after those held; it answers with them, or with null on failure.</param>
public sealed class RankPages<TRow>(Action<IReadOnlyList<TRow>, Action<IEnumerable<TRow>?>> ask)
{
    // A player who stands this near below the loaded rows may have moved them.
    const int NearRows = 10;

    readonly List<TRow> mRows = [];
    List<Action>? mWaiting;

    public IReadOnlyList<TRow> Rows => mRows;

    /// <summary>Begins a new list. Who waits for a page of the old one hears no more of it.</summary>
    public void Reset(IEnumerable<TRow> rows)
    {
        mRows.Clear();
        mRows.AddRange(rows);
        mWaiting = null;
    }

    /// <summary>The player has moved to this rank, or from it: rows that may have moved too are dropped.</summary>
    public void DropIfNear(int rank)
    {
        if (rank < mRows.Count + NearRows) Reset([]);
    }

    /// <summary>Calls back when the next page has come or failed.</summary>
    public void LoadMore(Action finished)
    {
        if (mWaiting != null) mWaiting.Add(finished);
        else Ask(mRows, [finished]);
    }

    /// <summary>Fetches the first page anew. It takes the place of all held rows, which stay until then.</summary>
    public void Renew() => Ask([], [.. mWaiting ?? []]);

    void Ask(IReadOnlyList<TRow> held, List<Action> waiting)
    {
        mWaiting = waiting;
        ask(held, page =>
        {
            if (mWaiting != waiting) return;
            mWaiting = null;
            if (page != null && held.Count == 0) mRows.Clear();
            mRows.AddRange(page ?? []);
            foreach (var tell in waiting) tell();
        });
    }
}
