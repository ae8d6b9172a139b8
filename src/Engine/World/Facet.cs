using System.Numerics;

namespace OrvEngine;

/// <summary>One flat triangle of a figure or of the ground. Seen from outside its corners run clockwise.</summary>
public readonly record struct Facet(Vector3 A, Vector3 B, Vector3 C, Paint Paint, int Joint = 0)
{
    public Vector3 Normal => Vector3.Normalize(Vector3.Cross(B - A, C - A));

    public Vector3 Middle => (A + B + C) / 3;

    public float Area => Vector3.Cross(B - A, C - A).Length() / 2;

    /// <summary>Each facet is a little lighter or darker than its paint, by its place: that makes them live.</summary>
    public float Shade
    {
        get
        {
            var at = (A + B + C) * 3.1f;
            return .955f + .09f * Noise.At(at);
        }
    }

    public Facet Moved(in Matrix4x4 by) =>
        this with { A = Vector3.Transform(A, by), B = Vector3.Transform(B, by), C = Vector3.Transform(C, by) };
}
