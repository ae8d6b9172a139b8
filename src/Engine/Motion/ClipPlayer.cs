namespace OrvEngine;

/// <summary>Plays one clip at a time, with calls at chosen frames and at the end.</summary>
public sealed class ClipPlayer : Component
{
    static readonly List<ClipPlayer> sRunning = [];

    readonly Dictionary<string, Clip> mClips = [];
    readonly List<(string Clip, int Frame, Action Call)> mCalls = [];
    readonly List<Action> mDue = [];
    float mFade, mFadeLeft;

    /// <summary>With the name of a clip that has played to its end.</summary>
    public event Action<string>? Finished;

    public Clip? Current { get; private set; }

    /// <summary>Seconds into the current clip; a looping one goes on counting.</summary>
    public float Position { get; private set; }

    public float Speed { get; set; } = 1;

    public bool Paused { get; set; }

    /// <summary>Runs on real time, also in a pause.</summary>
    public bool RealTime { get; set; }

    /// <summary>Somebody else advances it: a simulation has steps of its own.</summary>
    public bool OwnClock { get; set; }

    /// <summary>What played before, and how much of it is still seen.</summary>
    public Clip? Before { get; private set; }

    public float BeforePosition { get; private set; }

    public float BeforeShare => mFade <= 0 ? 0 : Math.Clamp(mFadeLeft / mFade, 0, 1);

    public void Add(Clip clip) => mClips[clip.Name] = clip;

    public bool Has(string clip) => mClips.ContainsKey(clip);

    /// <summary>Seconds of a clip at normal speed; 0 if there is none.</summary>
    public float LengthOf(string clip) => mClips.TryGetValue(clip, out var found) ? found.Length : 0;

    /// <summary>Starts a clip, from its beginning or from a later second; false when there is none of that name.</summary>
    public bool Play(string clip, float speed = 1, float fade = 0, float from = 0)
    {
        if (!mClips.TryGetValue(clip, out var next)) return false;
        (Before, BeforePosition, mFade, mFadeLeft) = (Current, Position, fade, Current == null ? 0 : fade);
        (Current, Position, Speed) = (next, from, speed);
        next.Apply(this, from > 0 ? from : -1, next.Loop ? from : MathF.Min(from, next.Length));
        return true;
    }

    public void Stop() => Current = null;

    /// <summary>Calls once when the clip's clock reaches the frame, 30 to a second of the clip.</summary>
    public void CallAt(string clip, int frame, Action call) => mCalls.Add((clip, frame, call));

    public bool HasCallAt(string clip, int frame)
    {
        foreach (var call in mCalls)
            if (call.Clip == clip && call.Frame == frame) return true;
        return false;
    }

    public void ClearCalls(string? clip = null)
    {
        for (var i = mCalls.Count - 1; i >= 0; i--)
            if (clip == null || mCalls[i].Clip == clip) mCalls.RemoveAt(i);
    }

    public void Advance(float seconds)
    {
        if (Paused || Current is not { } clip) return;
        mFadeLeft -= seconds;
        var before = Position;
        Position += seconds * Speed;
        clip.Apply(this, before, clip.Loop ? Position : MathF.Min(Position, clip.Length));
        CallDue(clip);
        if (clip.Loop || Current != clip || before >= clip.Length || Position < clip.Length) return;
        Finished?.Invoke(clip.Name);
    }

    protected internal override void OnEnabled() => sRunning.Add(this);

    // What leaves the scene in the middle of a clip makes none of its calls.
    protected internal override void OnDisabled()
    {
        sRunning.Remove(this);
        mCalls.Clear();
    }

    internal static void StepAll()
    {
        for (var i = sRunning.Count - 1; i >= 0; i--)
            if (i < sRunning.Count && !sRunning[i].OwnClock)
                Faults.Guard(sRunning[i], static player => player.Advance(player.RealTime ? Time.RealDelta : Time.Delta));
    }

    // A call may play another clip or clear what waits, so all that is due is taken out first.
    void CallDue(Clip clip)
    {
        if (mCalls.Count == 0) return;
        var frame = Position * Clip.FramesPerSecond;
        mDue.Clear();
        for (var i = 0; i < mCalls.Count;)
            if (mCalls[i].Clip == clip.Name && mCalls[i].Frame <= frame)
            {
                mDue.Add(mCalls[i].Call);
                mCalls.RemoveAt(i);
            }
            else i++;
        for (var i = 0; i < mDue.Count; i++) Faults.Guard(mDue[i], static due => due());
    }
}
