using OrvEngine;

namespace OrvGame;

/// <summary>A list whose rows come from the server: it waits for them, says so when there are none, and pulls in more.</summary>
public sealed class PagedList : Component
{
    const float LoadingRowHeight = 190;
    const int Samples = 12;

    public LoopList list;
    public SceneObject empty, waiting;

    PullToLoad mPull = null!;
    Func<int> mCount = () => 0;
    Action<Action>? mLoadMore;
    Func<bool>? mHasMore;

    /// <summary>Shows no rows, only that they are on their way.</summary>
    public void Wait()
    {
        (mCount, mLoadMore) = (() => 0, null);
        Refresh();
        (empty.Active, waiting.Active) = (false, true);
    }

    /// <summary>Shows the rows that are held, from the top or from where the list stands.</summary>
    /// <param name="loadMore">Asks for the next page, and calls its argument when that has come or failed.</param>
    /// <param name="hasMore">Without it, more can always be asked for.</param>
    public void Show<TRow>(Func<int> count, Action<TRow, int> show, Action<Action>? loadMore = null, Func<bool>? hasMore = null,
        bool fromTop = true) where TRow : Component
    {
        (mCount, mLoadMore, mHasMore) = (count, loadMore, hasMore);
        list.Init(fromTop ? 0 : list.Count, (_, index) =>
        {
            if (index >= count()) return mPull.HasMore && index == count() ? ArenaLoadingMore.NewRow(list, mPull) : null;
            var row = list.NewRow();
            show(row.GetComponent<TRow>()!, index);
            return row;
        }, fromTop);
        Refresh();
    }

    /// <summary>Shows the rows as they are now, from where the list stands.</summary>
    public void Refresh()
    {
        // While the player pulls or the next page is on its way, the row that tells so stays.
        if (mPull.State != PullState.None && list.Count == mCount() + 1) list.RefreshShown();
        else ShowCount();
    }

    protected override void OnCreated()
    {
        mPull = new(list, LoadingRowHeight, () => mLoadMore?.Invoke(PageCame));
        if (Templates.ShowSamples) list.Init(Samples, (_, _) => list.NewRow());
    }

    void ShowCount()
    {
        var count = mCount();
        (empty.Active, waiting.Active) = (count == 0, false);
        mPull.HasMore = count > 0 && mLoadMore != null && (mHasMore?.Invoke() ?? true);
        mPull.Finish(mPull.HasMore ? count + 1 : count);
    }

    void PageCame()
    {
        if (Alive && mPull.State == PullState.WaitLoad) ShowCount();
    }
}
