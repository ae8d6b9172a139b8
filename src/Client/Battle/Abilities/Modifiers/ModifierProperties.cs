/*
 * Pairs each property with a way to apply it to a unit and a way to take it back.
 * ModifierWrapper.Begin calls Apply and keeps the number it returns; ForceRemove hands that number
 * to Undo. The number matters because many amounts are a share of a stat that may have changed by
 * the end, so working them out again could give back a different amount. None and StandBy have no
 * row: they change nothing and record 0.
 */
namespace OrvGame;

/// <summary>What each property changes of a unit, and how that is given back.</summary>
public static class ModifierProperties
{
    // Doing returns what has really changed; undoing is given it.
    sealed record Change(Func<ModifierWrapper, float> Do, Action<ModifierWrapper, float> Undo);

    /// <summary>
    /// Signs for attack speed, with AttAtkSpeed 2, Share -0.25 and Value 0: the interval grows by
    /// 0.5, which counts as slower and tints the unit. If all of it took effect, undoing adds -0.5,
    /// which counts as faster and resets the colour.
    /// </summary>
    static readonly Dictionary<ModifierProperty, Change> sChanges = new()
    {
        [ModifierProperty.Modify_MoveSpeed] = new(
            on => Tint(on, on.Owner.AddMoveSpeed(on.Owner.AttMoveSpeed * on.Share + on.Value), slower: -1),
            (on, done) => Untint(on, on.Owner.AddMoveSpeed(-done), faster: 1)),
        // Less time between attacks is more speed.
        [ModifierProperty.Modify_AttackSpeed] = new(
            on => Tint(on, on.Owner.AddAtkSpeed(-(on.Owner.AttAtkSpeed * on.Share + on.Value)), slower: 1),
            (on, done) => Untint(on, on.Owner.AddAtkSpeed(-done), faster: -1)),
        [ModifierProperty.Modify_BaseAttackPower] = new(
            on =>
            {
                var power = on.Owner.BaseAtk * on.Share + on.Value;
                on.Owner.AddAtkPower(power);
                return power;
            },
            (on, done) => on.Owner.AddAtkPower(-done)),
        [ModifierProperty.No_Damage] = Flag(
            (on, active) => on.Owner.SetNoDamaged(active, active ? on.Modifier.damageSourceParam ?? new() : null)),
        [ModifierProperty.NO_MeleeDamage] = Flag((on, active) => on.Owner.NoMeleeDamage = active),
        [ModifierProperty.AddProtectedShieldHp] = new(
            on =>
            {
                // Nothing to record: the wrapper keeps the shield itself, and undoing empties
                // whatever is left of it.
                on.Shield(on.Owner.MaxHp * on.Share + on.Value);
                return 0;
            },
            (on, _) => on.BreakShield()),
        [ModifierProperty.OverrideAnimation] = Flag(OverrideAnimation),
        [ModifierProperty.Modify_HpMaxValue] = new(
            on =>
            {
                // The cast drops the fraction before both adding and recording, so the same whole
                // number comes off again: 1005 * 0.1 + 0 gives 100.
                var hp = (int)(on.Owner.MaxHp * on.Share + on.Value);
                on.Owner.IncreaseMaxHp(hp);
                return hp;
            },
            (on, done) => on.Owner.DelMaxHp((int)done)),
        [ModifierProperty.Modify_HpHealScale] = Scale((on, by) => on.Owner.HpHealScale += by),
        [ModifierProperty.Modify_HpHealScaled] = Scale((on, by) => on.Owner.HpHealScaled += by),
        [ModifierProperty.Modify_Def] = new(
            on => on.Owner.AddDef(on.Owner.BaseDef * on.Share + on.Value),
            (on, done) => on.Owner.AddDef(-done)),
        [ModifierProperty.AddDamagedModifier] = Flag((on, active) =>
        {
            // Share and Value are fixed when the wrapper is built, so the opposite sign takes off
            // the same amounts and no record is needed. The flat value applies whichever damage
            // type is named.
            var sign = active ? 1 : -1;
            if (on.Modifier.damagedType.HasFlag(DamageType.Normal)) on.Owner.NormalDamagedExtraScale += sign * on.Share;
            if (on.Modifier.damagedType.HasFlag(DamageType.Skill)) on.Owner.SkillDamagedExtraScale += sign * on.Share;
            on.Owner.DamagedExtraValue += sign * on.Value;
        }),
        [ModifierProperty.AddDamageModifier] = Flag((on, active) =>
        {
            var sign = active ? 1 : -1;
            if (on.Modifier.damageType.HasFlag(DamageType.Normal)) on.Owner.NormalDamageExtraScale += sign * on.Share;
            if (on.Modifier.damageType.HasFlag(DamageType.Skill)) on.Owner.SkillDamageExtraScale += sign * on.Share;
            on.Owner.DamageExtraValue += sign * on.Value;
        }),
        [ModifierProperty.HideBodyPart] = Flag(
            (on, active) => on.Owner.View?.ShowOrHideBodyPart(on.Modifier.bodyPartName ?? "", !active)),
        [ModifierProperty.SecondLife] = new(
            on =>
            {
                // Share and Value go in as they are, not worked out against MaxHp.
                on.Owner.GiveSecondLife(on.Share, on.Value);
                return 0;
            },
            (on, _) => on.Owner.RemoveSecondLife()),
        [ModifierProperty.OneHpNotDie] = Flag((on, active) => on.Owner.OneHpLifeNotDie = active),
    };

    /// <summary>Returns what <see cref="Undo"/> needs.</summary>
    public static float Apply(ModifierWrapper modifier) =>
        sChanges.TryGetValue(modifier.Modifier.property, out var change) ? change.Do(modifier) : 0;

    /// <summary>
    /// Expects the number from Apply, once per modifier; the Finished check in ForceRemove sees to
    /// that.
    /// </summary>
    public static void Undo(ModifierWrapper modifier, float recorded)
    {
        if (sChanges.TryGetValue(modifier.Modifier.property, out var change)) change.Undo(modifier, recorded);
    }

    /// <summary>
    /// For changes that need no amount to end: the same action runs with true, then with false.
    /// </summary>
    static Change Flag(Action<ModifierWrapper, bool> set) => new(
        on =>
        {
            set(on, true);
            return 0;
        },
        (on, _) => set(on, false));

    /// <summary>
    /// Adds Share + Value straight to the scale, not a share of it: 0.2 and 0.1 add 0.3, and
    /// undoing adds -0.3.
    /// </summary>
    static Change Scale(Action<ModifierWrapper, float> add) => new(
        on =>
        {
            add(on, on.Share + on.Value);
            return on.Share + on.Value;
        },
        (on, done) => add(on, -done));

    // Whoever has become slower is seen to be cold.
    static float Tint(ModifierWrapper on, float change, int slower)
    {
        if (change * slower > 0) on.Owner.View?.ChangeToBlue();
        return change;
    }

    static void Untint(ModifierWrapper on, float change, int faster)
    {
        if (change * faster > 0) on.Owner.View?.ResetColor();
    }

    static void OverrideAnimation(ModifierWrapper on, bool active)
    {
        // Only Run and Attack can be replaced; other sources are passed over. At the end the null
        // clip falls back to the default names.
        foreach (var entry in on.Modifier.overriteAnimationNameParam?.overrideAnimationList ?? [])
        {
            var clip = active ? entry.targetSp.ClipName() : null;
            if (entry.sourceSp == AnimationSpecies.Run) on.Owner.AnimationRun = clip ?? "run";
            else if (entry.sourceSp == AnimationSpecies.Attack) on.Owner.AnimationAttack = clip ?? "attack";
        }
    }
}
