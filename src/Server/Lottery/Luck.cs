using OrvTable;

namespace OrvServer;

/// <summary>What falls to a player by chance.</summary>
static class Luck
{
    const int LevelsPerRank = 50;

    // By weight; the default where nothing has any.
    public static T? Pick<T>(this Random chance, IEnumerable<T> choices, Func<T, double> weight)
    {
        var all = choices.ToList();
        var left = chance.NextDouble() * all.Sum(weight);
        foreach (var choice in all)
            if ((left -= weight(choice)) < 0) return choice;
        return all.LastOrDefault();
    }

    /// <summary>Each is as likely as the other.</summary>
    public static T PickAny<T>(this Random chance, IEnumerable<T> choices) => chance.Pick(choices, _ => 1)!;

    public static int PickColour(this Random chance, IEnumerable<KeyValuePair<int, double>> shares) =>
        chance.Pick(shares, share => share.Value).Key;

    // A card of a unit that the player has opened. Where none of the colour is open yet, the next lower colour steps in.
    public static int PickSoldier(this Random chance, Player player, IReadOnlyDictionary<int, double> shares, int rank,
        IEnumerable<int>? not = null)
    {
        var open = UnitRules.SoldiersWithCard(rank)
            .Where(unit => unit.OpensAfter <= player.ClearedLevel && not?.Contains(unit.Card(rank)) != true).ToList();
        var wanted = chance.PickColour(shares);
        var colours = open.Select(unit => unit.Color).ToList();
        var colour = colours.Where(colour => colour <= wanted).DefaultIfEmpty(colours.Min()).Max();
        return chance.PickAny(open.Where(unit => unit.Color == colour)).Card(rank);
    }

    public static Tab_Soldiers PickHero(this Random chance, IReadOnlyDictionary<int, double> shares, IEnumerable<int>? not = null)
    {
        var colour = chance.PickColour(shares);
        var heroes = UnitRules.All(SoldierType.Hero).Where(unit => unit.Color == colour && not?.Contains(unit.Id) != true);
        return chance.PickAny(heroes);
    }

    // The rank of cards that come as a reward.
    public static int RewardRank(this Player player) =>
        Math.Min(1 + player.CurrentLevel / LevelsPerRank, TableManager.GetConfig().SoldiersMaxLevel);
}
