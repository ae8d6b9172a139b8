namespace OrvEngine;

/// <summary>Steers the clips of its object by states: each state plays the clip of its name.</summary>
/// <remarks>
/// A trigger leads to the state of its name at once. A flag asks for its state: a clip that repeats is left for it at once, any
/// other at its end. What has ended, or is no longer asked for, gives way to a state that is, else to "idle" if there is one.
/// </remarks>
public sealed class Animator : Component
{
    const string Rest = "idle";

    const float FadeSeconds = 0.1f;

    // Flags that are up, the latest last.
    readonly List<string> mAsked = [];
    ClipPlayer? mPlayer;

    /// <summary>With the name of the state; what is left is told before what is entered.</summary>
    public event Action<string>? Entered, Left;

    /// <summary>The name of the state, or nothing before the first one.</summary>
    public string Current => Player.Current?.Name ?? "";

    /// <summary>How much of the state's clip has been played; one that repeats goes on past 1.</summary>
    public float Progress => Player.Current is { Length: > 0 } clip ? Player.Position / clip.Length : 0;

    /// <summary>The state before is still fading.</summary>
    public bool InTransition => Player.BeforeShare > 0;

    public float Speed
    {
        get => Player.Speed;
        set => Player.Speed = value;
    }

    ClipPlayer Player => mPlayer ??= Object.GetOrAddComponent<ClipPlayer>();

    public bool Has(string state) => Player.Has(state);

    /// <summary>Seconds of a state's clip; 0 if there is none.</summary>
    public float LengthOf(string state) => Player.LengthOf(state);

    /// <summary>Enters a state at a share of its clip: 0 is its beginning, 1 and more its last frame.</summary>
    public bool Play(string state, float progress = 0) => Enter(state, progress, fade: 0);

    public void SetTrigger(string state) => Enter(state, 0, FadeSeconds);

    public bool GetBool(string state) => mAsked.Contains(state);

    public void SetBool(string state, bool value)
    {
        if (GetBool(state) == value) return;
        if (value) mAsked.Add(state);
        else mAsked.Remove(state);
        if (Player.Current is { Loop: false } && Progress < 1) return;
        if (value) Enter(state, 0, FadeSeconds);
        else if (state == Current) GoOn();
    }

    protected internal override void OnCreated() => Player.Finished += _ => GoOn();

    protected internal override void OnEnabled()
    {
        Player.Paused = false;
        if (Player.Current == null) GoOn();
    }

    protected internal override void OnDisabled() => Player.Paused = true;

    void GoOn()
    {
        var next = mAsked.FindLast(state => Has(state) && state != Current) ?? mAsked.Find(Has) ?? Rest;
        if (next != Rest || Current != Rest) Enter(next, 0, FadeSeconds);
    }

    bool Enter(string state, float progress, float fade)
    {
        var left = Current;
        if (!Player.Play(state, Speed, fade, progress * LengthOf(state))) return false;
        if (left != "") Left?.Invoke(left);
        Entered?.Invoke(state);
        return true;
    }
}
