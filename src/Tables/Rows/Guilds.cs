namespace OrvTable;

// A setting of guilds.
public class Tab_GuildBase : ITableSerializable
{
    public string Id = "", Param = "";
}

// A guild's level.
public class Tab_GuildLevel : ITableSerializable
{
    public int GuildLevel, NeedExp, MaxMember;
    public string MembershipCount = ""; // a|b|c
    public string OpenGuildFunction = "";
    public int GuildBuff; // Tab_AttributeBuff
}

// A right, and which jobs have it: class 1 is a plain member, class 4 the leader.
public class Tab_GuildPermissions : ITableSerializable
{
    public string PermissionsName = "";
    public int Class1, Class2, Class3, Class4;
}

// A choice of donation.
public class Tab_GuildDonation : ITableSerializable
{
    public int Id, DonationGroup, ItemId, ItemCount;
    public string ItemLimit = ""; // [[kind of condition,value],…]
    public string PersonPoint = ""; // [[item,count],…]
    public int GuildPoint, GuildExp;
}

// Reward for places among the donors.
public class Tab_GuildDonationRankReward : ITableSerializable
{
    public int Id;
    public List<int> RankRange = [];
    public string WeeklyReward = ""; // [[item,count],…]
}

// Goods of the guild shop.
public class Tab_GuildShop : ITableSerializable
{
    public int Id, ItemId, ItemNum, BuyNum, Weight, Price, LevelLimits;
}

// Rare goods of the guild shop.
public class Tab_GuildShopSpecial : ITableSerializable
{
    public int Id, ItemId, ItemNum, Price;
}

// Price of the n-th restocking of the guild shop.
public class Tab_GuildShopRefresh : ITableSerializable
{
    public int Times, Consume;
}

// What a guild hears about itself.
public class Tab_GuildEvent : ITableSerializable
{
    public int Id;
    public string Event = "", Remark = "", ChatMessage = "", MemberLogParam = "", ShopLog = "";
    public int MailObject, MailId;
}

// A setting of the battle hall.
public class Tab_WarHallBase : ITableSerializable
{
    public string Id = "", Param = "";
}

// Price of the n-th inspiration.
public class Tab_WarHallInspireBuy : ITableSerializable
{
    public int Times;
    public string Consume = ""; // [[item,count],…]
}

// A setting of the guild arena.
public class Tab_GuildArenaBase : ITableSerializable
{
    public string Id = "", Param = "";
}

// Price of further fights in the guild arena.
public class Tab_GuildArenaChallenge : ITableSerializable
{
    public int Id;
    public List<int> ChallengeRange = [];
    public string Consume = ""; // [[item,count],…]
}

// A box for fights in the guild arena.
public class Tab_GuildArenaTask : ITableSerializable
{
    public int Id;
    public string Desc = "";
    public string Condition = ""; // [[goal,target]]
    public string Reward = ""; // [[item,count],…]
}

// Points for places in the guild arena.
public class Tab_GuildArenaScore : ITableSerializable
{
    public int Id;
    public List<int> Rank = [];
    public int Score;
}

// Weekly reward for places in the guild arena.
public class Tab_GuildArenaReward : ITableSerializable
{
    public int Id;
    public List<int> RankRange = [];
    public string WeeklyReward = ""; // [[item,count],…]
}

// Season reward for places in the guild arena.
public class Tab_GuildArenaRankReward : ITableSerializable
{
    public int Id;
    public List<int> RankRange = [];
    public string SeasonReward = ""; // [[item,count],…]
}
