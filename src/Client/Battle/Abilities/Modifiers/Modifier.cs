namespace OrvGame;

/// <summary>What happens when a unit already has a modifier of that name.</summary>
public enum ModifierExistType { NoMultiple, Multiple, Refresh, Overlay }

/// <summary>What a modifier changes of its unit; see <see cref="ModifierProperties"/>.</summary>
public enum ModifierProperty
{
    None, Modify_MoveSpeed, Modify_AttackSpeed, Modify_BaseAttackPower, No_Damage, NO_MeleeDamage, AddProtectedShieldHp,
    OverrideAnimation, StandBy, Modify_HpMaxValue, Modify_HpHealScale, Modify_Def, AddDamagedModifier, AddDamageModifier,
    HideBodyPart, SecondLife, OneHpNotDie, Modify_HpHealScaled,
}

/// <summary>States that hold a unit, or protect it; see <see cref="ModifierStateMediator"/>.</summary>
public enum ModifierState
{
    Stunned, Frozen, CannotSearched, Frightened, Silented, Invulneralble, Tyrants, Suppress, Wander, Imprison, ShieldPassivePos,
}

public enum ModifierStateValue { None, Enable, Disable }

/// <summary>What a modifier answers to.</summary>
public enum ModifierEventType
{
    None = 0, OnCreated = 1, OnDeath = 2, OnIntervalThink = 3, OnNormalAttackedTimes = 4, OnHpProtectedShieldInvalid = 6,
    BattleStart = 7, OnAttack = 8, OnDamaged = 9, KillOneEnemy = 10, OnFinished = 11, OnTargetDieWhenSkilling = 12,
    OnCasterAbilityFinished = 13, OnDamage = 14, OnReachLayers = 15, OnOwnerAbilityFinished = 16, OnOwnerProjectileHitUnit = 17,
    OnOwnerHpLessThan = 18,
}

public enum KillEnemyMeans { NormalAttack = 1 }

/// <summary>A blessing or a burden as an ability's file describes it.</summary>
public class Modifier
{
    public string name = "";
    public ModifierExistType attribute;
    public IntParam? maxLayers;

    /// <summary>Put on again, it doesn't last longer.</summary>
    public bool noNeedResetDuration;

    public ModifierProperty property;
    public FloatParam? addPercentage, addValue;

    /// <summary>Which damage <see cref="ModifierProperty.No_Damage"/> keeps away; all, when absent.</summary>
    public ModifierNoDamageSourceParam? damageSourceParam;
    public ModifierOverriteAnimationNameDoParam? overriteAnimationNameParam;
    public string? bodyPartName;

    /// <summary>The kinds of damage, dealt or taken, that a change of damage means.</summary>
    public DamageType damageType = DamageType.All, damagedType = DamageType.All;

    public AbilityInterruptAndImmunity immunity;

    /// <summary>A unit gets it once in its life.</summary>
    public bool checkOnlyOnce;

    /// <summary>Seconds; -1: for good.</summary>
    public FloatParam? duration;

    public VFXAttachPoint attachPoint;
    public bool effectNameUseStuffix;
    public string? effectName;
    public bool resetEffectScale;
    public MVector3 effectOriginScale = MVector3.One;

    public bool isBuff, isDeBuff;

    /// <summary>A burden that can be taken off.</summary>
    public bool isPurgable;

    /// <summary>Stays when all others are taken off between two fights.</summary>
    public bool isStandBy;

    public FloatParam? thinkInterval;
    public List<ModifierStateOperate> stateOperates = [];
    public List<ModifierEventDo> eventDo = [];

    public bool Immunity(AbilityInterruptAndImmunity value) => (immunity & value) == value;
}

public class ModifierStateOperate
{
    public ModifierState state;
    public ModifierStateValue operate;
    public FloatParam? fParam;
    public ModifierStateParam? param;
}

/// <summary>What is seen of a state.</summary>
public class ModifierStateParam
{
    public List<ModifierStateEffect> effects = [];
    public bool needTransparent;
    public float alphaValue;
}

public class ModifierStateEffect
{
    public VFXAttachPoint attachPoint;
    public bool effectNameUseSuffix;
    public string? effectName;
    public bool resetEffectScale;
    public MVector3 effectOriginScale = MVector3.One;
}

/// <summary>Steps that a modifier answers with. Each kind of event reads its own parameters.</summary>
public class ModifierEventDo
{
    public ModifierEventType eventType;
    public ModifierAttackedDoParam? attackedParam;
    public ModifierAttackDoParam? attackParam;
    public ModifierKillOneEnemy? killOneEnemyParam;
    public ModifierDoParam? damagedParam;
    public ModifierReachLayersDoParam? reachLayerParam;
    public ModifierOwnerAbilityBehaviourFinishDoParam? ownerAbilityFinishedParam;
    public ModiferProjectileHitUnitParam? projectileHitUnitParam;
    public ModifierOwnerHpLessThanParam? ownerHpLessThanParam;
    public List<AbilityOperate> operates = [];
}

/// <summary>Whether the event also counts, by how much and how far.</summary>
public class ModifierDoParam
{
    public bool count;
    public IntParam? addedCounter, maxCounter;
}

public class ModifierAttackedDoParam : ModifierDoParam
{
    public int times;
}

public class ModifierAttackDoParam : ModifierDoParam
{
    public int initTimes, times;
}

public class ModifierReachLayersDoParam : ModifierDoParam
{
    public IntParam? layers;
}

public class ModifierOwnerAbilityBehaviourFinishDoParam : ModifierDoParam
{
    public AbilityBehavior abilityBehavior;
}

public class ModifierKillOneEnemy : ModifierDoParam
{
    public KillEnemyMeans means;
}

public class ModiferProjectileHitUnitParam : ModifierDoParam
{
    public string? projectileTag;
}

public class ModifierOwnerHpLessThanParam : ModifierDoParam
{
    public FloatParam? hpLessThan;
}

public class ModifierOverriteAnimationNameDoParam : ModifierDoParam
{
    public List<OverrideAnimationParam> overrideAnimationList = [];
}

public class OverrideAnimationParam
{
    public AnimationSpecies sourceSp, targetSp;
}

/// <summary>Whose damage, and of which kind; all must fit.</summary>
public class ModifierNoDamageSourceParam
{
    public MemberAttackDistance attackType = MemberAttackDistance.All;
    public AbilityTargetUnitType targetUnitType = AbilityTargetUnitType.All;
    public MemberSpecies memberSpecies = MemberSpecies.All;
    public MemberProfession memberProfession = MemberProfession.All;
    public DamageType damageType = DamageType.All;
}
