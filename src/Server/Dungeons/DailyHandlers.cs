using Logic;
using OrvTable;

namespace OrvServer;

partial class Player
{
    // By the name of the mode.
    public Dictionary<string, int> ClearedDifficulties { get; set; } = [];
}

/// <summary>A mode whose difficulties are won in order, and fought or swept again for some chances a day.</summary>
/// <remarks>The replies of the modes are the same on the wire, so those of the Toll Road serve both.</remarks>
/// <param name="mode">As tasks call it.</param>
/// <param name="rulesId">Its row of "daily_challenge".</param>
abstract class DailyHandlers(string mode, int rulesId) : Handlers
{
    Tab_DailyChallenge Rules => TableManager.GetDailyChallengeByID(rulesId)!;

    protected S2C_DailyMoneyInfo Info(Player player)
    {
        var chances = ChancesOf(player);
        return new() { DiffID = ClearedBy(player), LeftChallengTimes = chances.Left, LeftBuyTimes = chances.LeftToBuy };
    }

    protected S2C_DailyMoneyBuy BuyChance(Player player)
    {
        var chances = ChancesOf(player);
        return new() { Consume = { chances.Buy() }, LeftChallengTimes = chances.Left, LeftBuyTimes = chances.LeftToBuy };
    }

    /// <summary>Books a fight or a sweep. Answers with the tickets that it took, or with null where it pays nothing.</summary>
    protected List<Item>? Book(Player player, Attempt attempt)
    {
        if (attempt.Difficulty > ClearedBy(player) + 1 || attempt.UnlockLevel >= player.CurrentLevel)
            throw new Refusal($"Difficulty {attempt.Difficulty} is not open yet");
        if (attempt.IsSweep && (attempt.Difficulty > ClearedBy(player) || !Rules.CanSweep))
            throw new Refusal($"Difficulty {attempt.Difficulty} cannot be swept");

        // A defeat is free.
        if (attempt.Wins == 0) return null;

        // A fight is answered even without a chance, since its player waits on the field.
        if (attempt.IsSweep) ChancesOf(player).Use();
        else if (!ChancesOf(player).TryUse()) return null;
        if (attempt.IsCleared) player.ClearedDifficulties[mode] = Math.Max(ClearedBy(player), attempt.Difficulty);
        player.Did("mode", mode, times: attempt.Wins);
        return attempt.IsSweep ? player.Pay(Rewards(Rules.Consume)) : [];
    }

    DailyChances ChancesOf(Player player) => new(player, mode, ChancePrices.Daily(Rules));

    int ClearedBy(Player player) => player.ClearedDifficulties.GetValueOrDefault(mode);

    /// <param name="Wins">Waves or beasts that were beaten.</param>
    /// <param name="IsCleared">That was all of them.</param>
    protected readonly record struct Attempt(int Difficulty, int UnlockLevel, bool IsSweep, int Wins, bool IsCleared);
}
