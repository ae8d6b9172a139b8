using Logic;

namespace OrvGame;

/// <summary>How a formation's open cells come about.</summary>
public enum FormationArea { GrowsWithStages, Whole, NftArena, Smallest }

/// <summary>The rules of one kind of formation.</summary>
/// <param name="Unlock">The feature that it belongs to; null: always open.</param>
/// <param name="Species">The only species that it takes; 0: any.</param>
/// <param name="Preset">A saved line-up: nobody fills it but the player.</param>
public record FormationKind(FormationType Type, string? Unlock = null, int Species = 0,
    FormationArea Area = FormationArea.GrowsWithStages, bool Preset = false)
{
    public static readonly FormationKind[] All =
    [
        new(FormationType.Pve),
        new(FormationType.Pvp, "arena", Area: FormationArea.Whole),
        new(FormationType.Sp1, "species_dungeon_01", Species: 1),
        new(FormationType.Sp2, "species_dungeon_02", Species: 2),
        new(FormationType.Sp3, "species_dungeon_03", Species: 3),
        new(FormationType.Sp4, "species_dungeon_04", Species: 4),
        new(FormationType.Dailymoney, "daily_money"),
        new(FormationType.Dailyboss, "daily_boss"),
        new(FormationType.NftDefense, "nft_arena", Area: FormationArea.NftArena),
        new(FormationType.NftAttack, "nft_arena", Area: FormationArea.NftArena),
        new(FormationType.Legend, "legend_arena", Area: FormationArea.Whole),
        new(FormationType.GuildPvpDefense, "guild", Area: FormationArea.Whole),
        new(FormationType.GuildPvpAttack, "guild", Area: FormationArea.Whole),
        new(FormationType.Custom1, Preset: true),
        new(FormationType.Custom2, Preset: true),
        new(FormationType.Custom3, Preset: true),
    ];

    bool IsNft => Area == FormationArea.NftArena;

    public bool IsSupportMultiHeroes => HeroMaxCount > 1;

    public int HeroMaxCount => IsNft ? TriadRules.MostHeroes : 1;

    /// <summary>It starts as a copy of the road's formation, which every other one may be compared with.</summary>
    public bool IsNeedCopyFromPveWhenEmpty => Type != FormationType.Pve && !IsNft && !Preset;

    /// <summary>New cards find their place in it by themselves.</summary>
    public bool IsSupportAutoAddNewSoldier => !IsNft && !Preset;

    /// <summary>Cells that merges have emptied are filled with the strongest cards.</summary>
    public bool AutoFillFormationWhenHasEmptyPos => !Preset;
}
