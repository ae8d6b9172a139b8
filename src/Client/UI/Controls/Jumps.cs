using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>The small jump with which a counter or a prize says that something has arrived.</summary>
public static class Jumps
{
    const float Scale = 1.15f, UpSeconds = 0.1f, DownSeconds = 0.2f;

    public static void Jump(this Transform thing)
    {
        Tweens.Kill(thing);
        thing.TweenScale(Scale, UpSeconds).Completed = () => thing.TweenScale(Vector3.One, DownSeconds);
    }
}
