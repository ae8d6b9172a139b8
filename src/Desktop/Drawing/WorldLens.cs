using System.Numerics;
using OrvEngine;

namespace OrvDesktop;

/// <summary>Decides what a camera shows: its own world and what belongs to none, or one object alone.</summary>
sealed class WorldLens
{
    // In metres: from here on soldiers have faces.
    const float Near = 22;

    Transform? mSubject;
    Air? mAir;
    Matrix4x4 mView;

    public void Look(Camera camera, Matrix4x4 view) =>
        (mSubject, mAir, mView) = (camera.Subject?.Transform, Air.Around(camera), view);

    public bool IsInWorld(Component thing)
    {
        if (mSubject == null) return Air.Around(thing) is not { } air || air == mAir;
        for (var at = thing.Transform; at != null; at = at.Parent)
            if (at == mSubject) return true;
        return false;
    }

    public bool Sees(Figure figure)
    {
        if (!IsInWorld(figure)) return false;
        // In a close-up the feet of a tall figure lie far outside the picture.
        if (mSubject != null) return true;
        var reach = 10 * figure.Model!.Scale * figure.Transform.WorldScale.Y; // as far as a shadow falls, and more
        var at = Vector4.Transform(new Vector4(figure.Transform.Position, 1), mView);
        return at.W > -reach && MathF.Abs(at.X) < at.W + reach && MathF.Abs(at.Y) < at.W + reach;
    }

    public bool IsNear(Figure figure) => Vector4.Transform(new Vector4(figure.Transform.Position, 1), mView).W < Near;
}
