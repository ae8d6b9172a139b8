namespace OrvTable;

// Price of further fights in the arena.
public class Tab_ArenaChallenge : ITableSerializable
{
    public int Id;
    public List<int> ChallengeRange = [];
    public string Consume = ""; // [[item,count],…]
}

// Reward for points in the arena.
public class Tab_ArenaAdvanced : ITableSerializable
{
    public int Id;
    public string RankName = "", Remark = "";
    public int Integral;
    public string Reward = ""; // [[item,count],…]
}

// Reward for places in the arena.
public class Tab_ArenaRankReward : ITableSerializable
{
    public int Id;
    public List<int> RankRange = [];
    public string DailyReward = ""; // [[item,count],…]
    public string SeasonReward = ""; // [[item,count],…]
}

// How places move in the arena.
public class Tab_ArenaLevel : ITableSerializable
{
    public int Id;
    public List<float> RiseRank = [], ReduceRank = [];
}

// An invented rival.
public class Tab_ArenaRobot : ITableSerializable
{
    public int ID, RandomWeight;
    public List<int> Level = [], Point = [], ArrayType = [];
    public string Hero = "";
    public List<string> Soldier = [];
}

// Price of further fights in the legend arena.
public class Tab_LegendArenaChallenge : ITableSerializable
{
    public int Id;
    public List<int> ChallengeRange = [];
    public string Consume = ""; // [[item,count],…]
}

// Reward for deeds in the legend arena.
public class Tab_LegendArenaTask : ITableSerializable
{
    public int Id;
    public string Desc = "";
    public string Condition = ""; // [[goal,target]]
    public string Reward = ""; // [[item,count],…]
}

// Reward for places in the legend arena.
public class Tab_LegendArenaRankReward : ITableSerializable
{
    public int Id;
    public List<int> RankRange = [];
    public string DailyReward = ""; // [[item,count],…]
    public string SeasonReward = ""; // [[item,count],…]
}

// Price of further fights in the three-hero arena.
public class Tab_Arena3v3Challenge : ITableSerializable
{
    public int Id;
    public List<int> ChallengeRange = [];
    public string Consume = ""; // [[item,count],…]
}

// Reward for deeds in the three-hero arena.
public class Tab_Arena3v3Task : ITableSerializable
{
    public int Id;
    public string Desc = "";
    public string Condition = ""; // [[goal,target]]
    public string Reward = ""; // [[item,count],…]
}

// Reward for places in the three-hero arena.
public class Tab_Arena3v3RankReward : ITableSerializable
{
    public int Id;
    public List<int> RankRange = [];
    public string DailyReward = ""; // [[item,count],…]
    public string WeeklyReward = ""; // [[item,count],…]
    public string SeasonReward = ""; // [[item,count],…]
    public List<int> DailyRankShow = [];
    public string DailyRewardShow = ""; // [[item,count],…]
    public List<int> WeeklyRankShow = [];
    public string WeeklyRewardShow = ""; // [[item,count],…]
}

// Whom the places of the three-hero arena meet.
public class Tab_Arena3v3Match : ITableSerializable
{
    public int Id;
    public List<int> RankRange = [];
    public string MatchType = "", MatchFactors = "";
}

// What a wallet hero of a level adds in the three-hero arena.
public class Tab_Arena3v3Buff : ITableSerializable
{
    public int Id, NeedHeroLevel;
    public int AddAttribute; // Tab_AttributeBuff
    public List<string> ShowIcon = [];
}

// Limits of power between players, by arena.
public class Tab_PvpPowerCheck : ITableSerializable
{
    public int ID;
    public string ApponentPower = "";
    public float ArenaPowerProp, LegendArenaProp, Arena3v3Prop, GuildArenaPowerProp;
}
