using Logic;
using OrvTable;

namespace OrvServer;

partial class Player
{
    public int ClearedLevel { get; set; }

    // Coins of fights that a watched video may still double, by stage.
    public Dictionary<int, long> FightCoins { get; set; } = [];

    public int CurrentLevel => Math.Min(ClearedLevel + 1, TableManager.GetConfig().MaxLevel);

    // A name without a row is a mistake of ours; it must not pass for a function that is always open.
    public bool HasOpened(string function) => ClearedLevel >= (Unlocks.StageOf(function)
        ?? throw new ArgumentException($"No row of unlock says when {function} opens"));
}

partial class Today
{
    // What kills have paid in fights that cleared nothing, by stage.
    public Dictionary<int, long> CoinsInVain { get; set; } = [];
}

/// <summary>The stages of the road: won in order, each paid once.</summary>
class LevelHandlers : Handlers
{
    const int LongestRun = 10; // stages fought one after the other, with one video for all
    const int GiftedPassLevel = 21, GiftedPass = 1, GiftedPassDays = 3, GiftedPassMail = 2;

    [Handles("logic-finish_level")]
    S2C_FinishLevel Finish(Player player, C2S_FinishLevel fight)
    {
        var level = player.CurrentLevel;
        if (fight.LevelIdx != level) throw new Refusal(ErrorCode.InvalidLevelIdx, $"Stage {level} is next");

        var isRationed = !fight.IsSucessed || player.ClearedLevel == level;
        var coins = CoinsForKills(player, fight, isRationed);
        if (isRationed) coins = Rationed(player, coins);
        if (player.FightCoins.Count >= LongestRun) player.FightCoins.Remove(player.FightCoins.Keys.Min());
        player.FightCoins[level] = coins;
        if (!fight.IsSucessed) return new S2C_FinishLevel { Items = { player.Bag.Add([(Coins, coins)], Now) } };
        player.Did("win");
        return Win(player, coins);
    }

    // The last stage can be won again, for its kills alone.
    public S2C_FinishLevel Win(Player player, long coins)
    {
        var level = player.CurrentLevel;
        if (player.ClearedLevel == level) return new S2C_FinishLevel { Items = { player.Bag.Add([(Coins, coins)], Now) } };

        player.ClearedLevel = level;
        if (level == GiftedPassLevel)
        {
            player.AddPass(GiftedPass, Now, TimeSpan.FromDays(GiftedPassDays));
            player.AddMail(GiftedPassMail, Now);
        }
        var bonus = Rewards(TableManager.GetStageLevelByID(LevelDefinition.RoadIds + level)?.BonusReward);
        var chapter = TableManager.GetArea().Values.FirstOrDefault(area => area.EndLevel == level);
        return new S2C_FinishLevel
        {
            Items = { player.Bag.Add([.. bonus, (Coins, coins)], Now) },
            ChapterRewards = { player.Bag.Add(Rewards(chapter?.Reward), Now) },
        };
    }

    [Handles("logic-finish_level_rv")]
    S2C_FinishLevelRV Double(Player player, C2S_FinishLevelRV request) =>
        new() { Items = { PayVideo(player, [request.LevelIdx]) } };

    [Handles("logic-finish_batch_level_rv")]
    S2C_FinishBatchLevelRV DoubleRun(Player player, C2S_FinishBatchLevelRV request) =>
        new() { Items = { PayVideo(player, request.LevelIdx) } };

    public override void Describe(Player player, UserData data) => data.Level = player.ClearedLevel;

    // Defeats and the last stage can be repeated without end, so at each stage they pay only so much in a day.
    static long Rationed(Player player, long coins)
    {
        var paid = player.Today.CoinsInVain.GetValueOrDefault(player.CurrentLevel);
        var due = Math.Clamp(TableManager.GetConfig().KillBonusMax - paid, 0, coins);
        player.Today.CoinsInVain[player.CurrentLevel] = paid + due;
        return due;
    }

    List<Item> PayVideo(Player player, IEnumerable<int> levels)
    {
        var coins = 0L;
        foreach (var level in levels)
            if (player.FightCoins.Remove(level, out var earned)) coins += earned;
        return player.Bag.Add([(Coins, coins)], Now);
    }

    long CoinsForKills(Player player, C2S_FinishLevel fight, bool isRationed) =>
        KillCoins.Count(fight.KilledUnits, Game.Levels.Enemies(LevelDefinition.RoadIds + fight.LevelIdx))
        * KillCoins.Each(fight.KilledRewardAddition, fight.KilledRewardBase, 100 * player.UseCoinFactor(Now, isRationed));
}
