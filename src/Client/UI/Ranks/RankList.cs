using OrvEngine;

namespace OrvGame;

/// <summary>A ranking that comes page by page, and the player's own row fixed below it.</summary>
public sealed class RankList : Component
{
    public PagedList rows;
    public RankRow ownRow;

    /// <inheritdoc cref="PagedList.Show"/>
    public void Show(Func<int> count, Func<int, RankEntry> entryAt, Action<Action>? loadMore = null,
        Func<bool>? hasMore = null, bool fromTop = true) =>
        rows.Show<RankRow>(count, (row, index) => row.Show(entryAt(index)), loadMore, hasMore, fromTop);

    /// <summary>Without an entry the list takes the own row's room.</summary>
    public void ShowOwn(RankEntry? entry)
    {
        OwnRow.MakeRoom(rows, ownRow, shown: entry != null);
        if (entry != null) ownRow.Show(entry with { Rules = entry.Rules | CardRules.Own });
    }
}
