namespace OrvEngine;

/// <summary>Shows the effect that plays at its object among the other things of the interface.</summary>
public sealed class EffectImage : Graphic
{
    public EffectPlayer Player => Object.GetOrAddComponent<EffectPlayer>();
}
