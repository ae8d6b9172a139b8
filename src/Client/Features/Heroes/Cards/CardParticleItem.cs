using OrvEngine;

namespace OrvGame;

/// <summary>Light behind a card, in the colour of its quality.</summary>
public sealed class CardParticleItem : Component
{
    /// <summary>The best quality of all.</summary>
    public const int Yellow = 4;

    static readonly Colour[] sColours =
        [GameConstant.CARD_COLOR_1, GameConstant.CARD_COLOR_2, GameConstant.CARD_COLOR_3, GameConstant.CARD_COLOR_4];

    public Image halo, beams;
    public EffectImage glowParticle;

    /// <summary>Relics look and shine like others of their quality.</summary>
    public static int Plain(int quality) => quality % 10;

    public static Colour ColourOf(int quality) => sColours[Math.Clamp(Plain(quality), 1, sColours.Length) - 1];

    public void UpdateColor(int quality) => halo.Colour = beams.Colour = glowParticle.Colour = ColourOf(quality);
}
