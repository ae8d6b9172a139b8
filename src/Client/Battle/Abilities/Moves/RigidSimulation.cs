using System.Numerics;

namespace OrvGame;

/// <summary>Pushes or pulls a unit over the ground.</summary>
public sealed class RigidSimulation(Member member)
{
    Vector3 mSpeed;
    float mDuration;

    /// <summary>A new push takes the place of an old one.</summary>
    public void SetParam(Vector3 speed, float distance)
    {
        mSpeed = speed;
        mDuration = speed == Vector3.Zero ? 0 : distance / speed.Length();
    }

    public void Step(float dt)
    {
        if (mDuration <= 0) return;
        mDuration -= dt;
        member.SetPosition(member.Position + mSpeed * dt, PositionType.Passive);
    }
}
