namespace OrvGame;

// What modifiers change of a unit, and how damage reaches it.
public abstract partial class Member
{
    const float SlowestMove = 0.1f, FastestAttack = 0.1f;

    readonly List<HpProtectedShield> hpProtectedShields = [];
    ModifierNoDamageSourceParam? mNoDamageSourceParam;
    float mSecondLifePercentage, mSecondLifeValue;

    /// <summary>It neither decides nor walks.</summary>
    public bool DonotRunUpdate { get; set; }

    /// <summary>It cannot cast.</summary>
    public bool AbilitySilented { get; set; }

    public bool NoDamage { get; private set; }

    public bool NoMeleeDamage { get; set; }

    /// <summary>Nothing holds it.</summary>
    public bool Tyrants { get; set; }

    /// <summary>No burden can be put on it.</summary>
    public bool Invulneralble { get; set; }

    /// <summary>Others cannot move it.</summary>
    public bool FixedPositioned { get; set; }

    /// <summary>It cannot move itself.</summary>
    public bool CannotChangePosition { get; set; }

    public bool Wander { get; set; }

    public bool SecondLife { get; private set; }

    /// <summary>A deadly blow leaves it 1 hit point.</summary>
    public bool OneHpLifeNotDie { get; set; }

    public bool beatOffDisabled { get; set; }

    public bool beatFlyDisabled { get; set; }

    /// <summary>The clips that it runs and strikes with.</summary>
    public string AnimationRun { get; set; } = "run";

    public string AnimationAttack { get; set; } = "attack";

    /// <summary>What is usual for it, whatever slows or drives it now.</summary>
    public float AttMoveSpeed => Rank.MoveSpeed;

    public float AttAtkSpeed => Rank.AtkSpeed;

    /// <summary>Changes its speed as far as that goes; returns by how much.</summary>
    public float AddMoveSpeed(float value)
    {
        var before = MoveSpeed;
        MoveSpeed = MathF.Max(MoveSpeed + value, SlowestMove);
        Animation.ChangeRunSpeed();
        return MoveSpeed - before;
    }

    /// <summary>Changes the seconds from attack to attack as far as that goes; returns by how much.</summary>
    public float AddAtkSpeed(float value)
    {
        var before = AtkSpeed;
        AtkSpeed = MathF.Max(AtkSpeed + value, FastestAttack);
        Animation.ChangeAttackSpeed(AttAtkSpeed / AtkSpeed);
        return AtkSpeed - before;
    }

    public void AddAtkPower(float value) => AtkPower += value;

    /// <summary>Changes its defence, which never falls below 0; returns by how much.</summary>
    public float AddDef(float value)
    {
        var before = Def;
        Def = MathF.Max(Def + value, 0);
        return Def - before;
    }

    public void IncreaseMaxHp(int hp)
    {
        MaxHp += hp;
        Hp += hp;
    }

    public void DelMaxHp(int hp)
    {
        MaxHp -= hp;
        Hp = MathF.Min(Hp, MaxHp);
    }

    /// <summary>Keeps damage away: all of it, or that of some sources.</summary>
    public void SetNoDamaged(bool noDamaged, ModifierNoDamageSourceParam? sourceParam) =>
        (NoDamage, mNoDamageSourceParam) = (noDamaged, sourceParam);

    /// <summary>It will rise once with a share of its hit points and some on top.</summary>
    public void GiveSecondLife(float percentage, float life) =>
        (SecondLife, mSecondLifePercentage, mSecondLifeValue) = (true, percentage, life);

    public void RemoveSecondLife() => SecondLife = false;

    public void AddHpProtectedShield(HpProtectedShield shield) => hpProtectedShields.Add(shield);

    /// <summary>Ends its life, whatever protects it.</summary>
    public void Blew()
    {
        Hp = 0;
        ChangeState(MemberStateType.Dead);
    }

    /// <summary>Takes damage as its protections let it through.</summary>
    public void DelHp(float hp, Member caster, HpAttribute attribute, DamageType damageType)
    {
        if (Hp == 0) return;
        attacker = caster;
        if (NoDamage && KeepsAway(caster, damageType) || NoMeleeDamage && caster.IsMelee) return;
        if (damageType == DamageType.Normal) hp = hp * NormalDamagedExtraScale - DamagedExtraValue;
        else if (damageType == DamageType.Skill) hp = hp * SkillDamagedExtraScale - DamagedExtraValue;
        BattleLogSystem.Instance.RecordDamaged(this, hp);
        while (hp > 0 && hpProtectedShields.Count > 0)
        {
            var shield = hpProtectedShields[0];
            hp = shield.DelHp(hp);
            if (hp > 0) hpProtectedShields.Remove(shield);
        }
        if (hp <= 0) return;
        var before = GetHpPercent;
        Hp = MathF.Max(Hp - hp, 0);
        View?.ShowHit(caster, damageType);
        if (attribute == HpAttribute.Normal && mModifierList.Count > 0)
        {
            var damaged = new ModifierEvents.OwnerDamaged(hp, before, GetHpPercent);
            TellModifiers(ModifierEventType.OnDamaged, damaged);
            TellModifiers(ModifierEventType.OnOwnerHpLessThan, damaged);
        }
        if (Hp == 0)
        {
            if (OneHpLifeNotDie) Hp = 1;
            else if (SecondLife)
            {
                SecondLife = false;
                Hp = MaxHp * mSecondLifePercentage + mSecondLifeValue;
            }
        }
        UpdateHpProgress();
        if (Hp == 0) ChangeState(MemberStateType.Dead);
    }

    bool KeepsAway(Member caster, DamageType damageType) => mNoDamageSourceParam is not { } source
        || (caster.AttackDistace & source.attackType) != 0 && (caster.Species & source.memberSpecies) != 0
            && (caster.Professions & source.memberProfession) != 0 && (source.damageType & damageType) == damageType
            && source.targetUnitType.HasFlag(
                unitType == MemberUnitType.Hero ? AbilityTargetUnitType.Hero : AbilityTargetUnitType.Soldier);
}
