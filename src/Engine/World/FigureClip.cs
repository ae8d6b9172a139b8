using System.Numerics;

namespace OrvEngine;

/// <summary>How a figure moves: turns of its joints over the clip's length, in degrees, and a shift of its body.</summary>
public sealed class FigureClip(string name, float length, bool loop, FigureClip.Key[]?[] tracks) : Clip(name, length, loop)
{
    /// <summary>The last track, after those of the joints.</summary>
    public const int Shift = Joints.Count;

    public const int Tracks = Joints.Count + 1;

    public readonly record struct Key(float At, Vector3 Value);

    /// <summary>The same motion under another name and length.</summary>
    public FigureClip As(string name, float length, bool loop) => new(name, length, loop, tracks);

    /// <summary>Adds this clip's turns at a moment, as far as it counts.</summary>
    public void AddTo(Span<Vector3> pose, float seconds, float weight)
    {
        var share = seconds / Length;
        share = Loop ? share - MathF.Floor(share) : Math.Clamp(share, 0, 1);
        for (var i = 0; i < tracks.Length; i++)
            if (tracks[i] is { } keys) pose[i] += At(keys, share) * weight;
    }

    static Vector3 At(Key[] keys, float share)
    {
        if (share <= keys[0].At) return keys[0].Value;
        for (var i = 1; i < keys.Length; i++)
        {
            if (share > keys[i].At) continue;
            var part = (share - keys[i - 1].At) / (keys[i].At - keys[i - 1].At);
            return Vector3.Lerp(keys[i - 1].Value, keys[i].Value, part * part * (3 - 2 * part));
        }
        return keys[^1].Value;
    }
}
