/*
 * Serves the Beast Hunt, whose progress, chances and tickets are handled by DailyHandlers.
 * Challenge finds the hunt, books it as one win or a defeat, and pays its reward only if Book
 * agrees.
 */
using Logic;

namespace OrvServer;

/// <summary>The Beast Hunt: one fight for each difficulty.</summary>
class DailyBossHandlers() : DailyHandlers("daily_boss", DailyModes.BeastHunt)
{
    const string Function = "daily_boss";

    [Handles("logic-daily_boss_info", Function = Function)]
    S2C_DailyMoneyInfo Look(Player player, C2S_DailyBossInfo request) => Info(player);

    [Handles("logic-daily_boss_buy", Function = Function)]
    S2C_DailyMoneyBuy Buy(Player player, C2S_DailyBossBuy request) => BuyChance(player);

    [Handles("logic-daily_boss_challenge", Function = Function)]
    S2C_DailyBossChallenge Challenge(Player player, C2S_DailyBossChallenge fight)
    {
        var hunt = TableManager.GetDailyBossByID(fight.DiffID) ?? throw new Refusal($"There is no hunt {fight.DiffID}");
        var won = fight.IsQuick || fight.IsSucess;
        // The test is for null, not for emptiness: a won fight that pays returns an empty list,
        // since only sweeps cost tickets.
        return Book(player, new(hunt.Id, hunt.UnlockLevel, fight.IsQuick, Wins: won ? 1 : 0, won)) is { } tickets
            ? new() { Consume = { tickets }, Rewards = { player.Bag.Add(Rewards(hunt.Reward), Now) } }
            : new();
    }
}
