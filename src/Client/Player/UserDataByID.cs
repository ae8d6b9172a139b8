namespace OrvGame;

/// <summary>What an account has seen on this machine. Lists called "new" hold what no longer is.</summary>
public sealed class UserDataByID
{
    /// <summary>When the account was made; 0 if it was last entered before that was noted.</summary>
    public long CreateTime;

    /// <summary>Avatars and frames that the player has looked at.</summary>
    public List<int> AvatarList = [2000001, 2100001];

    /// <summary>The card last chosen for drawing in battles.</summary>
    public int DrawCardCurrentIndex;

    /// <summary>Steps of the tutorial that were reported.</summary>
    public List<int> GuideFunnelSteps = [];

    public List<ulong> HeroIsNew = [];
    public List<int> SoilderIsNew = [];
    public List<int> SevenDayHasKnow = [];

    /// <summary>Soldiers that were won at least once.</summary>
    public List<int> SoilderIsGot = [];

    public List<int> OpenedExchangeShopID = [];

    /// <summary>Battles whose report was read.</summary>
    public List<string> NFTArenaBattleLog = [];

    /// <summary>Of each kind of activity the last one that was opened.</summary>
    public List<string> OpenedCumulatives = [];

    public List<long> OpenedAnnouncements = [];

    /// <summary>Lap whose rewards were shown in advance.</summary>
    public int PassRewardPreShownRound;

    /// <summary>End of the season that the player knows of.</summary>
    public long CurrentLegendArenaCode;

    /// <summary>Announcements that the player doesn't want to see again.</summary>
    public List<long> AnnouncementRecodeData = [];

    /// <summary>Day of the last visit, as 20231224.</summary>
    public int VipChargeRecodeDate;

    public long guildShopRefreshTimeRecord;

    /// <summary>1: the player asked not to be shown the same announcements again.</summary>
    public int AnnouncementRecode;

    public List<ulong> FlagItemIsNew = [];
}
