namespace OrvTable;

// Rows that the format of the tables knows, but that no table of the game holds.

// What a box holds.
public class Tab_Box : ITableSerializable
{
    public int BoxId;
    public string DropLib = "";
}

// A list that things are drawn from.
public class Tab_DropLib : ITableSerializable
{
    public int DropId, MaxDrop, RepeatType;
    public string DropItem = "";
}

// The pattern of a mail.
public class Tab_Mail : ITableSerializable
{
    public int Id;
    public string Remarks = "", Title = "", Appellation = "", Content = "", Signature = "";
    public int ExpireTime;
    public string Reward = "";
    public int ShowGm;
}

// What a new player begins with.
public class Tab_InitialRole : ITableSerializable
{
    public int Id;
    public string Item = "";
    public List<int> Formations = [];
    public List<string> StageLevel = [];
    public int IdleRewardTime;
}

// What the first use of a wallet hero brings.
public class Tab_NftHeroGift : ITableSerializable
{
    public string NftAddr = "", FirstUseGift = "";
    public int MailTempId;
}

// A text that replaces one of the game.
public class Tab_HotDictionaries : ITableSerializable
{
    public string Id = "", Remarks = "", CHS = "", EN = "", KR = "", ES = "", VN = "", IDO = "", CHT = "";
}

// How rivals are chosen in the arena.
public class Tab_ArenaMatch : ITableSerializable
{
    public int Id;
    public List<int> RankRange = [];
    public string MatchType = "", MatchFactors = "";
}

// The same in the legend arena.
public class Tab_LegendArenaMatch : ITableSerializable
{
    public int Id;
    public List<int> RankRange = [];
    public string MatchType = "", MatchFactors = "";
}

// The same in the guild arena.
public class Tab_GuildArenaMatch : ITableSerializable
{
    public int Id;
    public List<int> RankRange = [];
    public string MatchType = "", MatchFactors = "";
}

// The same in the contest arena.
public class Tab_ContestArenaMatch : ITableSerializable
{
    public int Id;
    public List<int> RankRange = [];
    public string MatchType = "", MatchFactors = "";
}

// The same in the small arena of three.
public class Tab_MiniArena3v3Match : ITableSerializable
{
    public int Id;
    public List<int> RankRange = [];
    public string MatchType = "", MatchFactors = "";
}

// An invented rival of the legend arena.
public class Tab_LegendArenaRobot : ITableSerializable
{
    public int ID, RobotCount;
    public List<int> Level = [], Point = [], ArrayType = [], MaxHeroCount = [];
    public string Hero = "";
    public List<string> Soldier = [];
}

// The same in the contest arena.
public class Tab_ContestArenaRobot : ITableSerializable
{
    public int ID, RobotCount;
    public List<int> Level = [], Point = [], ArrayType = [], MaxHeroCount = [];
    public string Hero = "";
    public List<string> Soldier = [];
}

// The same in the arena of three, without points.
public class Tab_Arena3v3Robot : ITableSerializable
{
    public int ID, RobotCount;
    public List<int> Level = [], ArrayType = [], MaxHeroCount = [];
    public string Hero = "";
    public List<string> Soldier = [];
}

// The same in the small arena of three.
public class Tab_MiniArena3v3Robot : ITableSerializable
{
    public int ID, RobotCount;
    public List<int> Level = [], ArrayType = [], MaxHeroCount = [];
    public string Hero = "";
    public List<string> Soldier = [];
}

// Price of further fights in the contest arena.
public class Tab_ContestArenaChallenge : ITableSerializable
{
    public int Id;
    public List<int> ChallengeRange = [];
    public string Consume = "";
}

// The same in the small arena of three.
public class Tab_MiniArena3v3Challenge : ITableSerializable
{
    public int Id;
    public List<int> ChallengeRange = [];
    public string Consume = "";
}

// Reward for places in the contest arena.
public class Tab_ContestArenaRankReward : ITableSerializable
{
    public int Id;
    public List<int> RankRange = [];
    public string DailyReward = "", SeasonReward = "";
}

// The same in the small arena of three.
public class Tab_MiniArena3v3RankReward : ITableSerializable
{
    public int Id;
    public List<int> RankRange = [];
    public string DailyReward = "", WeeklyReward = "", SeasonReward = "";
}

// A task of the contest arena.
public class Tab_ContestArenaTask : ITableSerializable
{
    public int Id;
    public string Desc = "", Condition = "", Reward = "";
}

// The same in the small arena of three.
public class Tab_MiniArena3v3Task : ITableSerializable
{
    public int Id;
    public string Desc = "", Condition = "", Reward = "";
}

// What heroes add in the small arena of three.
public class Tab_MiniArena3v3Buff : ITableSerializable
{
    public int Id, NeedHeroLevel, AddAttribute;
    public List<string> ShowIcon = [];
}
