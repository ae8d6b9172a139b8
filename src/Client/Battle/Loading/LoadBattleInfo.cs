using Logic;
using OrvTable;

namespace OrvGame;

/// <summary>Which battle to load; later also what its screens show of it. The body of "LOAD_BATTLE".</summary>
public sealed class LoadBattleInfo(int levelId, BattleType battleType)
{
    // Stands for the level where the enemy is a player.
    const int DuelLevelId = 100;

    public int levelId { get; set; } = levelId;

    /// <summary>One level for each wave, where there are several.</summary>
    public int[] levelIds { get; init; } = [];
    public BattleType battleType { get; } = battleType;
    public BattleResultType resultType { get; set; }
    public BattleKind Kind { get; init; } = BattleKind.Of(battleType);

    /// <summary>The row of its mode's table: a floor, a dungeon's level, a difficulty.</summary>
    public int RowId { get; init; } = levelId;

    /// <summary>How many waves there are.</summary>
    public int round { get; init; } = 1;

    /// <summary>The wave that is fought, or comes next.</summary>
    public int Wave { get; set; } = 1;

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

    /// <summary>Nothing was wrong with its level or its opponent: it is on its way.</summary>
    public bool IsAccepted { get; set; }

    /// <summary>What reports call this battle; null: by its opponent or its level.</summary>
    public string? ReportId { get; set; }

    /// <summary>What the two armies counted when the fight began.</summary>
    public long bluePower, redPower;
    public int blueNum, redNum;

    /// <summary>Multiplies the coins for fallen enemies.</summary>
    public int CoinFactor { get; set; } = 1;

    /// <summary>Of stages that follow by themselves: which one this is, how many there may be, and whether to stop.</summary>
    public int LevelIndexInAutoOneByOne { get; set; }
    public int MaxLevelCountInAutoOneByOne { get; private set; }
    public bool InterruptAutoWhenFinishLevel { get; set; }

    /// <summary>The player has gone from such a row in the middle of a fight: no stage has stopped him.</summary>
    public bool IsLeft { get; set; }

    /// <summary>What such a row has brought so far.</summary>
    public List<Item> Rewards { get; private set; } = [];
    public Dictionary<int, int> KilledUnits { get; } = [];
    public List<int> levelFinished { get; } = [];

    /// <summary>The waves of a difficulty of the daily gold.</summary>
    public static LoadBattleInfo DailyMoney(Tab_DailyGoldDiff difficulty)
    {
        int[] waves = [.. difficulty.Waves.Select(wave => wave.ProgramLevel)];
        return new(waves.FirstOrDefault(), BattleType.DailyMoney)
        {
            levelIds = waves, round = waves.Length, RowId = difficulty.Id,
        };
    }

    public static LoadBattleInfo DailyBoss(Tab_DailyBoss difficulty) =>
        new(difficulty.ProgramLevel, BattleType.DailyBoss) { RowId = difficulty.Id };

    /// <summary>Against another player's army, in the time that its kind allows.</summary>
    public static LoadBattleInfo Duel(BattleFormation army, OtherUserInfo opponent, BattleKind? kind = null)
    {
        kind ??= BattleKind.Of(army.battleType);
        return new(DuelLevelId, army.battleType)
        {
            Kind = kind, redFormation = army, OtherUserInfo = opponent,
            resultType = kind.TimeLimit == null ? BattleResultType.Round : BattleResultType.Timer,
            duration = kind.TimeLimit?.Invoke() ?? 0,
        };
    }

    /// <summary>The same battle as it was before it began; a march stands still again.</summary>
    public LoadBattleInfo Again() => new(levelId, battleType)
    {
        Kind = Kind, RowId = RowId, levelIds = levelIds, round = round, duration = duration,
        redFormation = redFormation, OtherUserInfo = OtherUserInfo,
        resultType = resultType == BattleResultType.Timer ? BattleResultType.Timer : BattleResultType.Round,
    };

    public bool IsPvp() => battleType.IsPvp();

    /// <summary>From here on, the next stage begins by itself.</summary>
    public void SetToAutoOneByOne()
    {
        resultType = BattleResultType.Auto_OneByOne;
        MaxLevelCountInAutoOneByOne = VipProxy.Instance.GetMaxKeepOnBattleCount();
        (LevelIndexInAutoOneByOne, InterruptAutoWhenFinishLevel, IsLeft) = (0, false, false);
        Rewards.Clear();
        KilledUnits.Clear();
        levelFinished.Clear();
    }

    /// <summary>Takes over what the player's privileges give.</summary>
    public void UpdateBattleInfo() => CoinFactor = VipProxy.Instance.GetKillCoinFactor();

    public void AddRewards(IEnumerable<Item> items) => Rewards = BattleResultInfo.Merged(Rewards.Concat(items));

    public void AddKillUnits(Dictionary<int, int> killUnits)
    {
        foreach (var (unit, count) in killUnits) KilledUnits[unit] = KilledUnits.GetValueOrDefault(unit) + count;
    }

    public void FinishLevel(int level) => levelFinished.Add(level);
}
