using Logic;
using OrvGame;

namespace OrvServer;

partial class Player
{
    public int ClearedLevel { get; set; }
    public C2S_FinishLevel? LastFight { get; set; }
    public int LastFightLogin { get; set; } // the login, counted, in which it was reported
}

/// <summary>The stages of the road: won in order, each paid once.</summary>
class LevelHandlers : Handlers
{
    const int FirstLevelId = 11010000, Coins = 1100001, CoinsPerKill = 10;

    // No fight and no ability reaches more than this; a report beyond it is cut.
    const int MaxKills = 300, MaxCoinPercent = 400, MaxExtraCoins = 10;

    [Handles("logic-finish_level")]
    S2C_FinishLevel Finish(Player player, C2S_FinishLevel fight)
    {
        var config = TableManager.GetConfig();
        var level = Math.Min(player.ClearedLevel + 1, config.MaxLevel);
        if (fight.LevelIdx != level) throw new Refusal(ErrorCode.InvalidLevelIdx, $"Stage {level} is next");

        // After a lost connection the client reports the same fight again; its rewards came with the new login.
        if (fight.Equals(player.LastFight) && player.LastFightLogin < player.Logins) return new S2C_FinishLevel();
        (player.LastFight, player.LastFightLogin) = (fight, player.Logins);

        var coins = CoinsForKills(fight);
        if (!fight.IsSucessed) return Pay([(Coins, Math.Min(coins, config.KillBonusMax))], []);
        if (player.ClearedLevel == level) return Pay([(Coins, coins)], []); // the last stage, won again

        player.ClearedLevel = level;
        var chapter = TableManager.GetArea().Values.FirstOrDefault(area => area.EndLevel == level);
        return Pay([.. Rewards(TableManager.GetStageLevelByID(FirstLevelId + level)?.BonusReward), (Coins, coins)],
            Rewards(chapter?.Reward));

        S2C_FinishLevel Pay(IEnumerable<(int, long)> items, IEnumerable<(int, long)> chapterRewards) => new()
        {
            Items = { player.Bag.Add(items, Now) },
            ChapterRewards = { player.Bag.Add(chapterRewards, Now) },
        };
    }

    static long CoinsForKills(C2S_FinishLevel fight)
    {
        var kills = Math.Min(fight.KilledUnits.Values.Sum(count => Math.Max(0L, count)), MaxKills);
        var each = Math.Clamp(fight.KilledRewardAddition, 0, MaxCoinPercent) * CoinsPerKill / 100;
        return kills * (each + Math.Clamp(fight.KilledRewardBase, 0, MaxExtraCoins));
    }
}
