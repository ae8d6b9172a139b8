namespace OrvEngine;

/// <summary>Movements one after the other, each of which may have company.</summary>
public sealed class TweenSequence : Movement
{
    readonly List<List<Movement>> mSteps = [];
    int mAt;

    internal TweenSequence(object? owner) : base(owner) { }

    public TweenSequence Append(Movement part)
    {
        Tweens.Release(part);
        mSteps.Add([part]);
        return this;
    }

    /// <summary>Runs beside the last appended one.</summary>
    public TweenSequence Join(Movement part)
    {
        if (mSteps.Count == 0) return Append(part);
        Tweens.Release(part);
        mSteps[^1].Add(part);
        return this;
    }

    public TweenSequence Pause(float seconds) => Append(new Tween(seconds));

    public TweenSequence Then(Action action) => Append(new Tween(0) { Completed = action });

    internal override void KillOf(object owner)
    {
        base.KillOf(owner);
        foreach (var step in mSteps)
            foreach (var part in step) part.KillOf(owner);
    }

    internal override float Advance(float seconds)
    {
        while (mAt < mSteps.Count)
        {
            var left = float.MaxValue;
            foreach (var part in mSteps[mAt])
            {
                if (part.IsOrphan) part.Kill();
                if (part.Finished) continue;
                var over = part.Advance(seconds);
                left = MathF.Min(left, part.Finished ? over : -1);
            }
            if (Finished || left < 0) return 0;
            seconds = left == float.MaxValue ? seconds : left;
            mAt++;
        }
        End();
        return seconds;
    }
}
