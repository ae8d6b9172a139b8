namespace OrvEngine;

/// <summary>A value that runs from 0 to 1.</summary>
public sealed class Tween : Movement
{
    readonly float mSeconds;
    readonly Action<float>? mStep;
    readonly Easing mEase;
    float mTime;

    internal Tween(float seconds, Action<float>? step = null, Easing? ease = null, object? owner = null) : base(owner) =>
        (mSeconds, mStep, mEase) = (seconds, step, ease ?? Ease.OutQuad);

    /// <summary>How often it runs, and whether every second time leads back.</summary>
    public int Rounds { get; set; } = 1;

    public bool BackAndForth { get; set; }

    /// <summary>Starts again at its end until somebody ends it.</summary>
    public bool Endless { get; set; }

    /// <summary>Waits before it begins.</summary>
    public float Delay { get; set; }

    /// <summary>Jumps to the end and tells so.</summary>
    public void Complete()
    {
        if (Finished) return;
        Endless = false;
        Advance(float.PositiveInfinity);
    }

    internal override float Advance(float seconds)
    {
        mTime += seconds;
        var run = mTime - Delay;
        if (run < 0) return 0;
        var rounds = mSeconds > 0 ? run / mSeconds : Rounds;
        var over = !Endless && rounds >= Rounds;
        var round = over ? Rounds - 1 : (int)rounds;
        var share = over ? 1 : rounds - round;
        mStep?.Invoke(mEase(BackAndForth && round % 2 == 1 ? 1 - share : share));
        if (!over) return 0;
        End();
        return run - mSeconds * Rounds;
    }
}
