namespace OrvEngine;

/// <summary>A line through authored points, bent like a wire; it rises and falls no farther than they do.</summary>
public sealed class Curve(params (float At, float Value)[] keys)
{
    public float Evaluate(float at)
    {
        if (keys.Length == 0) return 0;
        if (at <= keys[0].At) return keys[0].Value;
        for (var i = 1; i < keys.Length; i++)
            if (at < keys[i].At) return Between(i, at);
        return keys[^1].Value;
    }

    public Easing Easing => Evaluate;

    float Between(int next, float at)
    {
        var (from, to) = (keys[next - 1], keys[next]);
        var length = to.At - from.At;
        var share = (at - from.At) / length;
        var (square, cube) = (share * share, share * share * share);
        return from.Value * (2 * cube - 3 * square + 1) + Slope(next - 1) * length * (cube - 2 * square + share)
            + to.Value * (3 * square - 2 * cube) + Slope(next) * length * (cube - square);
    }

    // At its ends it goes on as it runs there, at a summit it is level.
    float Slope(int key)
    {
        if (key == 0) return Steepness(1);
        if (key == keys.Length - 1) return Steepness(key);
        var (before, after) = (Steepness(key), Steepness(key + 1));
        return before * after <= 0 ? 0 : 2 * before * after / (before + after);
    }

    float Steepness(int next) => (keys[next].Value - keys[next - 1].Value) / (keys[next].At - keys[next - 1].At);
}
