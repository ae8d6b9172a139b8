using System.Numerics;

namespace OrvGame;

/// <summary>Where a bullet is and how it came there, for the steps that it runs.</summary>
public sealed class BulletFireParam
{
    public Vector3 position, direction;
}

/// <summary>Something on its way that acts on whom it passes: on each of them once with each kind of step.</summary>
public abstract class AbilityBaseBullet(AbilityImp ability, Member caster, List<AbilityOperate> operates)
{
    readonly Dictionary<AbilityDo, HashSet<Entity>> mRecordList = [];
    readonly List<Entity> mFound = [];
    readonly BulletFireParam fireParam = new();
    int mFrame;

    public bool Finished { get; protected set; }

    protected AbilityImp mAbilityImp => ability;

    protected Member mCaster => caster;

    /// <summary>What flies. There is one from the first step on.</summary>
    protected Mover mMover { get; private set; } = null!;

    /// <summary>It looks around it every so many steps.</summary>
    protected virtual int FrameInterval => 5;

    /// <summary>Rectangles and sectors lie before it; else before whom they are centred on.</summary>
    protected virtual Matrix4x4? Frame => null;

    /// <summary>What its steps are told.</summary>
    protected virtual object? Param => fireParam;

    protected abstract Mover OnBegin();

    protected virtual Vector3 CheckPos() => mMover.Position with { Y = 0 };

    protected virtual void UpdateBullet() { }

    public void Update()
    {
        if (mFrame == 0) mMover = OnBegin();
        if (Finished) return;
        if (mFrame++ % FrameInterval == 0) Check();
        if (!Finished) UpdateBullet();
    }

    public void ForceEnd()
    {
        Finished = true;
        mMover?.ForceEnd();
    }

    /// <summary>It has arrived; its ability goes on from there.</summary>
    protected virtual void OnEnd()
    {
        if (Finished) return;
        Finished = true;
        var position = CheckPos();
        ability.position = position;
        var direction = fireParam.direction.Unit();
        EventManager.Publish(new AbilityEvents.OnBulletReachTarget(ability.Id, direction, position));
    }

    /// <summary>An effect that the caster's kind or its side may have in a form of its own.</summary>
    protected string PathOf(string? name, bool useStuffix, bool useCamp) =>
        FunctionHelper.GetVfxPath(name ?? "", useStuffix ? caster : null, useCamp ? caster : null);

    void Check()
    {
        if (operates.Count == 0) return;
        var position = CheckPos();
        fireParam.direction = mFrame == 1 ? Vector3.Zero : position - fireParam.position;
        fireParam.position = position;
        foreach (var operate in operates)
        {
            AbilityTargetHelper.Find(ability, caster, operate, position, Frame, mFound);
            if (!mRecordList.TryGetValue(operate.abilityDo, out var met)) mRecordList[operate.abilityDo] = met = [];
            for (var i = 0; i < mFound.Count;)
                if (met.Add(mFound[i])) i++;
                else mFound.RemoveAt(i);
            AbilityEventHandlerFactory.Of(operate.abilityDo).Handle(ability, caster, mFound, operate, Param);
        }
    }
}
