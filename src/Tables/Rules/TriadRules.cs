using OrvTable;

namespace OrvGame;

/// <summary>What heroes from a wallet open and bring in the Triad Ring.</summary>
public static class TriadRules
{
    /// <summary>Elsewhere an army has one.</summary>
    public const int MostHeroes = 3;

    /// <summary>Whether an owner of these heroes takes part; a setting says whether two of a kind count as two.</summary>
    public static bool Admits(IEnumerable<int> heroes)
    {
        var config = TableManager.GetConfig();
        return (config.Arena3v3SameNFTHeroCheck == 0 ? heroes.Distinct() : heroes).Count() >= config.Arena3v3NftOpen;
    }

    /// <summary>The bonus that heroes with so many levels in all have reached.</summary>
    public static Tab_Arena3v3Buff? BonusAt(int levels) =>
        TableManager.GetArena3v3Buff()?.Values.LastOrDefault(row => row.NeedHeroLevel <= levels);
}
