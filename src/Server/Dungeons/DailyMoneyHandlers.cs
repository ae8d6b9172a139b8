/*
 * Serves the Toll Road, where progress, chances and tickets are left to DailyHandlers. Challenge
 * settles how many waves count as won, books them, then pays the toll of each such wave and, for a
 * fight, coins for kills.
 */
using Logic;
using OrvTable;

namespace OrvServer;

/// <summary>The Toll Road: every wave that is won pays, and so does every enemy that falls.</summary>
class DailyMoneyHandlers() : DailyHandlers("daily_gold", DailyModes.TollRoad)
{
    const string Function = "daily_money";

    // What the road's own ability adds to a kill in one wave.
    const int SpoilsPercent = 40, SpoilsCoins = 4;

    [Handles("logic-daily_money_info", Function = Function)]
    S2C_DailyMoneyInfo Look(Player player, C2S_DailyMoneyInfo request) => Info(player);

    [Handles("logic-daily_money_buy", Function = Function)]
    S2C_DailyMoneyBuy Buy(Player player, C2S_DailyMoneyBuy request) => BuyChance(player);

    [Handles("logic-daily_money_challenge", Function = Function)]
    S2C_DailyMoneyChallenge Challenge(Player player, C2S_DailyMoneyChallenge fight)
    {
        var road = TableManager.GetDailyGoldDiffByID(fight.DiffID) ?? throw new Refusal($"There is no road {fight.DiffID}");
        var isCleared = fight.IsQuick || fight.IsSucess;
        // A lost fight can't claim the last wave: on a road of 10 waves, a reported 12 counts as 9
        // and a -3 as 0.
        var wins = isCleared ? road.MaxWave : Math.Clamp(fight.WinRound, 0, road.MaxWave - 1);
        if (Book(player, new(road.Id, road.UnlockLevel, fight.IsQuick, wins, isCleared)) is not { } tickets) return new();
        var tolls = road.Waves.Take(wins).SelectMany(wave => Rewards(wave.Reward));
        // The wave after the last one won was met too, so after 3 wins the enemies of 4 waves
        // count. A sweep has no kills.
        var coins = fight.IsQuick ? 0 : CoinsForKills(fight, met: road.Waves.Take(wins + 1));
        return new() { Consume = { tickets }, Rewards = { player.Bag.Add([.. tolls, (Coins, coins)], Now) } };
    }

    long CoinsForKills(C2S_DailyMoneyChallenge fight, IEnumerable<Tab_DailyGold> met)
    {
        // Adds up each kind over the waves: 5 in one and 7 in the next make 12.
        var enemies = met.SelectMany(wave => Game.Levels.Enemies(wave.ProgramLevel))
            .AggregateBy(kind => kind.Key, 0, (sum, kind) => sum + kind.Value).ToDictionary();
        return KillCoins.Count(fight.KilledUnits, enemies)
            * KillCoins.Each(fight.KilledRewardAddition, fight.KilledRewardBase, 100 + SpoilsPercent, SpoilsCoins);
    }
}
