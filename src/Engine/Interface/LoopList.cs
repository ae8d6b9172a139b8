using System.Numerics;
using R3;

namespace OrvEngine;

/// <summary>Gives the row of an index, filled; none ends the list there. A reused row still looks as it last did.</summary>
public delegate SceneObject? RowProvider(LoopList list, int index);

/// <summary>A list of any length that makes only the rows that can be seen, and uses them again.</summary>
/// <remarks>A line is what lies side by side: one row of a list, several cells of a grid.</remarks>
public class LoopList : ScrollView
{
    /// <summary>As a count: it has no end either way and asks for rows below 0, too. All are as long as the first.</summary>
    public const int Endless = -1;

    // How quickly it glides to its place of rest, and how much of a push's way it still goes, in seconds.
    const float SnapSeconds = 0.08f, SnapReach = 0.25f;

    // How many rows it shows in pictures of screens.
    const int Samples = 8;

    readonly Dictionary<string, Func<Transform, SceneObject>> mCells = [];
    readonly Dictionary<string, Stack<SceneObject>> mSpare = [];
    readonly Dictionary<SceneObject, string> mCellOf = [];
    readonly Dictionary<int, SceneObject> mShown = [];
    readonly List<int> mLeaving = [];
    readonly Subject<int> mSnapped = new(), mNearestChanged = new();
    readonly LineLengths mLines;
    string mUsualCell = "";
    RowProvider? mProvider;
    Vector2 mShownSize;
    int? mSnapLine;
    int mNearest;
    bool mWasDragging;

    public LoopList() => mLines = new(FirstLength);

    public int Count { get; private set; }

    /// <summary>Room between two rows.</summary>
    public float Gap
    {
        get => mLines.Gap;
        set => mLines.Gap = value;
    }

    /// <summary>Comes to rest with a row at its beginning, or at this distance from it.</summary>
    public bool Snaps { get; set; }

    public float SnapPoint { get; set; }

    /// <summary>The row that is nearest to the snap point.</summary>
    public int Nearest => Count == 0 ? 0 : NearestLine(Begin + SnapPoint) * PerLine;

    public Observable<int> NearestChanged => mNearestChanged;

    /// <summary>With the index of the row that it came to rest at.</summary>
    public Observable<int> Snapped => mSnapped;

    /// <summary>The names of its cells, as its template calls them.</summary>
    public IReadOnlyCollection<string> Cells => mCells.Keys;

    /// <summary>What shows now, in order.</summary>
    public IEnumerable<(int Index, SceneObject Row)> Shown => mShown.OrderBy(row => row.Key).Select(row => (row.Key, row.Value));

    public override Vector2 ContentSize
    {
        get
        {
            var length = Count == Endless ? float.PositiveInfinity : mLines.Total(Lines);
            return Horizontal ? new(length, ViewSize.Y) : new(ViewSize.X, length);
        }
    }

    protected virtual int PerLine => 1;

    int Lines => Count == Endless ? int.MaxValue : (Count + PerLine - 1) / PerLine;

    float Begin => Along(At);

    float End => Along(At) + Along(ViewSize);

    /// <summary>Fills the list, from its beginning or from where it stands.</summary>
    public void Init(int count, RowProvider provider, bool reset = true)
    {
        mProvider = provider;
        SetCount(count, reset);
    }

    /// <summary>Shows one row for each item, from the beginning or from where the list stands.</summary>
    public void Fill<TCell, TItem>(IReadOnlyList<TItem> items, Action<TCell, TItem> show, bool reset = true)
        where TCell : Component =>
        Fill<TCell>(items.Count, (cell, index) => show(cell, items[index]), reset);

    /// <summary>The same for rows that are known by their index.</summary>
    public void Fill<TCell>(int count, Action<TCell, int> show, bool reset = true) where TCell : Component
    {
        mProvider = (list, index) =>
        {
            var row = list.NewRow();
            show(row.GetComponent<TCell>()!, index);
            return row;
        };
        SetCount(count, reset);
    }

    /// <summary>Shows another number of rows, from the beginning or from where it stands.</summary>
    public void SetCount(int count, bool reset = true)
    {
        Count = Math.Max(Endless, count);
        if (reset) Stop();
        mLines.Forget(reset ? 0 : Lines);
        mSnapLine = null;
        ReleaseAll();
        var at = reset ? Vector2.Zero : Dragging ? At : Limit(At);
        if (At == at) Show();
        else At = at;
    }

    /// <summary>Asks again for every row that shows.</summary>
    public void RefreshShown()
    {
        ReleaseAll();
        Show();
    }

    /// <summary>A row for the provider: used before, or made from the cell of this name or address, or the first.</summary>
    public SceneObject NewRow(string? cell = null)
    {
        cell = Path.GetFileNameWithoutExtension(cell) ?? mUsualCell;
        if (!mCells.TryGetValue(cell, out var make)) throw new ArgumentException($"{Name} has no cell {cell}.");
        if (mSpare[cell].TryPop(out var row))
        {
            row.Active = true;
            return row;
        }
        row = make(Content);
        mCellOf[row] = cell;
        return row;
    }

    /// <summary>The row of an index while it shows.</summary>
    public SceneObject? RowAt(int index) => mShown.GetValueOrDefault(index);

    /// <summary>How far a row's beginning and its end are from the beginning of the view.</summary>
    public (float Begin, float End) EdgesOf(int index)
    {
        var begin = StartOf(LineOf(index)) - Begin;
        return (begin, begin + (RowAt(index) is { } row ? Along(row.Rect.Size) : 0));
    }

    public override Vector2 Limit(Vector2 at) => Count == Endless ? at : base.Limit(at);

    /// <summary>Jumps until this row stands at a distance from the beginning of the view, as far as the ends allow.</summary>
    public void MoveTo(int index, float distance = 0)
    {
        Stop();
        if (Count == 0) return;
        // Rows may turn out longer or shorter than thought, so the second try hits.
        for (var round = 0; round < 2; round++)
            At = Limit(Along(StartOf(LineOf(index)) - distance));
    }

    /// <summary>Glides to this row and rests there.</summary>
    public void SnapTo(int index)
    {
        Stop();
        mSnapLine = LineOf(index);
    }

    /// <summary>Is where it was gliding to, at once.</summary>
    public void FinishSnap()
    {
        if (mSnapLine is { } line) Rest(line);
    }

    internal void AddCell(string name, Func<Transform, SceneObject> make)
    {
        if (mCells.Count == 0) mUsualCell = name;
        mCells[name] = make;
        mSpare[name] = new();
    }

    protected internal override void OnStart()
    {
        if (Templates.ShowSamples && mProvider == null && mCells.Count > 0)
            Init(Samples, (list, index) => list.NewRow(list.Cells.ElementAt(index % mCells.Count)));
    }

    protected internal override void OnUpdate()
    {
        if (Dragging) mSnapLine = null;
        else if (Snaps && (mWasDragging || Speed != Vector2.Zero))
            mSnapLine ??= NearestLine(Begin + SnapPoint + Along(Speed) * SnapReach);
        mWasDragging = Dragging;
        if (mSnapLine is { } line) Glide(line);
        else base.OnUpdate();
    }

    protected internal override void OnLateUpdate()
    {
        // A row may have grown, or the view.
        var changed = mShownSize != ViewSize;
        foreach (var (index, row) in mShown)
            if (index % PerLine == 0 && IsHere(row)) changed |= Learn(index, row) != 0;
        if (changed) Show();
    }

    protected internal override void OnDestroyed()
    {
        mSnapped.Dispose();
        mNearestChanged.Dispose();
        base.OnDestroyed();
    }

    protected override void Place()
    {
        base.Place();
        Show();
        if (mNearest == Nearest) return;
        mNearest = Nearest;
        mNearestChanged.OnNext(mNearest);
    }

    /// <summary>Where the cell at this place of its line stands across the list; none leaves it as it is drawn.</summary>
    protected virtual float? Across(int place, RectTransform cell) => null;

    float Along(Vector2 v) => Horizontal ? v.X : v.Y;

    Vector2 Along(float value) => Horizontal ? new(value, 0) : new(0, value);

    int LineOf(int index) => Count == Endless ? index : Math.Clamp(index, 0, Math.Max(0, Count - 1)) / PerLine;

    float StartOf(int line) => Count == Endless ? line * mLines.Start(1) : mLines.Start(line);

    int LineAt(float distance) =>
        Count == Endless ? (int)MathF.Floor(distance / mLines.Start(1)) : mLines.At(distance, Lines);

    int NearestLine(float distance)
    {
        var line = LineAt(distance);
        return line + 1 < Lines && StartOf(line + 1) - distance < distance - StartOf(line) ? line + 1 : line;
    }

    float Learn(int index, SceneObject row) =>
        Count == Endless ? 0 : mLines.Learn(index / PerLine, Along(row.Rect.Size));

    // Code may take a row out to let it fly, or destroy it.
    bool IsHere(SceneObject row) => row.Alive && row.Transform.Parent == Content;

    void Glide(int line)
    {
        Stop();
        var target = PlaceOf(line);
        var left = (target - Begin) * MathF.Exp(-Time.RealDelta / SnapSeconds);
        if (MathF.Abs(left) < 0.5f) Rest(line);
        else At = Along(target - left);
    }

    float PlaceOf(int line) => Along(Limit(Along(StartOf(line) - SnapPoint)));

    void Rest(int line)
    {
        mSnapLine = null;
        At = Along(PlaceOf(line));
        mSnapped.OnNext(line * PerLine);
    }

    void Show()
    {
        if (mProvider == null) return;
        mShownSize = ViewSize;
        var first = LineAt(Begin);
        Release(first);
        var hadRows = mShown.Count > 0;
        for (var line = first; line < Lines && StartOf(line) < End; line++)
            for (var index = line * PerLine; index < (line + 1) * PerLine && IsIn(index); index++)
            {
                var isNew = !mShown.TryGetValue(index, out var row);
                if (isNew) row = mProvider(this, index);
                if (row == null)
                {
                    if (Count == Endless) throw new InvalidOperationException($"{Name} has no end, but no row {index}.");
                    Count = index;
                    break;
                }
                mShown[index] = row;
                if (!IsHere(row)) continue;
                if (index % PerLine == 0)
                {
                    var change = Learn(index, row);
                    // A row that comes in at the beginning and is not as long as thought must not push the others away.
                    if (isNew && hadRows && line == first) Shift(Along(change));
                }
                Put(row.Rect, line, index % PerLine);
            }
        foreach (var spare in mSpare.Values)
            foreach (var row in spare) row.Active = false;
        if (LineAt(Begin) < first) Show();
    }

    void Put(RectTransform row, int line, int place)
    {
        var start = StartOf(line);
        if (Horizontal) row.PutAt(start, Across(place, row));
        else row.PutAt(Across(place, row), Upwards ? ViewSize.Y - start - row.Size.Y : start);
    }

    bool IsIn(int index) => Count == Endless || index < Count;

    void ReleaseAll() => Release(int.MaxValue);

    // Takes out what stands before this line or cannot be seen behind it.
    // The last one that is put back is the first to be used again, so backwards each row keeps its object.
    void Release(int first)
    {
        mLeaving.Clear();
        foreach (var index in mShown.Keys)
            if (!IsIn(index) || index / PerLine < first || StartOf(index / PerLine) >= End) mLeaving.Add(index);
        mLeaving.Sort();
        for (var i = mLeaving.Count - 1; i >= 0; i--)
        {
            mShown.Remove(mLeaving[i], out var row);
            if (!IsHere(row!)) mCellOf.Remove(row!);
            else if (mCellOf.TryGetValue(row!, out var cell)) mSpare[cell].Push(row!);
        }
    }

    // Until rows have been seen, they count as long as the first kind of cell.
    float FirstLength()
    {
        if (mCells.Count == 0) return 0;
        var row = NewRow();
        mSpare[mCellOf[row]].Push(row);
        return Along(row.Rect.Size);
    }
}
