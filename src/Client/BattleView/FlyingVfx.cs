using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>What is seen of something in flight. It goes back to its pool when the flight is over.</summary>
public sealed class FlyingVfx : Component
{
    Mover? mMover;
    string mPath = "";

    public void Follow(Mover mover, string path)
    {
        (mMover, mPath) = (mover, path);
        Place();
    }

    protected override void OnLateUpdate()
    {
        Place();
        if (mMover is not { Finished: true }) return;
        mMover = null;
        PoolSystem.Instance.Recycle(mPath, Object);
    }

    void Place()
    {
        if (mMover == null) return;
        var way = mMover.Direction;
        Transform.LocalPosition = mMover.Position;
        Transform.LocalRotation = Quaternion.CreateFromYawPitchRoll(
            MathF.Atan2(way.X, way.Z), -MathF.Asin(Math.Clamp(way.Y, -1, 1)), 0);
    }
}
