namespace OrvGame;

/// <summary>What modifiers are told of, for the steps that they answer with.</summary>
public static class ModifierEvents
{
    /// <summary>A blow has landed; the shares are those of its hit points before and after.</summary>
    public sealed record OwnerDamaged(float hp, float hpPercentPre, float hpPercentCur);

    /// <summary>So many modifiers of this name are on the unit now.</summary>
    public sealed record ReachLayers(int Layers);
}
