using System.Numerics;
using OrvEngine;

namespace OrvGame;

public abstract partial class Member
{
    const float FacingEnough = 0.99f, PushedBack = -0.8f;

    // Who fights stands firm, so that a crowd doesn't carry its enemy off the field.
    const float FirmStand = 20;

    // Whoever gets nowhere goes round those who are in the way.
    const float Memory = 0.04f, HardlyMoving = 0.3f, RoundAbout = 1.2f;

    const float HeroMass = 100, LeastMass = 0.01f;

    // For how many steps a push lasts: bosses and those who stand alone are harder to push about.
    const int BossPushSteps = 1, SinglePushSteps = 2, TroopPushSteps = 20;

    int mFrame, mFixedFrameForRigid;
    Vector3? mWalkedFrom;
    Vector3 mHeadway;
    float mMass;
    Vector3 mGoal;
    bool mMove, mRotate;

    /// <summary>Metres that it walks in a second.</summary>
    public float Pace => MoveSpeed * 0.5f;

    /// <summary>It wants to go somewhere, whether or not something holds it.</summary>
    public bool OnItsWay => mState switch
    {
        IWalk walk => walk.Walks,
        AttackState attack => attack.Run,
        _ => State == MemberStateType.Move,
    };

    // Where it wants to go is settled while all units think; all of them go when the last one has thought.
    void UpdateJob()
    {
        mRotate = searchedTarget is { IsDead: false };
        mGoal = mRotate ? searchedTarget!.Position : Vector3.Zero;
        if (State == MemberStateType.Skill) mRotate &= AbilityManager.IsCanRotateWhenCasting();
        if (mState is IWalk walk) (mGoal, mRotate) = (walk.Goal, true);
        mMove = OnItsWay && !DonotRunUpdate && !CannotChangePosition;
        mRotate &= !Wander;
        Body.Mass = mMove ? mMass : mMass * FirmStand;
    }

    /// <summary>Turns and walks towards its goal. Half of others' pushes joins the walk, unless from ahead.</summary>
    public void Walk(float seconds, float turnSpeed)
    {
        if (!mMove) mWalkedFrom = null;
        if (!mMove && !mRotate) return;
        var way = Direction(mGoal - Body.Position);
        if (mRotate && way != Vector3.Zero && Vector3.Dot(way, Body.Forward) < FacingEnough)
            Body.Rotation = Quaternion.Lerp(Body.Rotation, Rotations.Heading(way), MathF.Min(turnSpeed * seconds, 1));
        if (!mMove) return;
        way = GoRound(way, seconds);
        var pushed = Body.Velocity with { Y = 0 };
        var drift = Vector3.Dot(way, Direction(pushed)) > PushedBack ? pushed * 0.5f : Vector3.Zero;
        Body.Position += (drift + way * Pace) * seconds;
    }

    // Steps to and fro cancel out: what counts is how far it has come over the last half second.
    Vector3 GoRound(Vector3 way, float seconds)
    {
        var stride = Pace * seconds;
        if (mWalkedFrom is { } from) mHeadway += (Body.Position - from - mHeadway) * Memory;
        else mHeadway = way * stride;
        mWalkedFrom = Body.Position;
        return mHeadway.Length() > HardlyMoving * stride ? way
            : Vector3.Transform(way, Quaternion.CreateFromAxisAngle(Vector3.UnitY, Id % 2 == 0 ? RoundAbout : -RoundAbout));
    }

    static Vector3 Direction(Vector3 way) => (way with { Y = 0 }).Unit();

    void InitBody()
    {
        Body.Radius = Table.Radius;
        mMass = SoldierType is SoldierType.Hero or SoldierType.Boss ? HeroMass : MathF.Max(Table.Mass, LeastMass);
        mFixedFrameForRigid =
            SoldierType == SoldierType.Boss ? BossPushSteps : Troops == 1 ? SinglePushSteps : TroopPushSteps;
    }

    void ClearVelocity()
    {
        if (++mFrame < mFixedFrameForRigid) return;
        mFrame = 0;
        Body.Velocity = Vector3.Zero;
    }
}
