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

    /// <summary>Until it is over, its unit strikes no plain blow, which would take the place of its clip.</summary>
    ChannelledSkill = HeroSkill | Behavior_WaitEventsForFinished,
}

/// <summary>The states of a unit that break off an ability, or that a modifier keeps away.</summary>
[Flags]
public enum AbilityInterruptAndImmunity
{
    None = 1, Stunned = 2, Frozen = 4, Silented = 8, SilentNormalAttack = 16, Positioned = 32, Suppress = 64, Frightened = 128,
    Wander = 256, Imprison = 512, All = 1022,
}

/// <summary>What makes an ability start by itself; see <see cref="AbilityTriggerFactory"/>.</summary>
public enum AbilityTriggerType
{
    BattleStart = 1, NormalAttack = 2, HpLessThan = 4, Manual = 8, TimeInterval = 16, ButtonToggled = 32, CasterBorn = 64,
    BattleWin = 128, UiIdle = 256, UIShow = 512, ReLineUp = 1024, CasterBorned = 2048,
}

/// <summary>The moments at which an ability runs steps.</summary>
public enum AbilityEventType
{
    None = 0, OnCastStart = 1, OnSpellStart = 2, OnSpellFinish = 3, OnProjectileHitUnit = 5, OnAuraEnd = 6, OnBlinkFinished = 7,
    OnBulletReached = 8, OnChannelInterval = 9, OnChannelFinished = 10, OnBattleWin = 11, OnBattleOver = 12,
}

/// <summary>An ability as its file describes it; read once and shared by all who have it.</summary>
public class AbilityConfig
{
    static readonly JsonSerializerOptions Format = new()
    {
        IncludeFields = true,
        RespectNullableAnnotations = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        Converters = { new JsonStringEnumConverter() },
    };

    public int id;
    public string name = "ability";
    public AbilityBehavior abilityBehavior;
    public AbilityInterruptAndImmunity interruptBy = AbilityInterruptAndImmunity.None;

    /// <summary>It never starts until something opens it.</summary>
    public bool bSealed;

    /// <summary>Seconds before the spell itself.</summary>
    public float castPoint;

    /// <summary>Seconds of the spell; 0: as long as the caster's clip, or until its channel is over.</summary>
    public float backSwing;

    public bool researchTargetWhenTargetDie;
    public bool rotateWhenCasting = true;
    public SearchStrategy strategy;
    public List<AbilityTrigger> triggerList = [];
    public List<AbilityEventDo> eventOperateList = [];

    /// <summary>What its steps may put on units, by name.</summary>
    public List<Modifier> modifierList = [];

    /// <summary>Reads a file; what is wrong with it is said in a <see cref="JsonException"/>.</summary>
    public static AbilityConfig Parse(string json)
    {
        var config = JsonSerializer.Deserialize<AbilityConfig>(json, Format) ?? throw new JsonException("The file is empty.");
        AbilityCheck.Check(config);
        return config;
    }

    /// <summary>Learning the format takes the first reading a quarter of a second; any thread may do it ahead.</summary>
    public static void LearnFormat() => JsonSerializer.Deserialize<AbilityConfig>("{}", Format);

    public bool IsBehavior(AbilityBehavior behavior) => (abilityBehavior & behavior) == behavior;

    public bool IsInterruptBy(AbilityInterruptAndImmunity state) => (interruptBy & state) == state;
}

/// <summary>One cause to start. Of several of a kind, the first one's number counts for all.</summary>
public class AbilityTrigger
{
    public AbilityTriggerType triggerType;
    public AbilityTriggerParam? triggerParam;
}

public class AbilityTriggerParam
{
    /// <summary>Attacks.</summary>
    public IntParam? iValueParam;

    /// <summary>A share of hit points, or seconds.</summary>
    public FloatParam? fValueParam;
}

/// <summary>The steps of one moment.</summary>
public class AbilityEventDo
{
    public AbilityEventType eventType;
    public List<AbilityOperate> operates = [];
}
