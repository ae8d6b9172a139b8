using System.Text.Json;
using System.Text.Json.Serialization;

namespace OrvGame;

[Flags]
public enum AbilityBehavior
{
    Behavior_Manual = 1,
    Behavior_NormalAttack = 2,
    Behavior_Aura = 4,
    Behavior_WaitEventsForFinished = 8,
    Behavior_Toggled = 16,
    Behavior_SealedInPvp = 32,
    Behavior_Passive_Act = 64,

    NormalAttack = Behavior_Manual | Behavior_NormalAttack,
    HeroSkill = Behavior_Manual | Behavior_Toggled,
    ChannelledSkill = HeroSkill | Behavior_WaitEventsForFinished,
}

/// <summary>The states of a unit that break off an ability.</summary>
[Flags]
public enum AbilityInterruptAndImmunity
{
    None = 1, Stunned = 2, Frozen = 4, Silented = 8, SilentNormalAttack = 16, Positioned = 32, Suppress = 64, Frightened = 128,
    Wander = 256, Imprison = 512, All = 1022,
}

/// <summary>The moments at which an ability runs steps.</summary>
public enum AbilityEventType
{
    None, OnCastStart, OnSpellStart, OnSpellFinish, OnProjectileHitUnit = 5, OnBulletReached = 8, OnBattleWin = 11, OnBattleOver,
}

/// <summary>The kinds of steps; each has a handler in <see cref="AbilityEventHandlerFactory"/>.</summary>
public enum AbilityDo { NormalAttack = 0, Damage = 7, ActAtFrameAction = 9, Heal = 12, OrbitProjectile = 17, Bullet = 20 }

public enum AnimationSpecies { Idle, Run, Attack, Skill_1, Skill_2, UI_Show, Skill_3, UI_Idle }

public enum MemberAttribute { None, Hp, Atk, Def }

public enum OrbitType { LinearLine, Parabolaline }

public enum BlinkFlyPath { Linear, Bezier }

/// <summary>An ability as its file describes it; read once and shared by all who have it.</summary>
public class AbilityConfig
{
    static readonly JsonSerializerOptions Format = new()
    {
        IncludeFields = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        Converters = { new JsonStringEnumConverter() },
    };

    public int id;
    public AbilityBehavior abilityBehavior;
    public AbilityInterruptAndImmunity interruptBy = AbilityInterruptAndImmunity.None;

    /// <summary>It never starts until something opens it.</summary>
    public bool bSealed;

    /// <summary>Seconds before the spell itself.</summary>
    public float castPoint;

    /// <summary>Seconds of the spell; 0: as long as the caster's clip.</summary>
    public float backSwing;

    public bool researchTargetWhenTargetDie;
    public bool rotateWhenCasting = true;
    public SearchStrategy strategy;
    public List<AbilityEventDo> eventOperateList = [];

    public static AbilityConfig Parse(string json) =>
        JsonSerializer.Deserialize<AbilityConfig>(json, Format) ?? throw new JsonException("An ability file is empty.");

    public bool IsBehavior(AbilityBehavior behavior) => (abilityBehavior & behavior) == behavior;

    public bool IsInterruptBy(AbilityInterruptAndImmunity state) => (interruptBy & state) == state;
}

/// <summary>The steps of one moment.</summary>
public class AbilityEventDo
{
    public AbilityEventType eventType;
    public List<AbilityOperate> operates = [];
}

/// <summary>One step: what is done, on whom, and the parameters of its kind.</summary>
public class AbilityOperate
{
    public AbilityDo abilityDo;

    /// <summary>Whom it acts on; <see cref="targetDefine"/> instead, where the flag says so.</summary>
    public AbilityTarget? target;
    public bool useNewTarget;
    public AbilityTargetDefine? targetDefine;

    public AbilityDo_DamageParam? damageParam;
    public AbilityDo_ActAtTargetFrame? actAtFrameParam;
    public AbilityDO_OrbitProjectileParam? orbitProjectileParam;
    public AbilityDo_CreateBulletParam? bulletParam;
    public AbilityDo_HealParam? healParam;
}

public class MVector3
{
    public float x, y, z;

    public System.Numerics.Vector3 ToVector3() => new(x, y, z);
}

public class AbilityDo_DamageParam
{
    /// <summary>The targets share one amount.</summary>
    public bool totalDamage;
    public IntParam? damage;
    public FloatParam? damageBaseCurrentHpPercent;
    public FloatParam? damageBaseMaxHpPercent;
    public MemberAttribute casterAttribute;
    public FloatParam? casterAttributePercent;
}

public class AbilityDo_HealParam
{
    public IntParam? hpValue;
    public FloatParam? hpBaseCurrentHpPercent;
    public FloatParam? hpBaseMaxHpPercent;
    public MemberAttribute casterAttribute;
    public FloatParam? casterAttributePercent;
}

/// <summary>A clip, and steps at frames of it and at its end.</summary>
public class AbilityDo_ActAtTargetFrame
{
    public AnimationSpecies animationSpe;
    public List<AbilityAnimationEvent> animationEvents = [];
    public List<AbilityOperate> animationFinishOperates = [];
}

public class AbilityAnimationEvent
{
    public int frame;

    /// <summary>It counts as one of the caster's attacks.</summary>
    public bool addNormalTimes;
    public List<AbilityOperate> operates = [];
}

/// <summary>Something thrown at a place, in a line or an arc.</summary>
public class AbilityDO_OrbitProjectileParam
{
    public OrbitType orbitType;
    public string? vfxSuffix;
    public VFXAttachPoint startPoint;
    public MVector3 offset = new();
    public FloatParam? speed;
    public FloatParam? gravity;
    public bool useFixedHeight;
    public FloatParam? fixedHeight;
    public string? tag;
}

/// <summary>Something that flies to a unit and acts on whom it passes.</summary>
public class AbilityDo_CreateBulletParam
{
    public string? prefabName;
    public VFXAttachPoint point;
    public MVector3 offset = new();

    /// <summary>It follows its target.</summary>
    public bool tracking;
    public BlinkFlyPath trackingPath;
    public FloatParam? speed;
    public List<AbilityOperate> operates = [];
}
