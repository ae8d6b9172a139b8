using OrvEngine;

namespace OrvGame;

/// <summary>Light behind a card, in the colour of its quality.</summary>
public sealed class CardParticleItem : Component
{
    /// <summary>The best quality of all.</summary>
    public const int Yellow = 4;

    static readonly Colour[] sColours = [.. new[] { "E9EDF6", "5DB4FF", "BC83FF", "FFD75A" }.Select(Colour.Parse)];

    public Image halo, beams;
    public EffectImage glowParticle;

    /// <summary>Relics shine like others of their quality.</summary>
    public static Colour ColourOf(int quality) => sColours[Math.Clamp(quality % 10, 1, sColours.Length) - 1];

    public void UpdateColor(int quality) => halo.Colour = beams.Colour = glowParticle.Colour = ColourOf(quality);
}
