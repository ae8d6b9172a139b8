using System.Numerics;

namespace OrvGame;

// Ways that a unit has between two waves.
public abstract partial class Member
{
    /// <summary>Walks to a place, which is its own from now on.</summary>
    public void SetWalkToPosition(Vector3 position)
    {
        OriginPos = position;
        ChangeState(MemberStateType.WalkToPos);
    }

    // Squared, and over the ground: it may be in the air just now.
    float WayToOrigin => ((OriginPos - Position) with { Y = 0 }).LengthSquared();

    /// <summary>A state in which the unit goes somewhere of its own.</summary>
    interface IWalk
    {
        Vector3 Goal { get; }

        /// <summary>Otherwise it only turns there.</summary>
        bool Walks { get; }
    }

    /// <summary>A wave is over: it goes back to its place and turns to the front.</summary>
    sealed class GoBackState(Member owner) : MemberState(owner, MemberStateType.GoBack), IWalk
    {
        const float NearEnough = 0.1f, SecondsToTurn = 0.8f, Ahead = 10;

        float mTurned;

        public bool Walks { get; private set; } = true;

        public Vector3 Goal => Walks ? mOwner.OriginPos : mOwner.Position + new Vector3(0, 0, Ahead);

        public override void OnEnter()
        {
            mOwner.AbilityManager.Stop();
            mOwner.Animation.Resume();
            mOwner.ClearActionManager();
            mOwner.RemoveAllModifier(excludeStandby: true, silently: false);
            mOwner.AbilityManager.ResetTrigger();
            var mayRise = mOwner.SecondLife; // by a modifier that stays
            mOwner.ResetAttributeValue();
            mOwner.SecondLife = mayRise;
            mOwner.Body.Velocity = Vector3.Zero;
            mOwner.CloseRigid();
            mOwner.searchedTarget = null;
            Play(mOwner.AnimationRun);
        }

        public override void Update(float dt)
        {
            if (Walks)
            {
                // A long step may lead past the place, and back again.
                var reached = MathF.Max(NearEnough, Square(mOwner.MoveSpeed * dt));
                if (mOwner.WayToOrigin >= reached) return;
                Walks = false;
                mOwner.SetPosition(mOwner.OriginPos, PositionType.Autonomous);
                Play(AnimationIdle);
            }
            else if ((mTurned += dt) >= SecondsToTurn) mOwner.ChangeState(MemberStateType.Idle);
        }
    }

    /// <summary>The next wave comes in: it walks to its place.</summary>
    sealed class WalkToPositionState(Member owner) : MemberState(owner, MemberStateType.WalkToPos), IWalk
    {
        const float NearEnough = 0.1f;

        readonly float mDistance = owner.WayToOrigin;
        BaseAction? mAction;

        public float Percent { get; private set; }

        public Vector3 Goal => mOwner.OriginPos;

        public bool Walks => true;

        public override void OnEnter() => mAction = Play(mOwner.AnimationRun);

        public override void Update(float dt)
        {
            var left = mOwner.WayToOrigin;
            Percent = mDistance > 0 ? 1 - left / mDistance : 1;
            if (left >= NearEnough) return;
            mOwner.SetPosition(Goal, PositionType.Autonomous);
            Play(AnimationIdle);
            mOwner.ChangeState(MemberStateType.Idle);
        }

        public override void OnExit() => mOwner.RemoveAction(mAction!);
    }
}
