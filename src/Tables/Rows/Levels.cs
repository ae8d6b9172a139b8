namespace OrvTable;

// A stage of the road; the id is 11010000 + its number.
public class Tab_StageLevel : ITableSerializable
{
    public int Id, LevelType, LevelNumb, Chapter;
    public string BonusReward = ""; // [[item,count],…]
    public string ShowType = ""; // item that the home page shows for it
    public int FightingShow;
    public int Themes; // Tab_ThemesResource
    public int SuppressLevel, PowerChecking, WheelChecking;
}

// A chapter: a stretch of the road with its own place.
public class Tab_Area : ITableSerializable
{
    public int AreaId;
    public string Name = "";
    public int BeginLevel, EndLevel;
    public string Reward = ""; // [[item,count],…]
    public string MapName = "", BgResource = "";
    public int FightingShow, Themes;
}

// The scenery of a battle.
public class Tab_ThemesResource : ITableSerializable
{
    public int ResourceId;
    public string AreaBg = "", LevelScene = "", HeroModel = "";
    public List<int> CampScale = [];
}

// Settings for building levels.
public class Tab_ProgramLevel : ITableSerializable
{
    public int Level, BattleMap, RedCounts, CopiedLevel, Lv1111102, Lv1110902, Lv1110802, Lv1111702, Lv1111802, Lv1112102;
    public float AttributeUp;
}

// A test group and the set of level files that it plays.
public class Tab_AbTest : ITableSerializable
{
    public int ID, LevelGroup;
}

// What the war chest earns in an hour, by range of stages.
public class Tab_IdleReward : ITableSerializable
{
    public int LevelStart, LevelEnd;
    public string Reward = ""; // [[item,count],…]
    public string ItemReward = "";
    public int RewardLevel;
    public string ItemRewardShow = ""; // [[item,count],…]
}

// The n-th fast march of a day.
public class Tab_FastIdleReward : ITableSerializable
{
    public int Id;
    public string Consume = ""; // [[item,count],…]
    public int RewardTime; // seconds
}

// A milestone on the road.
public class Tab_MasterChallenge : ITableSerializable
{
    public int Id, Level;
    public string Reward = ""; // [[item,count],…]
}

// A button at the side of the home page.
public class Tab_Sidebar : ITableSerializable
{
    public int Id;
    public string Remark = "", Function = "";
    public int Sort;
    public int Location; // 1 left, 2 right
    public int KeepShow; // 1: also while its side is folded
    public int CountDown;
}

// A floor of the tower.
public class Tab_Tower : ITableSerializable
{
    public int Fighting;
    [Key] public int Id;
    public int LevelType;
    public int ModelShow; // Tab_Soldiers
    public int ProgramLevel;
    public string Reward = ""; // [[item,count],…]
    public int ThemesResource; // Tab_ThemesResource
}

// A reward for everybody once anybody reaches a floor.
public class Tab_TowerSeverReward : ITableSerializable
{
    public int Id, NeedTowerLevel;
    public string Reward = ""; // [[item,count],…]
}

// A level of a species' dungeon.
public class Tab_SpeciesDungeon : ITableSerializable
{
    public int Id, DungeonType, Sort, ProgramLevel;
    public string Reward = "";
    public int RaidFighting, Fighting;
    public int ThemesResource; // Tab_ThemesResource
}

// Price of further chances in the species' dungeons.
public class Tab_SpeciesDungeonChallenge : ITableSerializable
{
    public int Id;
    public List<int> ChallengeRange = [];
    public string Consume = ""; // [[item,count],…]
}

// A dungeon and the species that may enter.
public class Tab_SpeciesDungeonType : ITableSerializable
{
    public int Id;
    public List<int> Species = [];
    public string DungeonName = "";
}

// Chances a day: row 1 is the daily gold, row 2 the daily boss.
public class Tab_DailyChallenge : ITableSerializable
{
    public int Id, FreeTimes, PurchaseTimes;
    public string AddTimesCost = ""; // [[item,count],…]
    public int ConsumeType;
    public string Consume = ""; // [[item,count],…]
}

// A difficulty of the daily gold.
public class Tab_DailyGoldDiff : ITableSerializable
{
    public int Id, MaxWave, Fighting;
    public int ThemesResource; // Tab_ThemesResource
    public int UnlockLevel;
}

// A wave of the daily gold.
public class Tab_DailyGold : ITableSerializable
{
    public int Id;
    public int LevelDiff; // Tab_DailyGoldDiff
    public int Wave, ProgramLevel;
    public string Reward = ""; // [[item,count],…]
}

// A difficulty of the daily boss.
public class Tab_DailyBoss : ITableSerializable
{
    public int Id, LevelDiff, ProgramLevel;
    public string Reward = "";
    public int Fighting;
    public int ThemesResource; // Tab_ThemesResource
    public int UnlockLevel;
    public string BossHead = "";
}

// A tile of the challenge page.
public class Tab_ChallengeEnter : ITableSerializable
{
    public int Id, ChallengeType;
    public string Challenge = "";
}

// A step of the tutorial.
public class Tab_Guide : ITableSerializable
{
    public int Id;
    public string Remark = "";
    public int GuideType, TriggerType, TriggerPrior;
    public string Trigger = "";
    public string TriggerParam = ""; // a|b|c
    public string RelateUiName = "", RelateComponentPath = "", TipsMsg = "";
    public int TipsDirection;
    public string MsgPosition = ""; // "x,y,z"
    public string TipsHandPosition = ""; // "x,y,z"
    public int TipsType;
}

// When a function or unit opens; the condition is the last stage that still keeps it closed.
public class Tab_Unlock : ITableSerializable
{
    public int Id;
    public string Name = "", Function = "";
    public int ContentShow; // Tab_Soldiers
    public List<string> Content = [];
    public string Desc = "", Tips = "", UnlockType = "";
    public int UnlockCondition;
}
