using System.Globalization;
using System.Text;
using R3;

namespace OrvEngine;

/// <summary>Takes a line of text from the keyboard.</summary>
public sealed class InputField : Control, ITextTarget, IPointerClick
{
    readonly Subject<string> mChanged = new(), mEnded = new(), mSubmitted = new();
    string mValue = "", mComposed = "";
    bool mSecret;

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
        mValue = value;
        Show();
    }

    public void Focus()
    {
        if (!Interactable || Typing) return;
        Input.TextTarget?.EndTyping();
        Input.TextTarget = this;
        Show();
    }

    public void OnPointerClick(PointerEvent touch) => Focus();

    public void Compose(string text)
    {
        mComposed = text;
        Show();
    }

    public void Type(string text)
    {
        Compose("");
        var next = mValue;
        foreach (var letter in text.EnumerateRunes())
        {
            // Some keyboards send an accent after its letter; the fonts have the two as one sign.
            var isAccent = Rune.GetUnicodeCategory(letter) == UnicodeCategory.NonSpacingMark;
            var longer = isAccent ? (next + letter).Normalize() : next + letter;
            var last = Rune.GetRuneAt(longer, LastLetterOf(longer));
            if (!Rune.IsControl(last) && Takes?.Invoke(last) != false && (Max == 0 || Letters(longer) <= Max)) next = longer;
        }
        Value = next;
    }

    public void EraseLast()
    {
        if (mValue != "" && mComposed == "") Value = mValue[..LastLetterOf(mValue)];
    }

    public void EndTyping()
    {
        if (!Typing) return;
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

    protected internal override void OnDisabled() => EndTyping();

    protected internal override void OnDestroyed()
    {
        mChanged.Dispose();
        mEnded.Dispose();
        mSubmitted.Dispose();
    }

    void Show()
    {
        if (Hint == null) return;
        Hint.Object.Active = mValue == "" && !Typing;
        var shown = Secret ? new string('•', Letters(mValue + mComposed)) : mValue + mComposed;
        Label.Value = Typing ? shown + "|" : shown;
    }

    static int LastLetterOf(string text) => text.Length - (char.IsLowSurrogate(text[^1]) ? 2 : 1);

    static int Letters(string text) => text.EnumerateRunes().Count();
}
