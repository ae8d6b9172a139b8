using OrvEngine;

namespace OrvGame;

/// <summary>Moves the units of a battle: each goes where it wants to, as far as the others let it.</summary>
public sealed class MemberPosRotateJob
{
    const float UsualTurnSpeed = 6;

    readonly Bodies mBodies = new();
    float mTurnSpeed = UsualTurnSpeed;

    public void AddOneMember(Member member) => mBodies.Add(member.Body);

    /// <summary>It is in nobody's way any more.</summary>
    public void UpdateJobStateDead(Member member) => mBodies.Remove(member.Body);

    public void SpeedUpTurnSpeed(float speed) => mTurnSpeed += speed;

    public void ResetTurnSpeed() => mTurnSpeed = UsualTurnSpeed;

    public void Update(World world, float elapsed)
    {
        foreach (var member in world.BlueSides) member.Walk(elapsed, mTurnSpeed);
        foreach (var member in world.RedSides) member.Walk(elapsed, mTurnSpeed);
        mBodies.Step(elapsed);
        BattleHelper.Instance.Changed();
    }

    public void Clear()
    {
        mBodies.Clear();
        ResetTurnSpeed();
    }
}
