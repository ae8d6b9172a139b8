using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>The boat beside a transfer square. It crosses its pond while the piece is carried, and then drifts back.</summary>
public sealed class Ferry : Component
{
    const float ReturnSeconds = 2.5f;

    public Transform boat;

    public int placeId { get; set; }
    public float way { get; set; }

    public void Cross(float seconds)
    {
        Tweens.Kill(this);
        Tweens.Sequence(this)
            .Append(boat.TweenLocalMove(Vector3.UnitZ * way, seconds, Ease.InOutSine))
            .Append(boat.TweenLocalMove(Vector3.Zero, ReturnSeconds, Ease.InOutSine));
    }
}
