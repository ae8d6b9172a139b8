using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>Makes its object as large as it is together with all that lies below it, once.</summary>
public sealed class SetRecttransformBounds : Component
{
    protected override void OnStart()
    {
        var own = Object.Rect;
        var corners = Below(own).OfType<RectTransform>()
            .SelectMany(rect => new[] { Vector2.Zero, Vector2.UnitX, Vector2.UnitY, Vector2.One }
                .Select(corner => own.ToLocal(rect.ToWorld(new(rect.Corner + corner * rect.Size, 0))).AsVector2()))
            .ToList();
        own.Size = corners.Aggregate(Vector2.Max) - corners.Aggregate(Vector2.Min);
    }

    static IEnumerable<Transform> Below(Transform node) =>
        node.Children.Where(child => child.Object.Active).SelectMany(Below).Prepend(node);
}
