using Logic;

namespace OrvGame;

/// <summary>Which battle to load; later also what its screens show of it. The body of "LOAD_BATTLE".</summary>
public sealed class LoadBattleInfo(int levelId, BattleType battleType)
{
    /// <summary>One level for each wave.</summary>
    public LoadBattleInfo(int[] levelIds, BattleType battleType) : this(levelIds[0], battleType)
    {
        this.levelIds = levelIds;
        round = levelIds.Length;
    }

    public int levelId { get; set; } = levelId;
    public int[] levelIds { get; } = [];
    public BattleType battleType { get; } = battleType;
    public BattleResultType resultType { get; set; }

    /// <summary>Waves.</summary>
    public int round { get; init; } = 1;

    /// <summary>Seconds that a fight against time may last.</summary>
    public float duration { get; init; }

    /// <summary>Another player's army, with its bonuses.</summary>
    public BattleFormation? redFormation { get; init; }

    public OtherUserInfo? OtherUserInfo { get; init; }

    /// <summary>A form to open as soon as the armies can be seen.</summary>
    public string? jumpShowPageName { get; init; }

    public bool ShowFormationEditor { get; set; }

    /// <summary>The battle has not offered its wheel yet.</summary>
    public bool NeedShowLuckyWheel { get; set; }

    /// <summary>What reports call this battle; null: by its level.</summary>
    public string? ReportId { get; set; }

    /// <summary>How often the player has tried this level, for those that the road doesn't count.</summary>
    public int ReplayTimes { get; init; }

    /// <summary>What the two armies counted when the fight began.</summary>
    public long bluePower, redPower;
    public int blueNum, redNum;

    /// <summary>Multiplies the coins for fallen enemies.</summary>
    public int CoinFactor { get; set; } = 1;

    /// <summary>Of stages that follow by themselves: which one this is, how many there may be, and whether to stop.</summary>
    public int LevelIndexInAutoOneByOne { get; set; }
    public int MaxLevelCountInAutoOneByOne { get; private set; }
    public bool InterruptAutoWhenFinishLevel { get; set; }

    /// <summary>What such a row has brought so far.</summary>
    public List<Item> Rewards { get; private set; } = [];
    public Dictionary<int, int> KilledUnits { get; } = [];
    public List<int> levelFinished { get; } = [];

    public bool IsPvp() => battleType.IsPvp();

    /// <summary>From here on, the next stage begins by itself.</summary>
    public void SetToAutoOneByOne()
    {
        resultType = BattleResultType.Auto_OneByOne;
        MaxLevelCountInAutoOneByOne = VipProxy.Instance.GetMaxKeepOnBattleCount();
        (LevelIndexInAutoOneByOne, InterruptAutoWhenFinishLevel) = (0, false);
        Rewards.Clear();
        KilledUnits.Clear();
        levelFinished.Clear();
    }

    /// <summary>Takes over what the player's privileges give.</summary>
    public void UpdateBattleInfo() => CoinFactor = VipProxy.Instance.GetKillCoinFactor();

    public void AddRewards(IEnumerable<Item> items) =>
        Rewards = ItemHelper.MergeItems(Rewards.Concat(items), mergeIncludeBaseItems: true, sort: true);

    public void AddKillUnits(Dictionary<int, int> killUnits)
    {
        foreach (var (unit, count) in killUnits) KilledUnits[unit] = KilledUnits.GetValueOrDefault(unit) + count;
    }

    public void FinishLevel(int level) => levelFinished.Add(level);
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
