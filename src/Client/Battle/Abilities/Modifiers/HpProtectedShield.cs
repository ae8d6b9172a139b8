namespace OrvGame;

/// <summary>Hit points that are lost before the unit's own. With the last of them its modifier ends.</summary>
public sealed class HpProtectedShield(ModifierWrapper modifier, float hp)
{
    float mHp = hp;

    /// <summary>Returns the damage that comes through; 0 or less when it has held.</summary>
    public float DelHp(float damage)
    {
        var through = damage - mHp;
        mHp -= damage;
        if (mHp <= 0) modifier.ForceRemove();
        return through;
    }

    /// <summary>Mends it, if the new one would be stronger.</summary>
    public void Refresh(float newHp) => mHp = MathF.Max(mHp, newHp);

    public void ForceZero() => mHp = 0;
}
