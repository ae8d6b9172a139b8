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

    /// <summary>Nobody reads the list any more: only its first page is kept up to date.</summary>
    public void Shorten()
    {
        if (mRows.Count > RankPages.PageSize) Reset([.. mRows.Take(RankPages.PageSize)]);
    }

    /// <summary>Calls back when the next page has come or failed.</summary>
    public void LoadMore(Action finished)
    {
        if (mWaiting != null) mWaiting.Add(finished);
        else Fetch([.. mRows], [finished]);
    }

    /// <summary>Fetches anew as many rows as are held. The old ones stay until all have come: a reader keeps his place.</summary>
    /// <param name="first">The first page, where it is there already.</param>
    public void Renew(IEnumerable<TRow>? first = null)
    {
        List<TRow> rows = [.. first ?? []];
        if (first != null && rows.Count == 0) Finish(rows); // nobody has a place yet
        else Fetch(rows, [.. mWaiting ?? []]);
    }

    // Page after page, until there are as many as before, and more for those who wait for them.
    void Fetch(List<TRow> rows, List<Action> waiting)
    {
        mWaiting = waiting;
        if (rows.Count > 0 && rows.Count >= mRows.Count + (waiting.Count > 0 ? 1 : 0)) Finish(rows);
        else ask(rows, page =>
        {
            if (mWaiting != waiting) return;
            var before = rows.Count;
            rows.AddRange(page ?? []);
            if (page == null) Finish(mRows);
            else if (rows.Count == before) Finish(rows);
            else Fetch(rows, waiting);
        });
    }

    void Finish(IEnumerable<TRow> rows)
    {
        var waiting = mWaiting;
        Reset([.. rows]);
        foreach (var tell in waiting ?? []) tell();
    }
}
