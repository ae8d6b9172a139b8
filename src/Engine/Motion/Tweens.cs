namespace OrvEngine;

/// <summary>Starts movements and drives them.</summary>
public static class Tweens
{
    static readonly List<Movement> sAll = [];

    /// <summary>Calls the step with shares from 0 to 1 (an easing may leave that range for a moment).</summary>
    public static Tween Run(float seconds, Action<float> step, Easing? ease = null, object? owner = null) =>
        Add(new Tween(seconds, step, ease, owner));

    public static TweenSequence Sequence(object? owner = null) => Add(new TweenSequence(owner));

    /// <summary>Ends all movements of this owner where they stand.</summary>
    public static void Kill(object owner)
    {
        for (var i = 0; i < sAll.Count; i++) sAll[i].KillOf(owner);
    }

    internal static void Step()
    {
        var count = sAll.Count;
        for (var i = 0; i < count && i < sAll.Count; i++) sAll[i].Tick();
        sAll.RemoveAll(static movement => movement.Finished);
    }

    internal static int Count => sAll.Count;

    // A sequence drives its own parts.
    internal static void Release(Movement part) => sAll.Remove(part);

    internal static void Clear() => sAll.Clear();

    static T Add<T>(T movement) where T : Movement
    {
        sAll.Add(movement);
        return movement;
    }
}
