using System.Globalization;
using System.Numerics;
using OrvTable;
using static OrvGame.GameConstant;

namespace OrvGame;

/// <summary>One unit of a battle.</summary>
public abstract partial class Member : Entity
{
    public const string AnimationIdle = "idle";

    const string ANIMATION_DIE = "death";

    // No bonuses make the damage that it deals more than so many times its own.
    const float MostDamageScale = 5;

    readonly ActionManager mActionManager = new();
    AbilityManager? mAbilityManager;

    /// <summary>Its values at its rank, before anything raises them.</summary>
    protected RankValues Rank { get; private set; }

    public int TemplateId { get; private set; }
    public int Level { get; private set; }
    public MemberUnitType unitType { get; private set; }
    public BattleType FightType { get; private set; }
    public Tab_Soldiers Table { get; private set; } = null!;

    /// <summary>Width, height and depth.</summary>
    public Vector3 Size { get; private set; }

    public float Hp { get; private set; }
    public float MaxHp { get; private set; }
    public float AtkPower { get; private set; }
    public float Def { get; private set; }
    public float MoveSpeed { get; private set; }

    /// <summary>Seconds from attack to attack.</summary>
    public float AtkSpeed { get; private set; }

    /// <summary>Attack and defence before shares raise them.</summary>
    public float BaseAtk { get; private set; }
    public float BaseDef { get; private set; }

    float mAtkRange, mUsualMoveSpeed, mAtkScale = 1, mHpScale = 1, mDefScale = 1;
    Dictionary<string, float> mSideShares = [];

    /// <summary>What the difference of levels makes of the damage that it deals.</summary>
    public float SuppressLevelScale { get; private set; }

    public float NormalDamageExtraScale { get; set; } = 1;
    public float SkillDamageExtraScale { get; set; } = 1;
    public float NormalDamagedExtraScale { get; set; } = 1;
    public float SkillDamagedExtraScale { get; set; } = 1;

    /// <summary>Taken off damage that it suffers, added to damage that it deals.</summary>
    public float DamagedExtraValue { get; set; }
    public float DamageExtraValue { get; set; }

    public float HpHealScale { get; set; } = 1;
    public float HpHealScaled { get; set; } = 1;

    /// <summary>Whom it fights.</summary>
    public Member? searchedTarget { get; set; }

    /// <summary>Who hurt it last.</summary>
    public Member? attacker { get; private set; }

    /// <summary>Attacks made so far.</summary>
    public int attackTimes { get; set; }

    public HeroSlot Slot { get; set; }

    /// <summary>The place in the formation that it returns to.</summary>
    public Vector3 OriginPos { get; set; }

    /// <summary>When it joined the fight, in the fight's seconds; null before that.</summary>
    public float? StartFightingTimestamp { get; private set; }

    /// <summary>What it came onto the field with; none for heroes.</summary>
    public FormationBigCell? Troop { get; set; }

    /// <summary>The kind of cell that its troop stands in.</summary>
    public FormationCellStyle cellStyle { get; set; }

    /// <summary>Its own place in there.</summary>
    public int cellIndex { get; set; }

    /// <summary>Nothing is left to see of its death.</summary>
    public bool NeedDestroyWhenDieAnimationPlayed { get; set; }

    /// <summary>What is seen of it; null in a battle that is only calculated.</summary>
    public MemberObject? View { get; set; }

    /// <summary>Its clips, which the blows hang on.</summary>
    public AnimationActionHelper Animation { get; set; } = null!;

    public AbilityManager AbilityManager => mAbilityManager!;

    public bool IsDead => Hp <= 0;
    public bool IsPvp => FightType.IsPvp();
    public bool IsMelee => Table.AttackType == 1;
    public bool IsBack => Table.IsBack == 1;
    public bool IsSummoned => SoldierType == SoldierType.Summon;
    public bool IsHaveHpBar => SoldierType == SoldierType.Hero;
    public MemberAttackDistance AttackDistace => IsMelee ? MemberAttackDistance.Melee : MemberAttackDistance.LongRange;
    public SoldierType SoldierType => (SoldierType)Table.SoldiersType;
    public MemberSpecies Species => (MemberSpecies)(1 << Table.Species - 1);
    public MemberProfession Professions => (MemberProfession)(1 << Table.Profession - 1);
    public EntityType EnemySide => Type == EntityType.Blue ? EntityType.Red : EntityType.Blue;
    public int RankDataId => Rank.Id;
    public int Troops => Rank.Troops;
    public float Fighting => Rank.Fighting;
    public float LockRange => Rank.LockRange;
    public virtual int AbilityLevel => Level;
    public virtual List<string> SkillIds => Table.SkillId;

    /// <summary>The form of its model: the enemy's for bosses and for red soldiers, else the player's.</summary>
    public int PrefabId => (unitType == MemberUnitType.Hero ? SoldierType == SoldierType.Boss : Type == EntityType.Red)
        ? UnitForms.Enemy(Table.Mob)
        : UnitForms.Player(Table.Mob);

    public float AtkRangeFixed => MathF.Max(mAtkRange, Touching);
    public float RunRange => MathF.Max(Rank.RunRange, Touching);
    public bool NeedResearchTarget => searchedTarget is not { IsDead: false, CannotSearched: false };
    public float GetHpPercent => MaxHp > 0 ? Hp / MaxHp : 0;

    float Touching => (Size.X + (searchedTarget?.Size.X ?? 0)) * 0.5f + 0.5f;

    protected abstract int NewId();

    protected abstract RankValues LoadRankData(int rankDataId);

    public void Initialize(int templateId, int level, MemberUnitType unitType, BattleType battleType, float suppressLevel)
    {
        FightType = battleType;
        SuppressLevelScale = suppressLevel;
        this.unitType = unitType;
        Level = level;
        TemplateId = IsPvp ? UnitForms.ToPlayer(templateId) : templateId;
        Id = NewId();
        Table = TableManager.GetSoldiersByID(TemplateId) ?? throw new InvalidDataException($"There is no unit {TemplateId}.");
        Rank = LoadRankData(RankIds.Of(TemplateId, level));
        SetScaleAttribute(1, 1, 1);
        var box = TableManager.GetModelsActByID(Table.Mob)?.Box
            ?? throw new InvalidDataException($"There is no model {Table.Mob}.");
        var width = float.Parse(box[0], CultureInfo.InvariantCulture);
        Size = new(width, float.Parse(box[1], CultureInfo.InvariantCulture), width);
        InitBody();
        mState = mIdleState = new IdleState(this);
        mIdleState.OnEnter();
        InitSkill();
    }

    void InitSkill()
    {
        mAbilityManager = new(this, FightType);
        mAbilityManager.Load();
    }

    void SetScaleAttribute(float atkScale, float hpScale, float defScale)
    {
        (mAtkScale, mHpScale, mDefScale) = (atkScale, hpScale, defScale);
        Hp = MaxHp = Rank.Hp * hpScale;
        AtkPower = BaseAtk = Rank.Atk * atkScale;
        Def = BaseDef = Rank.Def * defScale;
        (AtkSpeed, mAtkRange) = (Rank.AtkSpeed, Rank.AtkRange);
        MoveSpeed = mUsualMoveSpeed = Rank.MoveSpeed;
    }

    /// <summary>Takes over the strength that a level file gives an enemy.</summary>
    public virtual void SetScaleFromFormationCell(FormationSmallCell cell)
    {
        if (!IsPvp) SetScaleAttribute(cell.atkScale, cell.hpScale, cell.defScale);
    }

    /// <summary>Applies the bonuses of its side: flat ones first, then shares.</summary>
    public void ModifierAttributeByBuffers(Dictionary<string, float> baseValues, Dictionary<string, float> basePercentange)
    {
        mSideShares = basePercentange;
        Hp = MaxHp = (Rank.Hp * mHpScale + Added(ATTRIBUTE_BUFF_BASE_HP)) * (1 + Share(ATTRIBUTE_BUFF_HP_RATE));
        BaseAtk = Rank.Atk * mAtkScale + Added(ATTRIBUTE_BUFF_BASE_ATK);
        BaseDef = Rank.Def * mDefScale + Added(ATTRIBUTE_BUFF_BASE_DEF);
        AtkPower = BaseAtk * (1 + Share(ATTRIBUTE_BUFF_ATK_RATE));
        Def = BaseDef * (1 + Share(ATTRIBUTE_BUFF_DEF_RATE));
        AtkSpeed = (Rank.AtkSpeed + Added(ATTRIBUTE_BUFF_BASE_ATK_SP)) * (1 + Share(ATTRIBUTE_BUFF_ATK_SP_RATE));
        MoveSpeed = mUsualMoveSpeed = (Rank.MoveSpeed + Added(ATTRIBUTE_BUFF_BASE_MOVE)) * (1 + Share(ATTRIBUTE_BUFF_MOVE_RATE));
        mAtkRange = (Rank.AtkRange + Added(ATTRIBUTE_BUFF_BASE_ATK_RANGE)) * (1 + Share(ATTRIBUTE_BUFF_ATK_RANGE_RATE));
        NormalDamageExtraScale = DamageScale(ATTRIBUTE_BUFF_NORMAL_DAMAGE_RATE);
        SkillDamageExtraScale = DamageScale(ATTRIBUTE_BUFF_SKILL_DAMAGE_RATE);
        ResetTakenScales();

        float Added(string key) => baseValues.GetValueOrDefault(key);

        float DamageScale(string kind) => MathF.Min(1 + Share(ATTRIBUTE_BUFF_DAMAGE_RATE) + Share(kind), MostDamageScale);
    }

    /// <summary>Between two waves it is free of all that a fight has put on it; its side's bonuses stay.</summary>
    public void ResetAttributeValue()
    {
        DonotRunUpdate = CannotChangePosition = AbilitySilented = Wander = FixedPositioned = false;
        SecondLife = OneHpLifeNotDie = beatOffDisabled = beatFlyDisabled = false;
        NoMeleeDamage = Tyrants = Invulneralble = false;
        SetNoDamaged(false, null);
        DamagedExtraValue = DamageExtraValue = 0;
        ResetTakenScales();
    }

    void ResetTakenScales()
    {
        NormalDamagedExtraScale = 1 - Share(ATTRIBUTE_BUFF_INJURED_RATE) - Share(ATTRIBUTE_BUFF_NORMAL_INJURED_RATE);
        SkillDamagedExtraScale = 1 - Share(ATTRIBUTE_BUFF_INJURED_RATE) - Share(ATTRIBUTE_BUFF_SKILL_INJURED_RATE);
        HpHealScale = 1 + Share(ATTRIBUTE_BUFF_HEALTHY_RATE);
        HpHealScaled = 1 + Share(ATTRIBUTE_BUFF_BE_HEALTHY_RATE);
    }

    float Share(string key) => mSideShares.GetValueOrDefault(key);

    public void IncreaseHp(int hp)
    {
        Hp = MathF.Min(Hp + hp, MaxHp);
        UpdateHpProgress();
    }

    void UpdateHpProgress()
    {
        if (unitType != MemberUnitType.Hero) return;
        if (Type == EntityType.Blue)
            Notify(ApplicationFacade.UPDATE_BLUE_HERO_HP_PERCENT,
                new GameEvents.HeroHpChanged(Id, GetHpPercent));
        else if (SoldierType == SoldierType.Boss)
            Notify(ApplicationFacade.UPDATE_RED_HERO_HP_PERCENT, GetHpPercent);
        View?.UpdateHpBar(GetHpPercent);
    }

    /// <summary>Its normal attack is due.</summary>
    public void NormalAttack()
    {
        if (AbilityManager.GetNormalAttack() is not ManualAbilityImp attack)
        {
            attackTimes++;
            return;
        }
        if (IsMelee) Battle.Instance.OnFirstNormalAttack();
        attack.Lanuch();
    }

    public void AddAction(BaseAction action) => mActionManager.PushAction(action);

    public void RemoveAction(BaseAction action) => mActionManager.DeleteAction(action);

    public void ClearActionManager() => mActionManager.Clear();

    /// <summary>The bar above its head, if it has one.</summary>
    public void ShowHpAdjust(bool visible) => View?.ShowHpAdjuster(visible);

    /// <summary>Its name on that bar.</summary>
    public void ShowTitleText(bool visible) => View?.ShowName(visible);

    /// <summary>Joins the fight, or goes on with it in the next wave.</summary>
    public void Begin(bool recordStartFightingTimestamp = true)
    {
        if (recordStartFightingTimestamp) StartFightingTimestamp = Battle.Instance.Timer;
        ChangeState(MemberStateType.Search);
    }

    public void SetMoveSpeed(float speed) => MoveSpeed = speed;

    public void ResetMoveSpeed() => MoveSpeed = mUsualMoveSpeed;

    public void Update(float elapsed)
    {
        ClearVelocity();
        var alive = !IsDead;
        if (!alive) ChangeState(MemberStateType.Dead);
        if (!DonotRunUpdate) mState.Update(elapsed);
        if (alive)
        {
            AbilityManager.Update(elapsed);
            UpdateModifier(elapsed);
        }
        UpdateMotions(elapsed);
        mActionManager.Update(elapsed);
        UpdateJob();
    }

    /// <summary>Leaves the battle for good.</summary>
    public void Destroy()
    {
        RemoveAllModifier(excludeStandby: false, silently: true);
        ClearActionManager();
        AbilityManager.Clear();
        View?.DestroyFromWorld();
        View = null;
    }
}
