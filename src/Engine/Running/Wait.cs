namespace OrvEngine;

/// <summary>Something that finishes by itself: a load, a download.</summary>
public interface IAsyncWork
{
    bool Done { get; }
}

/// <summary>What a routine may wait for.</summary>
public sealed class Wait
{
    internal enum Until { Game, Real, FrameEnd, Condition }

    readonly double mEnd;
    readonly Func<bool>? mCondition;

    Wait(Until kind, double end, Func<bool>? condition = null)
    {
        Kind = kind;
        mEnd = end;
        mCondition = condition;
    }

    internal Until Kind { get; }

    internal bool Over => Kind switch
    {
        Until.Game => Time.Now >= mEnd,
        Until.Real => Time.RealNow >= mEnd,
        Until.Condition => mCondition!(),
        _ => true,
    };

    /// <summary>Seconds of game time: stands still in a pause.</summary>
    public static Wait Seconds(double seconds) => new(Until.Game, Time.Now + seconds);

    public static Wait RealSeconds(double seconds) => new(Until.Real, Time.RealNow + seconds);

    /// <summary>Until late updates are done and before the frame is drawn.</summary>
    public static Wait FrameEnd() => new(Until.FrameEnd, 0);

    public static Wait For(Func<bool> condition) => new(Until.Condition, 0, condition);
}
