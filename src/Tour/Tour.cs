using OrvEngine;
using OrvServer;

namespace OrvTour;

/// <summary>Where a walk rests to look at a form.</summary>
/// <param name="FirstFrame">The frame in which the form began to open.</param>
readonly record struct Stop(string Name, int FirstFrame);

/// <summary>
/// A feature's way through its screens. Each public method of a subclass is a <see cref="Walk"/>: it starts a game of its own,
/// presses what a player presses, and stops wherever it sees a form.
/// </summary>
abstract class Tour : Playthrough
{
    // Long enough for a form to have opened.
    const double SettleSeconds = 1;

    const double LongestFight = 200;

    public event Action<Stop>? Stopped;

    /// <summary>Starts the game for somebody with this many won stages and a fitting army; the record may be changed.</summary>
    protected void Begin(int clearedLevels = 0, Action<Player>? prepare = null)
    {
        Prepare(clearedLevels, army: clearedLevels > 0);
        if (prepare != null) Change(prepare);
        StartClient();
    }

    /// <summary>The same as far as the home page; fewer than two won stages would lead into a battle instead.</summary>
    protected void AtHome(int clearedLevels, Action<Player>? prepare = null)
    {
        Begin(clearedLevels, prepare);
        UntilHome();
    }

    /// <summary>The same for somebody who also owns these things.</summary>
    protected void AtHome(int clearedLevels, params (int Item, long Count)[] owned) =>
        AtHome(clearedLevels, player => player.Bag.Add(owned, Clock.Now.ToUnixTimeMilliseconds()));

    /// <summary>A stop: waits for the form, lets it settle, and inspects the screen. Its usual name is the form's.</summary>
    protected void See<TForm>(string? name = null, double after = SettleSeconds) where TForm : Component
    {
        name ??= typeof(TForm).Name;
        Until<TForm>(LongestFight);
        var firstFrame = Time.Frame - TouchFrames + 1;
        Play(after);
        if (!Shows<TForm>()) Complain($"{name}: {typeof(TForm).Name} is gone after {after} s.");
        foreach (var fault in Inspection.Faults()) Complain($"{name}: {fault}");
        Stopped?.Invoke(new(name, firstFrame));
    }

    /// <summary>A bubble goes with any touch; this one falls where no screen has a control.</summary>
    protected void CloseBubble() => Tap(100, 500);

    /// <summary>Opens a form that nothing on the screen leads to.</summary>
    protected void Open<TForm>(object? data = null) where TForm : UIBase => Do(() => UIManager.Instance.ShowUI<TForm>(data));
}
