using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>Notes on an effect which arc it is meant to sweep. It moves nothing by itself.</summary>
public sealed class HalfCircle : Component
{
    public float angle { get; private set; }

    public float leftAngle { get; private set; }

    public float speed { get; set; }

    public Vector3 up { get; private set; }

    public Vector3 foward { get; private set; }

    public void Rotate(float angle, Vector3 up, Vector3 foward, float leftAngle) =>
        (this.angle, this.up, this.foward, this.leftAngle) = (angle, up, foward, leftAngle);
}
