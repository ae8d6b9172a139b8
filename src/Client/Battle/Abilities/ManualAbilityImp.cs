namespace OrvGame;

/// <summary>An ability that starts when somebody asks for it: the normal attack, a hero's skill.</summary>
public sealed class ManualAbilityImp(AbilityConfig config, Member caster, int level, BattleType battleType)
    : AbilityImp(config, caster, level, battleType)
{
    bool mLaunched;

    /// <summary>The battle has begun for it.</summary>
    public bool Toggled { get; private set; }

    public void Lanuch() => mLaunched = true;

    public override void HandleBattleStart()
    {
        base.HandleBattleStart();
        Toggled = true;
    }

    public override void ResetTrigger() => mLaunched = false;

    /// <summary>When it goes on, it is over and cools down.</summary>
    public override void Stop()
    {
        base.Stop();
        mState = AbilityState.Finished;
    }

    protected override bool Trigger() => mLaunched;
}
