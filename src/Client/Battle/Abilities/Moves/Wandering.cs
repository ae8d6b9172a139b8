/*
 * Walks a unit about at random around the place where Begin found it. Member.UpdateMotions calls
 * Step, which moves and turns the unit along the way that Steer last chose; Steer is asked anew on
 * every 20th call. Begin has to come first, as Step does nothing until then.
 */
using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>Lets a unit stray about the place where it lost its mind.</summary>
public sealed class Wandering(Member member)
{
    const int StepsToThink = 20;
    const float Smooth = 0.025f, TurnSpeed = 5;

    bool mEnable, mRunning;
    int mSteps;
    float mRadius, mSpeed, mSide;
    Vector3 mOrigin, mWay;
    Quaternion mFacing = member.Body.Rotation;

    /// <summary>
    /// The full step count makes the first Step steer at once. The radius must not be negative, or
    /// Math.Clamp in Steer throws.
    /// </summary>
    public void Begin(float radius)
    {
        (mEnable, mRunning, mSteps) = (true, false, StepsToThink);
        (mRadius, mSpeed, mOrigin) = (radius, radius * 2, member.Position);
    }

    public void Stop() => mEnable = false;

    public void Step(float dt)
    {
        if (!mEnable || member.IsDead || ++mSteps >= StepsToThink && !Steer()) return;
        member.Body.Rotation = Quaternion.Slerp(member.Body.Rotation, mFacing, MathF.Min(dt * TurnSpeed, 1));
        member.SetPosition(member.Position + mWay * dt * mSpeed, PositionType.Autonomous);
    }

    // A little more to one side each time, and back when it has gone too far.
    bool Steer()
    {
        mSteps = 0;
        if (member.CannotChangePosition) return false;
        if (!mRunning) member.AddAction(new PlayAnimationAction(member, "run"));
        mRunning = true;
        var side = Math.Clamp(mSide + mSpeed * (2 * GameHost.Current.Random.NextSingle() - 1), -mSpeed, mSpeed);
        // Radius 5 gives speed 10; from 0, a random 0.75 makes side 5 and mSide 0.125, so the path
        // bends slowly.
        mSide += Smooth * (side - mSide);
        var back = (mOrigin - member.Position) with { Y = 0 };
        var right = Vector3.Transform(Vector3.UnitX, member.Body.Rotation);
        var way = back.Length() < mRadius ? right * mSide + member.Body.Forward : back;
        mWay = way.Unit();
        if (mWay != Vector3.Zero) mFacing = Rotations.Heading(mWay);
        return true;
    }
}
