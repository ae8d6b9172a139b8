using System.Numerics;

namespace OrvEngine;

/// <summary>Keeps drawings and texts of the interface on a thing in the world, inside the picture that a camera gives.</summary>
/// <remarks>Its object lies directly below the one that shows the picture.</remarks>
public sealed class WorldPin : Component
{
    Camera? mCamera;
    Transform? mTarget;

    /// <summary>From the thing to the point that is marked, in the world.</summary>
    public Vector3 Offset { get; set; }

    public void Follow(Camera camera, Transform target)
    {
        (mCamera, mTarget) = (camera, target);
        OnLateUpdate();
    }

    protected internal override void OnLateUpdate()
    {
        if (mTarget is not { Object.Alive: true } || mCamera!.WorldToScreen(mTarget.Position + Offset) is not { } pixel) return;
        var picture = (RectTransform)Transform.Parent!;
        var share = pixel / (mCamera.Target?.Size ?? Screen.Size);
        Transform.LocalPosition = new(picture.Corner + share * picture.Size, 0);
    }
}
