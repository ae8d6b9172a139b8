using System.Globalization;
using System.Numerics;
using System.Text;
using R3;

namespace OrvEngine;

/// <summary>Takes a line of text from the keyboard.</summary>
public sealed class InputField : Control, ITextTarget, IPointerClick
{
    // In sizes of the letters.
    internal const float CursorWidth = 0.1f;
    const float CursorHeight = 1.15f;

    // Where a line breaks between two letters, behind the first and before the second are two places with one number.
    readonly record struct CursorPlace(int At, bool EndsLine, float X, float Middle);

    static readonly Colour sSelected = Colour.Parse("4A90E266");

    readonly Subject<string> mChanged = new(), mEnded = new(), mSubmitted = new();
    readonly List<Image> mMarks = [];
    string mValue = "", mComposed = "";
    bool mSecret;
    LaidText? mMarked;

    // Before which letter the cursor stands, and where the selection began that ends there.
    int mCursor, mAnchor;
    bool mEndsLine;

    public Observable<string> Changed => mChanged;

    /// <summary>The player has finished typing.</summary>
    public Observable<string> Ended => mEnded;

    /// <summary>The player has finished with the return key; told after <see cref="Ended"/>.</summary>
    public Observable<string> Submitted => mSubmitted;

    public Text Label { get; internal set; } = null!;

    /// <summary>Shows while there is no text.</summary>
    public Text Hint { get; internal set; } = null!;

    /// <summary>How many letters it takes; 0 is any number.</summary>
    public int Max { get; set; }

    /// <summary>A number is mostly written anew: whoever enters has all of it selected, and a lone 0 always is.</summary>
    public bool IsAmount { get; set; }

    /// <summary>Says for each typed letter whether it is welcome.</summary>
    public Func<Rune, bool>? Takes { get; set; }

    /// <summary>Shows dots instead of letters.</summary>
    public bool Secret
    {
        get => mSecret;
        set
        {
            mSecret = value;
            Show();
        }
    }

    public bool Typing => ReferenceEquals(Input.TextTarget, this);

    public ClipRect Area => ClipRect.Of(Label.Rect);

    public string Selected => Secret ? "" : mValue[Around.Before.Length..^Around.After.Length];

    public string Value
    {
        get => mValue;
        set
        {
            if (mValue == value) return;
            SetWithoutNotice(value);
            mChanged.OnNext(value);
        }
    }

    public void SetWithoutNotice(string value)
    {
        var (end, newEnd) = (Letters(mValue), Letters(value));
        mValue = value;
        (mCursor, mAnchor) = (Kept(mCursor), Kept(mAnchor));
        Show();

        // Behind the text it stays there, so that typing goes on.
        int Kept(int at) => at == end ? newEnd : Math.Min(at, newEnd);
    }

    public void Focus()
    {
        if (!Interactable || Typing) return;
        Input.TextTarget?.EndTyping();
        Input.TextTarget = this;
        mCursor = Letters(mValue);
        mAnchor = IsAmount ? 0 : mCursor;
        Show();
    }

    public void OnPointerClick(PointerEvent touch)
    {
        var enters = !Typing;
        Focus();
        if (!Typing || enters && IsAmount) return;
        var place = Label.Rect.ToLocal(touch.World);
        GoTo(Nearest(Places(Rooms()), place.X - Label.Rect.Corner.X, place.Y - Label.Rect.Corner.Y), selects: false);
    }

    public void Compose(string text)
    {
        if (text != "" && mCursor != mAnchor) Erase(ahead: false);
        mComposed = text;
        Show();
    }

    public void Type(string text)
    {
        Compose("");
        var (before, after) = Around;
        var next = before;
        foreach (var letter in text.EnumerateRunes())
        {
            // Some keyboards send an accent after its letter; the fonts have the two as one sign.
            var isAccent = Rune.GetUnicodeCategory(letter) == UnicodeCategory.NonSpacingMark;
            var longer = isAccent ? (next + letter).Normalize() : next + letter;
            var last = Rune.GetRuneAt(longer, LastLetterOf(longer));
            var hasRoom = Max == 0 || Letters(longer + after) <= Max;
            if (!Rune.IsControl(last) && Takes?.Invoke(last) != false && hasRoom) next = longer;
        }
        if (next == before) return;
        mEndsLine = true;
        Replace(next, after);
    }

    public void KeepComposed()
    {
        if (mComposed == "") return;
        GameHost.Current.ForgetComposed(mComposed);
        Type(mComposed);
    }

    public void Erase(bool ahead)
    {
        if (mComposed != "") return;
        if (mCursor == mAnchor) mAnchor = Math.Clamp(mCursor + (ahead ? 1 : -1), 0, Letters(mValue));
        Replace(Around.Before, Around.After);
    }

    public void Move(CursorWay way, bool selects)
    {
        if (mComposed != "") return;
        var places = Places(Rooms());
        var here = Shown(places, mCursor, mEndsLine);
        var line = Label.FontSize * Label.Lead * Label.Laid.Scale;
        // Without shift, a selection is left at its end on that side.
        var leaves = mCursor != mAnchor && !selects;
        GoTo(way switch
        {
            CursorWay.Left => Before(leaves ? Math.Min(mCursor, mAnchor) : Math.Max(0, mCursor - 1)),
            CursorWay.Right => Before(leaves ? Math.Max(mCursor, mAnchor) : Math.Min(places[^1].At, mCursor + 1)),
            CursorWay.Up => Nearest(places, here.X, here.Middle + line),
            CursorWay.Down => Nearest(places, here.X, here.Middle - line),
            CursorWay.Home => places.Find(place => place.Middle == here.Middle),
            _ => places.FindLast(place => place.Middle == here.Middle),
        }, selects);

        CursorPlace Before(int letter) => letter == mCursor ? here : Shown(places, letter, endsLine: false);
    }

    public void SelectAll()
    {
        if (mComposed != "") return;
        (mAnchor, mCursor) = (0, Letters(mValue));
        ShowMarks();
    }

    public void GoOn(bool back)
    {
        var fields = Object.GetInParents<Canvas>()!.Object.GetAllInChildren<InputField>(inactive: false).ToList();
        fields[(fields.IndexOf(this) + (back ? fields.Count - 1 : 1)) % fields.Count].Focus();
    }

    public void EndTyping()
    {
        if (!Typing) return;
        KeepComposed();
        Input.TextTarget = null;
        Compose("");
        mEnded.OnNext(mValue);
    }

    public void Submit()
    {
        EndTyping();
        if (Alive) mSubmitted.OnNext(mValue);
    }

    protected internal override void OnCreated() => Show();

    // The field may have been stretched.
    protected internal override void OnLateUpdate()
    {
        if (Typing && Label.Laid != mMarked) ShowMarks();
    }

    protected internal override void OnDisabled() => EndTyping();

    protected internal override void OnDestroyed()
    {
        mChanged.Dispose();
        mEnded.Dispose();
        mSubmitted.Dispose();
    }

    // The text before and behind what is selected.
    (string Before, string After) Around =>
        (mValue[..PlaceOf(Math.Min(mCursor, mAnchor))], mValue[PlaceOf(Math.Max(mCursor, mAnchor))..]);

    int PlaceOf(int letter) => mValue.EnumerateRunes().Take(letter).Sum(rune => rune.Utf16SequenceLength);

    void Replace(string before, string after)
    {
        var isNew = before + after != mValue;
        SetWithoutNotice(before + after);
        mCursor = mAnchor = Letters(before);
        ShowMarks();
        if (isNew) mChanged.OnNext(mValue);
    }

    void Show()
    {
        if (Hint == null) return;
        Hint.Object.Active = mValue == "" && mComposed == "";
        var shown = mValue.Insert(PlaceOf(mCursor), mComposed);
        Label.Value = Secret ? new string('•', Letters(shown)) : shown;
        ShowMarks();
    }

    List<LetterRoom> Rooms() => TextLayout.RoomsOf(Label.Laid.Shape);

    // Where a space breaks a line, the place before it is the line's end, and the one behind it begins the next.
    static List<CursorPlace> Places(List<LetterRoom> rooms)
    {
        var places = new List<CursorPlace>();
        foreach (var (at, room) in rooms.Index())
        {
            places.Add(new(at, false, room.Left, room.Middle));
            var breaks = room.Right > room.Left && rooms[at + 1].Middle != room.Middle;
            if (breaks) places.Add(new(at + 1, true, room.Right, room.Middle));
        }
        return places;
    }

    static CursorPlace Shown(List<CursorPlace> places, int at, bool endsLine) =>
        endsLine ? places.Find(place => place.At == at) : places.FindLast(place => place.At == at);

    // On the nearest line the nearest end of a letter.
    static CursorPlace Nearest(List<CursorPlace> places, float x, float y)
    {
        var line = places.MinBy(place => MathF.Abs(place.Middle - y)).Middle;
        return places.Where(place => place.Middle == line).MinBy(place => MathF.Abs(place.X - x));
    }

    void GoTo(CursorPlace place, bool selects)
    {
        (mCursor, mEndsLine) = (place.At, place.EndsLine);
        if (!selects) mAnchor = mCursor;
        ShowMarks();
    }

    // The cursor, and the selected part of each line.
    void ShowMarks()
    {
        var used = 0;
        if (Typing)
        {
            mMarked = Label.Laid;
            if (IsAmount && mValue == "0") (mAnchor, mCursor) = (0, 1);
            var rooms = Rooms();
            var at = Shown(Places(rooms), mCursor + Letters(mComposed), mEndsLine || mComposed != "");
            var half = Label.FontSize * Label.Laid.Scale * CursorWidth / 2;
            Mark(at.X - half, at.X + half, at.Middle, Label.Colour);
            var (from, to) = (Math.Min(mCursor, mAnchor), Math.Max(mCursor, mAnchor));
            foreach (var line in rooms[from..to].GroupBy(room => room.Middle))
                Mark(line.First().Left, line.Last().Right, line.Key, sSelected);
        }
        foreach (var mark in mMarks.Skip(used)) mark.Object.Active = false;

        void Mark(float left, float right, float middle, Colour colour)
        {
            if (used == mMarks.Count) mMarks.Add(MakeMark());
            var mark = mMarks[used++];
            (mark.Object.Active, mark.Colour) = (true, colour);
            mark.Rect.Size = new(right - left, Label.FontSize * Label.Laid.Scale * CursorHeight);
            mark.Rect.AnchoredPosition = new((left + right) / 2, middle);
        }
    }

    Image MakeMark()
    {
        var made = new SceneObject("mark", flat: true);
        made.Transform.SetParent(Label.Transform);
        made.Rect.AnchorMin = made.Rect.AnchorMax = Vector2.Zero;
        return made.AddComponent<Image>();
    }

    static int LastLetterOf(string text) => text.Length - (char.IsLowSurrogate(text[^1]) ? 2 : 1);

    static int Letters(string text) => text.EnumerateRunes().Count();
}
