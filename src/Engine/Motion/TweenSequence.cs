/*
 * Advances its parts in order, handing each the seconds the one before left over, so no time is
 * lost between them.
 */
namespace OrvEngine;

/// <summary>Movements one after the other.</summary>
public sealed class TweenSequence : Movement
{
    readonly List<Movement> mParts = [];
    int mAt;

    internal TweenSequence(object? owner) : base(owner) { }

    public TweenSequence Append(Movement part)
    {
        // Left in the list, the part would also be ticked on its own, before its turn.
        Tweens.Release(part);
        mParts.Add(part);
        return this;
    }

    public TweenSequence Pause(float seconds) => Append(new Tween(seconds));

    /// <summary>
    /// With zero length it passes on all the seconds it gets.
    /// </summary>
    public TweenSequence Then(Action action) => Append(new Tween(0) { Completed = action });

    internal override void KillOf(object owner)
    {
        base.KillOf(owner);
        foreach (var part in mParts) part.KillOf(owner);
    }

    internal override float Advance(float seconds)
    {
        for (; mAt < mParts.Count; mAt++)
        {
            var part = mParts[mAt];
            if (part.IsOrphan) part.Kill();
            if (part.Finished) continue;
            seconds = part.Advance(seconds);
            // A part's callback may have killed the sequence; then no later part may start.
            if (Finished || !part.Finished) return 0;
        }
        End();
        return seconds;
    }
}
