/*
 * Bounds what is seen or touched of the interface; edges count as inside, and Z is ignored.
 */
using System.Numerics;

namespace OrvEngine;

/// <summary>An upright rectangle of interface space, from lower left to upper right.</summary>
public readonly record struct ClipRect(Vector2 Min, Vector2 Max)
{
    public static readonly ClipRect None = new(new(float.NegativeInfinity), new(float.PositiveInfinity));

    public bool Contains(Vector3 point) => point.X >= Min.X && point.Y >= Min.Y && point.X <= Max.X && point.Y <= Max.Y;

    /// <summary>
    /// Rectangles that do not meet give a Min beyond Max, which contains no point.
    /// </summary>
    public ClipRect Cut(ClipRect other) => new(Vector2.Max(Min, other.Min), Vector2.Min(Max, other.Max));

    public static ClipRect Of(RectTransform rect)
    {
        // Either corner may come out lower after the transformation, hence the sorting.
        var a = rect.ToWorld(new(rect.Corner, 0));
        var b = rect.ToWorld(new(rect.Corner + rect.Size, 0));
        return new(new(MathF.Min(a.X, b.X), MathF.Min(a.Y, b.Y)), new(MathF.Max(a.X, b.X), MathF.Max(a.Y, b.Y)));
    }
}
