using R3;

namespace OrvGame;

/// <summary>Brings the events of abilities back to the ability that they concern.</summary>
public sealed class AbilityEventManager : Singleton<AbilityEventManager>
{
    readonly Dictionary<int, AbilityImp> mAbilityImpIdDic = [];
    readonly List<IDisposable> disposables = [];

    AbilityEventManager() { }

    /// <summary>Forgets all abilities and listens from now on.</summary>
    public void Init()
    {
        Clear();
        On<GameEvents.BattleStart>(_ => ForAll(ability => ability.HandleBattleStart()));
        On<AbilityEvents.OnDoSomeOperate>(evt => CheckGetAbilityImp(evt.abilityImpId)?.HandleOperates(evt.operates, evt.param));
        On<AbilityEvents.OnCastlePointStart>(evt => HandleEvents(evt.abilityImpId, AbilityEventType.OnCastStart, null));
        On<AbilityEvents.OnSpellStart>(evt => HandleEvents(evt.abilityImpId, AbilityEventType.OnSpellStart, null));
        On<AbilityEvents.OnChannelFinished>(evt => CheckGetAbilityImp(evt.abilityImpId)?.OnChannelFinished());
        On<AbilityEvents.OnSpellFinish>(evt => HandleEvents(evt.abilityImpId, AbilityEventType.OnSpellFinish, null));
        On<AbilityEvents.OnProjectileHitUnit>(HandleProjectileHitUnit);
        On<AbilityEvents.OnBlinkFinished>(evt => HandleEvents(evt.abilityImpId, AbilityEventType.OnBlinkFinished, null));
        On<AbilityEvents.OnBulletReachTarget>(evt => HandleEvents(evt.abilityImpId, AbilityEventType.OnBulletReached, evt));
        On<GameEvents.BattleWin>(_ => ForAll(ability => ability.HandleEvents(AbilityEventType.OnBattleWin, null)));
        On<GameEvents.BattleOver>(_ => ForAll(ability => ability.HandleEvents(AbilityEventType.OnBattleOver, null)));
    }

    /// <summary>For a unit outside of a battle: if one is loaded behind its screen, that keeps its abilities.</summary>
    public void Listen()
    {
        if (disposables.Count == 0) Init();
    }

    /// <summary>Nothing reaches an ability any more until the next start.</summary>
    public void Clear()
    {
        mAbilityImpIdDic.Clear();
        foreach (var subscription in disposables) subscription.Dispose();
        disposables.Clear();
        AbilityDelayHandler.Clear();
    }

    public override void Dispose()
    {
        Clear();
        base.Dispose();
    }

    public void Register(AbilityImp imp) => mAbilityImpIdDic[imp.Id] = imp;

    /// <summary>Each battle numbers abilities anew, so the id of one from before may be another's by now.</summary>
    public void UnRegister(AbilityImp imp)
    {
        if (CheckGetAbilityImp(imp.Id) == imp) mAbilityImpIdDic.Remove(imp.Id);
    }

    public AbilityImp? CheckGetAbilityImp(int abilityId) => mAbilityImpIdDic.GetValueOrDefault(abilityId);

    /// <summary>Runs the steps of a moment of all abilities that a unit has.</summary>
    public void HandleEventsWithCasterId(int casterId, AbilityEventType eventType, object? param) => ForAll(ability =>
    {
        if (ability.Caster.Id == casterId) ability.HandleEvents(eventType, param);
    });

    void On<T>(Action<T> act) => disposables.Add(EventManager.GetEvent<T>().Subscribe(act));

    void HandleEvents(int abilityId, AbilityEventType eventType, object? param) =>
        CheckGetAbilityImp(abilityId)?.HandleEvents(eventType, param);

    void HandleProjectileHitUnit(AbilityEvents.OnProjectileHitUnit evt)
    {
        if (CheckGetAbilityImp(evt.abilityImpId) is not { } ability) return;
        ability.position = evt.position;
        ability.HandleEvents(AbilityEventType.OnProjectileHitUnit, evt);
        evt.caster.TellModifiers(ModifierEventType.OnOwnerProjectileHitUnit, evt);
    }

    // What they do may bring or end abilities.
    void ForAll(Action<AbilityImp> act)
    {
        foreach (var ability in mAbilityImpIdDic.Values.ToArray()) act(ability);
    }
}
