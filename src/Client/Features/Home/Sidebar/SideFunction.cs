namespace OrvGame;

/// <summary>What a side button leads to. Its feature gives it with <see cref="SideButtonAttribute"/>.</summary>
public sealed record SideFunction(Action Open)
{
    /// <summary>For a key that the table names and this program does not know: its button shows and does nothing.</summary>
    public static SideFunction None { get; } = new(() => { });

    /// <summary>The function of the table "unlock" whose stage it waits for, if it waits for one.</summary>
    public string UnlockKey { get; init; } = "";

    /// <summary>What the feature needs besides its stage: data, a running event.</summary>
    public Func<bool>? IsOpen { get; init; }

    /// <summary>Whether the button moves and shines, where its red dot is not to decide that.</summary>
    public Func<bool>? IsLively { get; init; }

    /// <summary>How analytics call a tap.</summary>
    public string? Tracking { get; init; }

    /// <summary>The tutorial's steps that ask for a tap on the button.</summary>
    public int[] GuideSteps { get; init; } = [];
}
