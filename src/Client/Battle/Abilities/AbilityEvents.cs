using System.Numerics;

namespace OrvGame;

/// <summary>What abilities tell one another and the battle on <see cref="EventManager"/>.</summary>
public static class AbilityEvents
{
    /// <summary>A new wave, or the fight itself, begins.</summary>
    public readonly record struct TriggerBattleStart;

    public readonly record struct TriggerButtonToggled;

    /// <summary>A unit is about to join its side.</summary>
    public readonly record struct TriggerCasterBorn(int casterId);

    /// <summary>A summoned unit has risen and joins the fight.</summary>
    public readonly record struct TriggerCasterBorned(int casterId);

    /// <summary>A unit that is only shown stands there, or shows off.</summary>
    public readonly record struct TriggerUiIdle(int casterId);

    public readonly record struct TriggerUiShow(int casterId);

    /// <summary>The next wave comes.</summary>
    public readonly record struct TriggerReLineUp;

    /// <summary>The ability runs these steps now.</summary>
    public readonly record struct OnDoSomeOperate(int abilityImpId, List<AbilityOperate> operates, object? param);

    public readonly record struct OnCastlePointStart(int abilityImpId);

    public readonly record struct OnSpellStart(int abilityImpId);

    public readonly record struct OnSpellFinish(int abilityImpId);

    /// <summary>A thrown thing has landed; also what the steps that follow are given.</summary>
    public sealed record OnProjectileHitUnit(int abilityImpId, Member caster, Vector3 position, string? projectileTag);

    /// <summary>A bullet has arrived; also what the steps that follow are given.</summary>
    public sealed record OnBulletReachTarget(int abilityImpId, Vector3 direction, Vector3 position);

    /// <summary>A unit has got where its ability has sent it.</summary>
    public readonly record struct OnBlinkFinished(int abilityImpId);

    public readonly record struct OnChannelFinished(int abilityImpId);
}
