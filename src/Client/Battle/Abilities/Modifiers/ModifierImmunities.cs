/*
 * Clears or sets the marks on a member that match a modifier's immunity, by walking a fixed table
 * from the top. ModifierWrapper.Begin calls it after the property change and before the modifier's
 * own states, so marks that those states set are not wiped here.
 */
namespace OrvGame;

/// <summary>What a unit becomes free of when a modifier makes it immune. Only the first that fits counts.</summary>
static class ModifierImmunities
{
    /// <summary>
    /// Row order decides: a matching row ends the search even when its action is empty, as for
    /// SilentNormalAttack and Frightened.
    /// </summary>
    static readonly (AbilityInterruptAndImmunity Any, Action<Member> Free)[] sFreedoms =
    [
        (AbilityInterruptAndImmunity.Stunned | AbilityInterruptAndImmunity.Frozen,
            member => member.DonotRunUpdate = member.AbilitySilented = member.CannotChangePosition = false),
        (AbilityInterruptAndImmunity.Silented, member => member.AbilitySilented = false),
        (AbilityInterruptAndImmunity.SilentNormalAttack, _ => { }),
        (AbilityInterruptAndImmunity.Positioned, member => member.FixedPositioned = true),
        (AbilityInterruptAndImmunity.Suppress, member => member.DonotRunUpdate = member.AbilitySilented
            = member.FixedPositioned = member.CannotChangePosition = false),
        (AbilityInterruptAndImmunity.Frightened, _ => { }),
        (AbilityInterruptAndImmunity.Wander, member => member.DonotRunUpdate = member.AbilitySilented
            = member.CannotChangePosition = member.Wander = false),
        (AbilityInterruptAndImmunity.Imprison, member => member.FixedPositioned = member.CannotChangePosition = false),
    ];

    public static void Apply(Member member, AbilityInterruptAndImmunity immunity)
    {
        foreach (var (any, free) in sFreedoms)
        {
            // One shared bit is enough, so Frozen alone picks the first row.
            if ((immunity & any) == 0) continue;
            free(member);
            return;
        }
    }
}
