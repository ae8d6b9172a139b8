namespace OrvEngine;

/// <summary>Steers the clips of its object by states: each state plays the clip of its name.</summary>
/// <remarks>A state that has ended gives way to "idle", if there is one.</remarks>
public sealed class Animator : Component
{
    const string Rest = "idle";

    const float FadeSeconds = 0.1f;

    ClipPlayer? mPlayer;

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
    public bool Play(string state, float progress = 0) => Player.Play(state, Speed, from: progress * LengthOf(state));

    protected internal override void OnCreated() => Player.Finished += _ => GoToRest();

    protected internal override void OnEnabled()
    {
        Player.Paused = false;
        if (Player.Current == null) GoToRest();
    }

    protected internal override void OnDisabled() => Player.Paused = true;

    void GoToRest()
    {
        if (Current != Rest) Player.Play(Rest, Speed, FadeSeconds);
    }
}
