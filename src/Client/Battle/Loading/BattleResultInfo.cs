using Logic;

namespace OrvGame;

/// <summary>How a battle ended. The body of "HANDLE_BATTLE_RESULT".</summary>
public sealed class BattleResultInfo
{
    public BattleType battleType;
    public BattleResult result;
    public float killedRewardAddition;
    public int killedRewardBase;
    public int winWaveRound;

    /// <summary>What the server gives; filled by whoever reports the result.</summary>
    public List<Item> rewards { get; } = [];
    public List<Item> chapterRewards { get; } = [];

    /// <summary>The fight has counted more than the day's limit of its stage lets it pay.</summary>
    public bool IsPayCut;

    /// <summary>Fallen enemies by unit.</summary>
    public required Dictionary<int, int> killedUnits;
    public required LoadBattleInfo battleInfo;

    public bool IsWon => result == BattleResult.Win;

    /// <summary>Equal items as one, in the order in which results show them.</summary>
    public static List<Item> Merged(IEnumerable<Item> items) =>
        ItemHelper.MergeItems(items, mergeIncludeBaseItems: true, sort: true);

    /// <summary>Takes what the server's reply pays: for the battle, and for what it completes.</summary>
    public void AddRewards(IEnumerable<Item> items, IEnumerable<Item>? forChapter = null)
    {
        rewards.AddRange(Merged(items));
        chapterRewards.AddRange(Merged(forChapter ?? []));
    }
}
