namespace OrvEngine;

/// <summary>One value over the clip's time.</summary>
readonly record struct ClipMove(Action<float> Set, (float At, float Value)[] Keys, Easing Ease);

/// <summary>An authored clip of the interface: values over time, and calls on the view.</summary>
sealed class InterfaceClip(string name, float length, bool loop) : Clip(name, length, loop)
{
    public List<ClipMove> Moves { get; } = [];

    public List<(float At, Action Call)> Calls { get; } = [];

    public override void Apply(ClipPlayer player, float before, float now)
    {
        var share = Length > 0 ? now / Length : 1;
        if (Loop) share %= 1;
        foreach (var (set, keys, ease) in Moves) set(ValueAt(keys, ease, share));
        foreach (var (at, call) in Calls)
            if (IsBetween(at * Length, before, now)) call();
    }

    // A clip that repeats passes the same moment once in each round.
    bool IsBetween(float at, float before, float now)
    {
        if (Loop && now > Length) at += MathF.Floor((now - at) / Length) * Length;
        return at > before && at <= now;
    }

    static float ValueAt((float At, float Value)[] keys, Easing ease, float share)
    {
        if (share <= keys[0].At) return keys[0].Value;
        for (var i = 1; i < keys.Length; i++)
            if (share < keys[i].At)
            {
                var (from, to) = (keys[i - 1], keys[i]);
                return from.Value + (to.Value - from.Value) * ease((share - from.At) / (to.At - from.At));
            }
        return keys[^1].Value;
    }
}

/// <summary>Starts clips each time its object is shown.</summary>
sealed class ClipStarter : Component
{
    public List<(ClipPlayer Player, string Clip)> Clips { get; } = [];

    protected internal override void OnEnabled()
    {
        foreach (var (player, clip) in Clips) player.Play(clip);
    }
}
