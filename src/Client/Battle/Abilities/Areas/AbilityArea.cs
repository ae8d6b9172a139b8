using System.Numerics;

namespace OrvGame;

/// <summary>Something unseen that acts around a place of the field for a while; effects mark the place.</summary>
public abstract class AbilityArea(AbilityImp ability, Member caster)
{
    readonly List<VFXActionHelper> mVfxList = [];
    readonly List<Entity> mFound = [];
    bool mCreated;

    public bool Finished { get; private set; }

    protected AbilityImp mAbilityImp => ability;

    protected Member mCaster => caster;

    /// <summary>On the ground, also where whom it lies around is in the air.</summary>
    protected Vector3 mPosition
    {
        get;
        set => field = value with { Y = 0 };
    }

    /// <summary>Rectangles and sectors lie in it; without one, before whom they are centred on.</summary>
    protected Matrix4x4? mFrame { get; set; }

    /// <summary>Seconds that it has lasted.</summary>
    protected float mDt { get; private set; }

    public void Update(float dt)
    {
        if (Finished || !Follow()) return;
        if (!mCreated)
        {
            mCreated = true;
            OnCreate();
        }
        mDt += dt;
        Act(dt);
    }

    /// <summary>The field is being cleared.</summary>
    public abstract void ForceEnd();

    /// <summary>Goes where it belongs; false when it doesn't act now, or has ended.</summary>
    protected abstract bool Follow();

    protected abstract void OnCreate();

    protected abstract void Act(float dt);

    /// <summary>Each step finds its own units around the place.</summary>
    protected virtual void DoOperates(List<AbilityOperate> operates)
    {
        foreach (var operate in operates) DoOperate(operate);
    }

    protected void DoOperate(AbilityOperate operate)
    {
        AbilityTargetHelper.Find(ability, caster, operate, mPosition, mFrame, mFound);
        AbilityEventHandlerFactory.Of(operate.abilityDo).Handle(ability, caster, mFound, operate, null);
    }

    protected void End()
    {
        Finished = true;
        foreach (var effect in mVfxList) effect.Recycle();
        mVfxList.Clear();
    }

    /// <summary>False when there is no such effect.</summary>
    protected bool ShowEffect(string path)
    {
        if (UnitEffect.Show(path, mPosition, Quaternion.Identity, 1) is not { } effect) return false;
        mVfxList.Add(effect.SetLoop(true, VFXActionHelper.Endless));
        return true;
    }

    protected void MoveEffects()
    {
        foreach (var effect in mVfxList) effect.Transform.LocalPosition = mPosition;
    }
}
