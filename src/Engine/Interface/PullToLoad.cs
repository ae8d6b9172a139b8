using R3;

namespace OrvEngine;

public enum PullState
{
    None = 0,

    /// <summary>Pulled far enough: it loads when the finger leaves.</summary>
    WaitRelease = 2,

    WaitLoad = 3,
}

/// <summary>Lets a list load more when it is pulled past its last row. It ends with a row of its own that tells so.</summary>
/// <remarks>That row belongs to the provider, which gives it <see cref="RowHeight"/>; the list counts it.</remarks>
public sealed class PullToLoad
{
    readonly LoopList mList;
    readonly float mHeight;
    readonly Action mLoad;

    /// <param name="height">The height of the telling row while it shows; half of it is far enough.</param>
    public PullToLoad(LoopList list, float height, Action load)
    {
        (mList, mHeight, mLoad) = (list, height, load);
        list.Dragged.Subscribe(_ => Follow()).AddTo(list);
        list.Wheeled.Subscribe(_ => LoadAtEnd()).AddTo(list);
        list.DragEnded.Subscribe(_ => Release()).AddTo(list);
    }

    public PullState State { get; private set; }

    /// <summary>Off: the list has no telling row, and a pull does nothing.</summary>
    public bool HasMore { get; set; } = true;

    public float RowHeight => State == PullState.None ? 0 : mHeight;

    /// <summary>More has come, or nothing will: shows this many rows from where the list stands.</summary>
    public void Finish(int count)
    {
        State = PullState.None;
        mList.SetCount(count, reset: false);
    }

    void Follow()
    {
        if (!HasMore || State == PullState.WaitLoad || mList.RowAt(mList.Count - 1) == null) return;
        var pulled = mList.ViewSize.Y - mList.EdgesOf(mList.Count - 2).End;
        Show(pulled >= mHeight / 2 ? PullState.WaitRelease : PullState.None);
    }

    void Release()
    {
        if (State != PullState.WaitRelease) return;
        Show(PullState.WaitLoad);
        mLoad();
    }

    // A mouse wheel cannot pull, so for it the end is far enough.
    void LoadAtEnd()
    {
        if (!HasMore || State != PullState.None || mList.At.Y < mList.Range.Y) return;
        Show(PullState.WaitLoad);
        mLoad();
    }

    void Show(PullState state)
    {
        if (State == state) return;
        State = state;
        mList.RefreshShown();
    }
}
