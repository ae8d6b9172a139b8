using OrvGame;
using OrvTable;

namespace OrvServer;

/// <summary>What falls to a player by chance.</summary>
static class Luck
{
    const int SoldierType = 2, HeroType = 1, LevelsPerRank = 50;

    // By weight; the default where nothing has any.
    public static T? Pick<T>(this Random chance, IEnumerable<T> choices, Func<T, double> weight)
    {
        var all = choices.ToList();
        var left = chance.NextDouble() * all.Sum(weight);
        foreach (var choice in all)
            if ((left -= weight(choice)) < 0) return choice;
        return all.LastOrDefault();
    }

    // Units of the colour that the player has opened. Where none is open yet, the next lower colour steps in.
    public static int PickSoldier(this Random chance, Player player, IReadOnlyDictionary<int, double> shares, int rank,
        IEnumerable<int>? not = null)
    {
        var open = TableManager.GetSoldiers().Values.Where(unit => unit.SoldiersType == SoldierType
            && (TableManager.GetUnlockByID(unit.Unlock)?.UnlockCondition ?? 0) <= player.ClearedLevel
            && TableManager.GetItemByID(CardOf(unit, rank)) != null
            && not?.Contains(CardOf(unit, rank)) != true).ToList();
        var wanted = chance.Pick(shares, share => share.Value).Key;
        var colours = open.Select(unit => unit.Color).ToList();
        var colour = colours.Where(colour => colour <= wanted).DefaultIfEmpty(colours.Min()).Max();
        return CardOf(chance.Pick(open.Where(unit => unit.Color == colour), _ => 1)!, rank);
    }

    public static int PickHero(this Random chance, IReadOnlyDictionary<int, double> shares)
    {
        var wanted = chance.Pick(shares, share => share.Value).Key;
        return chance.Pick(TableManager.GetSoldiers().Values.Where(unit => unit.SoldiersType == HeroType && unit.Color == wanted),
            _ => 1)!.Id;
    }

    // The rank of cards that come as a reward.
    public static int RewardRank(this Player player) =>
        Math.Min(1 + player.CurrentLevel / LevelsPerRank, TableManager.GetConfig().SoldiersMaxLevel);

    static int CardOf(Tab_Soldiers unit, int rank) => unit.Id * 100 + rank;
}
