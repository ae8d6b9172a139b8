namespace OrvServer;

/// <summary>What fallen enemies pay. The fight is the client's word, so a report beyond what is possible is cut.</summary>
static class KillCoins
{
    // No fight sees more summoned creatures, and no abilities of an army add more to a kill.
    const int MaxSummons = 100, MaxAbilityPercent = 50, MaxExtraCoins = 2;

    /// <summary>The kills that count: of each kind at most as many as stood there, and some that were summoned.</summary>
    public static long Count(IDictionary<int, int> killed, IReadOnlyDictionary<int, int> enemies)
    {
        var kills = killed.Where(kill => enemies.ContainsKey(kill.Key))
            .Sum(kill => (long)Math.Clamp(kill.Value, 0, enemies[kill.Key]));
        var summons = killed.Where(kill => TableManager.GetSoldiersByID(kill.Key)?.SoldiersType == (int)SoldierType.Summon)
            .Sum(kill => Math.Max(0L, kill.Value));
        return kills + Math.Min(summons, MaxSummons);
    }

    /// <summary>The coins of one kill, from what is reported and what the battle itself grants.</summary>
    public static int Each(int percent, int extra, int grantedPercent = 100, int grantedExtra = 0) =>
        Math.Clamp(percent, 0, grantedPercent + MaxAbilityPercent) * UnitRules.CoinsPerKill / 100
        + Math.Clamp(extra, 0, grantedExtra + MaxExtraCoins);
}
