using Logic;

namespace OrvGame;

/// <summary>Which battle to load; later also what its screens show of it. The body of "LOAD_BATTLE".</summary>
public sealed class LoadBattleInfo(int levelId, BattleType battleType)
{
    public int levelId { get; } = levelId;
    public BattleType battleType { get; } = battleType;

    /// <summary>What the two armies counted when the fight began.</summary>
    public long bluePower, redPower;
    public int blueNum, redNum;

    /// <summary>Multiplies the coins for fallen enemies.</summary>
    public int CoinFactor { get; set; } = 1;

    public bool IsPvp() => battleType.IsPvp();
}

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

    /// <summary>Fallen enemies by unit.</summary>
    public required Dictionary<int, int> killedUnits;
    public required LoadBattleInfo battleInfo;
}
