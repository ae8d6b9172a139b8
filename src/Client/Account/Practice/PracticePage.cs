namespace OrvGame;

/// <summary>What a practice service shows in place of another firm's page. Its texts are translated already.</summary>
public sealed record PracticePage(string Title, string Text)
{
    public PracticeInput? Input { get; init; }

    /// <summary>At most four, the main one first. A page without any gets one that closes it.</summary>
    public IReadOnlyList<PracticeButton> Buttons { get; init; } = [];

    /// <summary>The player has left by the cross or the Escape key.</summary>
    public Action? Dismissed { get; init; }

    /// <summary>The page has closed, in whatever way, and the game goes on; not when another page takes its place.</summary>
    public Action? Closed { get; init; }

    /// <summary>Opens the page, or puts it in place of the one that is open.</summary>
    public void Show() => PracticePageUI.Show(this);
}

/// <summary>A line to type into; 0 letters is any number.</summary>
public sealed record PracticeInput(string Hint, int MostLetters = 0, bool Secret = false);

/// <param name="Press">Gets what was typed.</param>
public sealed record PracticeButton(string Label, Action<string> Press)
{
    public PracticeButton(string label, Action press) : this(label, _ => press()) { }

    /// <summary>The page stays open, as it must while the server is asked; the button's owner closes it.</summary>
    public bool Stays { get; init; }

    public bool Enabled { get; init; } = true;
}
