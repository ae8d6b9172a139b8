using OrvEngine;

namespace OrvGame;

/// <summary>A banner in the colours of a species.</summary>
public sealed class SpFlagTextureSet : Component
{
    // Humans, Orcs, Elves, Undead.
    static readonly Tones[] sSpecies =
    [
        Tones.Of("2F6FD8", "1F4FA0", "86BFF6"), Tones.Of("B5482E", "7C2F1E", "E08A62"), Tones.Of("3F9A5A", "2A6B3E", "A6DDB0"),
        Tones.Of("7A4FB0", "4E3176", "C4A2EC"),
    ];

    public Figure banner;

    /// <summary>Species count from 1; the first comes again after the last.</summary>
    public void SetTexture(int species) => banner.Tones = sSpecies[(species - 1) % sSpecies.Length];
}
