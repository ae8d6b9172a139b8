/*
 * Decides what a unit does at each moment by keeping one state object in mState and swapping it in
 * ChangeState. Member.Update runs the current state's Update, and most changes come from there:
 * Search picks searchedTarget, Move walks until it is in range, Attack strikes until the target is
 * lost or too far off, and Skill breaks in and then goes back by way of PreviousState. States
 * don't move the body themselves; UpdateJob reads State, Run and IWalk afterwards, and Walk does
 * the moving. Code that follows a ChangeState call runs in a state already left, hence the early
 * returns.
 */
using System.Numerics;
using OrvEngine;

namespace OrvGame;

public abstract partial class Member
{
    /// <summary>
    /// Initialize sets the first two, but preState stays null until the first ChangeState, so
    /// PreviousState can't be read before that.
    /// </summary>
    MemberState mIdleState = null!, mState = null!, preState = null!;
    /// <summary>
    /// These four are built once and kept, so their fields outlast a visit; AttackState relies on
    /// it to remember its last blow. The states built anew in ChangeState start with fresh fields.
    /// </summary>
    SearchState? mSearchState;
    WalkToTargetState? mWalkToTargetState;
    AttackState? mAttackState;
    SkillState? mSkillState;
    float mRestInterval;

    public MemberStateType State => mState.stateType;

    public MemberStateType PreviousState => preState.stateType;

    /// <summary>It stands in its place again, or has nothing to do there.</summary>
    public bool Settled => IsDead || IsSummoned || State == MemberStateType.Idle
        || mState is GoBackState { Walks: false };

    /// <summary>How much of its way to a place it has gone.</summary>
    public float GetWalkToPercent => mState is WalkToPositionState walk ? walk.Percent : 1;

    /// <summary>As a winner it shows off anew every so many seconds, instead of cheering on.</summary>
    public void SetReset(bool needReset, float interval) => mRestInterval = needReset ? interval : 0;

    /// <summary>The only way into another state. The dead stay dead; after the battle losers may die, and no more.</summary>
    public void ChangeState(MemberStateType type)
    {
        // Asking for the present state does nothing, so OnEnter isn't repeated. Member.Update asks
        // for Dead at every step of a dead unit, and only the first request counts.
        if (State == type || State is MemberStateType.Win or MemberStateType.Dead) return;
        if (State == MemberStateType.Lose && type != MemberStateType.Dead) return;
        mState.OnExit();
        preState = mState;
        // A type without a line of its own ends in WinState, which can't be left again.
        mState = type switch
        {
            MemberStateType.Idle => mIdleState,
            MemberStateType.Search => mSearchState ??= new(this),
            MemberStateType.Move => mWalkToTargetState ??= new(this),
            MemberStateType.Attack => mAttackState ??= new(this),
            MemberStateType.Skill => mSkillState ??= new(this),
            MemberStateType.Dead => new DieState(this),
            MemberStateType.GoBack => new GoBackState(this),
            MemberStateType.WalkToPos => new WalkToPositionState(this),
            MemberStateType.Lose => new LoseState(this),
            _ => new WinState(this),
        };
        // State already gives the new type here, so a ChangeState made inside OnEnter leaves the
        // new state, not the old one.
        mState.OnEnter();
    }

    /// <summary>It has fallen, or the fight is decided: writes down how long it has fought.</summary>
    public void LogLife()
    {
        // A unit that never began has no start and is not recorded. Begun at 30 and fallen at 42,
        // it has fought 12 seconds.
        if (StartFightingTimestamp is { } start)
            BattleLogSystem.Instance.RecordLiveDuration(this, Battle.Instance.Timer - start);
    }

    /// <summary>What a unit does at the moment.</summary>
    abstract class MemberState(Member owner, MemberStateType type)
    {
        public MemberStateType stateType { get; } = type;

        protected Member mOwner { get; } = owner;

        /// <summary>
        /// May be null in spite of its type: check NeedResearchTarget, which is also true for null,
        /// before using this or DistanceSquared.
        /// </summary>
        protected Member Target => mOwner.searchedTarget!;

        public virtual void OnEnter() { }

        public virtual void Update(float dt) { }

        public virtual void OnExit() { }

        protected float DistanceSquared => Vector3.DistanceSquared(mOwner.Position, Target.Position);

        protected static float Square(float range) => range * range;

        /// <summary>
        /// The clip doesn't start here but when the action manager next steps, which Member.Update
        /// does after the state's own Update.
        /// </summary>
        protected BaseAction Play(string clip)
        {
            var action = new PlayAnimationAction(mOwner, clip);
            mOwner.AddAction(action);
            return action;
        }
    }

    /// <summary>Stands and fidgets now and then.</summary>
    sealed class IdleState(Member owner) : MemberState(owner, MemberStateType.Idle)
    {
        float mDeltaTime;

        /// <summary>
        /// Initialize calls this itself, because the first state isn't reached through ChangeState.
        /// </summary>
        public override void OnEnter() => mDeltaTime = GameHost.Current.Random.Next(4, 7);

        public override void Update(float dt)
        {
            mDeltaTime -= dt;
            if (mDeltaTime > 0) return;
            mDeltaTime = GameHost.Current.Random.Next(5, 9);
            mOwner.Animation.Play("idle_1");
        }
    }

    /// <summary>Chooses an enemy. When all of them hide, one is found all the same.</summary>
    sealed class SearchState(Member owner) : MemberState(owner, MemberStateType.Search)
    {
        readonly SearchStrategy mSearchStrategy = (SearchStrategy)owner.Table.SearchType;

        public override void Update(float dt)
        {
            var found = SearchTargetStrategy.SearchTarget(mOwner, mSearchStrategy, excludeCannotSearched: true);
            if (found == null)
            {
                found = SearchTargetStrategy.SearchTarget(mOwner, mSearchStrategy, excludeCannotSearched: false);
                if (found == null) return;
                // Were it still hidden, NeedResearchTarget would stay true and the unit would
                // swing between Search and Move without end.
                found.CannotSearched = false;
                BattleHelper.Instance.Changed();
            }
            mOwner.searchedTarget = found as Member;
            mOwner.ChangeState(MemberStateType.Move);
        }
    }

    /// <summary>Walks to its enemy; after a while it looks whether another one is nearer.</summary>
    sealed class WalkToTargetState(Member owner) : MemberState(owner, MemberStateType.Move)
    {
        readonly float mLockTime = TableManager.GetConfig().LockTime;
        /// <summary>
        /// Seconds since this state was entered, not metres.
        /// </summary>
        float mWalked;
        BaseAction? mAction;

        public override void OnEnter()
        {
            mWalked = 0;
            // Within range the next Update goes over to Attack, so no run clip is started. The
            // target is checked first because the distance needs one.
            if (!mOwner.NeedResearchTarget && DistanceSquared >= Square(mOwner.AtkRangeFixed))
                mAction = Play(mOwner.AnimationRun);
        }

        public override void Update(float dt)
        {
            if (mOwner.NeedResearchTarget) mOwner.ChangeState(MemberStateType.Search);
            else if (DistanceSquared < Square(mOwner.AtkRangeFixed)) mOwner.ChangeState(MemberStateType.Attack);
            else if ((mWalked += dt) >= mLockTime) mOwner.ChangeState(MemberStateType.Search);
        }

        public override void OnExit()
        {
            // A run clip that still waits to start would otherwise begin in the next state. One
            // that is playing goes on until another clip is asked for.
            if (mAction != null) mOwner.RemoveAction(mAction);
            mAction = null;
        }
    }

    /// <summary>Strikes whenever its interval has passed, wherever it was meanwhile.</summary>
    sealed class AttackState(Member owner) : MemberState(owner, MemberStateType.Attack)
    {
        float mTotalTime;
        /// <summary>
        /// Minus infinity makes the very first entry strike at once.
        /// </summary>
        float mLastAttack = float.NegativeInfinity;

        /// <summary>It attacks from afar and still comes nearer.</summary>
        public bool Run { get; private set; }

        // The fight's own clock, so that the speed of the game doesn't change who wins.
        static float Now => Battle.Instance.Timer;

        public override void OnEnter()
        {
            // With AtkSpeed 1.5 and the last blow at 10, coming back at 12 strikes at once; coming
            // back at 11 sets mTotalTime to 1, leaving half a second to wait.
            if (mOwner.AtkSpeed < Now - mLastAttack) Attack();
            else mTotalTime = Now - mLastAttack;
            // With a RunRange of 4 and an attack range of 8, a target 6 away is struck while the
            // unit walks on, until it is 4 away or the next blow falls.
            if (mOwner.searchedTarget == null || DistanceSquared <= Square(mOwner.RunRange)) return;
            Play(mOwner.AnimationRun);
            Run = true;
        }

        public override void Update(float dt)
        {
            if (mOwner.NeedResearchTarget)
            {
                mOwner.ChangeState(MemberStateType.Search);
                return;
            }
            if (DistanceSquared > Square(mOwner.AtkRangeFixed))
            {
                mOwner.ChangeState(MemberStateType.Move);
                return;
            }
            if (Run && DistanceSquared <= Square(mOwner.RunRange))
            {
                Run = false;
                Play(AnimationIdle);
            }
            mTotalTime += dt;
            // The surplus is dropped, not carried over: with AtkSpeed 1 and steps of 0.3, blows
            // fall every 1.2 seconds.
            if (mTotalTime <= mOwner.AtkSpeed) return;
            // From this blow on it stands still even outside RunRange; only entering the state
            // anew sets Run again.
            Run = false;
            Attack();
        }

        void Attack()
        {
            mTotalTime = 0;
            mLastAttack = Now;
            mOwner.NormalAttack();
        }
    }

    /// <summary>Waits while its abilities are being cast, then goes on with what it did before.</summary>
    sealed class SkillState(Member owner) : MemberState(owner, MemberStateType.Skill)
    {
        public override void Update(float dt)
        {
            if (mOwner.AbilityManager.CheckDone()) mOwner.ChangeState(Next());
            else if (mOwner.unitType == MemberUnitType.Hero && mOwner.NeedResearchTarget)
                mOwner.TellModifiers(ModifierEventType.OnTargetDieWhenSkilling);
        }

        /// <summary>
        /// The order matters: a lost target is ruled out before the distance is measured. Move
        /// needs no such check, as it turns to Search by itself.
        /// </summary>
        MemberStateType Next() => mOwner.PreviousState switch
        {
            MemberStateType.Attack when mOwner.NeedResearchTarget => MemberStateType.Search,
            MemberStateType.Attack when DistanceSquared > Square(mOwner.AtkRangeFixed) => MemberStateType.Move,
            MemberStateType.Attack or MemberStateType.Move or MemberStateType.Idle => mOwner.PreviousState,
            _ => MemberStateType.Search,
        };
    }

    /// <summary>Leaves its side at once; a hero still falls before everybody's eyes.</summary>
    sealed class DieState(Member owner) : MemberState(owner, MemberStateType.Dead)
    {
        public override void OnEnter()
        {
            var battle = Battle.Instance;
            if (mOwner.Type == EntityType.Red)
            {
                // Only the scaled part is cut to a whole number: 7.5 counts as 7 before the
                // additional coins are added.
                var coins = battle.Gold.additional + (int)(battle.Gold.scale * GameConstant.ENEMY_DIE_COIN);
                EventManager.Publish(new GameEvents.KillOneEnemy(mOwner.TemplateId, coins));
                if (battle.Kind.CountsCoins)
                {
                    mOwner.View?.ShowCoins(coins);
                    Notify(Commands.UPDATE_BATTLE_EARN_COIN_NUM);
                }
            }
            mOwner.LogLife();
            if (mOwner.Type == EntityType.Red) BattleLogSystem.Instance.BlueKill(mOwner);
            else BattleLogSystem.Instance.RedKill(mOwner);
            // Must come before the modifiers are removed, or none would be left to hear of the
            // death.
            mOwner.TellModifiers(ModifierEventType.OnDeath);
            mOwner.RemoveAllModifier(excludeStandby: false, silently: false);
            // Must come before LoseHero, or the death clip would be dropped and its callback would
            // never run.
            mOwner.ClearActionManager();
            if (mOwner.unitType == MemberUnitType.Hero) LoseHero(battle);
            else mOwner.NeedDestroyWhenDieAnimationPlayed = true;
            battle.World.RemoveMember(mOwner.Id, destroy: false);
        }

        void LoseHero(Battle battle)
        {
            mOwner.ShowHpAdjust(false);
            // Without a death clip the callback runs at once. If another clip were played
            // meanwhile, the action would end without it and the hero would never be marked for
            // destruction.
            mOwner.AddAction(new PlayAnimationAction(mOwner, ANIMATION_DIE)
            {
                mFinishedCallback = () => mOwner.NeedDestroyWhenDieAnimationPlayed = true,
            });
            battle.RedHeroes.Remove(mOwner);
            // Remove is true only for a hero of the blue side, so a fallen boss sends no such
            // notice.
            if (battle.BlueHeroes.Remove(mOwner)) Notify(Commands.BLUE_HERO_DIE, mOwner.Id);
        }
    }

    sealed class WinState(Member owner) : MemberState(owner, MemberStateType.Win)
    {
        float mLeft;

        public override void OnEnter()
        {
            mOwner.AbilityManager.StopFighting();
            Play("victory");
            mOwner.RemoveAllModifier(excludeStandby: true, silently: true);
            mLeft = mOwner.mRestInterval;
        }

        public override void Update(float dt)
        {
            // With no interval the victory clip is left alone; with 5, ui_idle is asked for about
            // every 5 seconds.
            if (mOwner.mRestInterval <= 0 || (mLeft -= dt) > 0) return;
            mLeft = mOwner.mRestInterval;
            mOwner.Animation.Play("ui_idle");
        }
    }

    /// <summary>Stands there while the others cheer.</summary>
    sealed class LoseState(Member owner) : MemberState(owner, MemberStateType.Lose)
    {
        /// <summary>
        /// There is no Update here: the unit stays like this unless its Hp runs out, since
        /// ChangeState still lets Dead through.
        /// </summary>
        public override void OnEnter()
        {
            mOwner.AbilityManager.StopFighting();
            mOwner.RemoveAllModifier(excludeStandby: true, silently: true);
            Play(AnimationIdle);
        }
    }
}
