using System.Text;
using R3;

namespace OrvEngine;

/// <summary>Takes a line of text from the keyboard.</summary>
public sealed class InputField : Control, ITextTarget, IPointerClick
{
    readonly Subject<string> mChanged = new(), mEnded = new(), mSubmitted = new();
    string mValue = "";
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

    public void Type(string text)
    {
        var next = mValue;
        foreach (var letter in text.EnumerateRunes())
            if (!Rune.IsControl(letter) && Takes?.Invoke(letter) != false && (Max == 0 || Letters(next) < Max)) next += letter;
        Value = next;
    }

    public void EraseLast()
    {
        if (mValue != "") Value = mValue[..^(char.IsLowSurrogate(mValue[^1]) ? 2 : 1)];
    }

    public void EndTyping()
    {
        if (!Typing) return;
        Input.TextTarget = null;
        Show();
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
        var shown = Secret ? new string('•', Letters(mValue)) : mValue;
        Label.Value = Typing ? shown + "|" : shown;
    }

    static int Letters(string text) => text.EnumerateRunes().Count();
}
