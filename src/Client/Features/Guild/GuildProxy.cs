using Logic;

namespace OrvGame;

/// <summary>The client's copy of the player's guild and of the lists that its screens show. The server owns all of it.</summary>
[RegisteredProxy(36)]
public sealed partial class GuildProxy : Proxy<GuildProxy>
{
    /// <summary>How many guilds or chat lines are asked for at once.</summary>
    public const int PageSize = 20;

    const int SecondsBetweenDonationChecks = 5;

    readonly HashSet<int> guildAlreadyVerifyList = [];
    int timeCheckCount, mKnownGuild;
    bool mHasOldestMessage;

    /// <summary>None while the player is in no guild.</summary>
    public GuildBase? playerGuildBase { get; private set; }

    /// <summary>The player is in a guild, and not only its card is here, which is all that login and founding tell.</summary>
    public bool IsGuildKnown => playerGuildBase != null && playerGuildBase.GuildId == mKnownGuild;

    /// <summary>The player as a member; it stays when the player leaves.</summary>
    public GuildUser? playerGuildUser { get; private set; }

    public bool isSigned { get; private set; }
    public long guildExp { get; private set; }
    public long guildPoint { get; private set; }
    public long lastCodeChangeTime { get; private set; }

    // Donations that are left, and when there are new ones; 0 when none are awaited.
    public int leftDonationTimes { get; private set; }
    public long donateRefreshTime { get; private set; }
    public int leftFregmentDonationTimes { get; private set; }
    public long donateFregmentRefreshTime { get; private set; }

    /// <summary>From 1; 0 when the player is not in the ranking.</summary>
    public int playerDonationRank { get; private set; }

    public long shopRefreshTime { get; private set; }
    public long shopLastRefreshTime { get; private set; }
    public int curStockTimes { get; private set; }

    public Item? supportHeroItem { get; private set; }
    public int leftSupportTimes { get; private set; }
    public int leftUseSupportTimes { get; private set; }

    public IList<GuildBase> guildList { get; private set; } = [];
    public IList<GuildUser> verifyUserList { get; private set; } = [];
    public IList<GuildUser> guildUserList { get; private set; } = [];
    public IList<GuildUser> guildDonationRankList { get; private set; } = [];
    public IList<GuildShopGoods> guildShopGoodsList { get; private set; } = [];
    public IList<GuildSupportHero> guildSupportHeroList { get; private set; } = [];

    /// <summary>The oldest line first; none until the chat has been loaded.</summary>
    public List<GuildMessageContent>? guildMessageList { get; private set; }

    /// <summary>There are lines before those that are held. The server keeps only the latest.</summary>
    public bool HasOlderMessages => guildMessageList is [{ IsFirst: false }, ..] && !mHasOldestMessage;

    /// <summary>The newest first, and before each day an entry without a message.</summary>
    public List<GuildMembersLogItem> guildLogItemList { get; } = [];

    /// <summary>That of a plain member until the server has told.</summary>
    public int OwnJob => playerGuildUser?.JobId ?? GuildJob.Member;

    static PlayerProxy Player => PlayerProxy.Instance;

    bool IsOpenMember => UnlockSystemHelper.IsGuildUnlock() && playerGuildBase != null;

    public override void OnRegister()
    {
        Player.ReadLogin(login => SetPlayerGuildData(login.UserData.GuildBase, isLogin: true));
        HearPushes();
        Request.QuietRefusals("guild_user_set", ErrorCode.InvalidRequest, ErrorCode.GuildAppointNotMember,
            ErrorCode.GuildAppointNotAuthorized, ErrorCode.GuildAppointAdminLimit);
        Request.QuietRefusals("guild_verify_dispose", ErrorCode.InvalidRequest, ErrorCode.GuildVerifyFull,
            ErrorCode.GuildVerifyJoined, ErrorCode.GuildVerifyJoinedOther);
    }

    /// <summary>A login without the guild that was known means that the player was removed meanwhile.</summary>
    public void SetPlayerGuildData(GuildBase? guildBase, bool isLogin)
    {
        if (isLogin && guildBase == null && playerGuildBase != null)
        {
            Notify(ApplicationFacade.GUILD_PLAYER_REMOVE_NORTIFY);
            ClearGuildData();
            return;
        }
        var isChange = playerGuildBase?.GuildId != guildBase?.GuildId;
        playerGuildBase = guildBase;
        if (isChange) Notify(ApplicationFacade.GUILD_MEMBERSHIP_CHANGED);
    }

    public void ResetPlayerGuildBaseData(GuildBase? baseData)
    {
        if (baseData == null) return;
        var isNew = playerGuildBase == null;
        SetPlayerGuildData(baseData, isLogin: false);
        if (isNew) LoadNewestChat();
    }

    public void ClearGuildData()
    {
        SetPlayerGuildData(null, isLogin: false);
        (guildMessageList, mKnownGuild) = (null, 0);
        guildAlreadyVerifyList.Clear();

        // Who led this guild must not be taken for the leader of the next.
        (verifyUserList, guildUserList) = ([], []);
    }

    /// <summary>0 without a guild.</summary>
    public int GetGuildLevel() => playerGuildBase?.Level ?? 0;

    public int GetGuildListCount() => guildList.Count;

    public GuildBase? GetGuildBaseByIndex(int index) => guildList.ElementAtOrDefault(index);

    public GuildBase? GetGuildBaseById(int id) => guildList.FirstOrDefault(guild => guild.GuildId == id);

    public void AddAlreadyVerifyList(int id) => guildAlreadyVerifyList.Add(id);

    /// <summary>The player has asked to join this guild.</summary>
    public bool CheckGuildIsVerify(int id) => guildAlreadyVerifyList.Contains(id);

    public int GetGuildVerifyListCount() => verifyUserList.Count;

    public GuildUser? GetGuildVerifyUserByIndex(int index) => verifyUserList.ElementAtOrDefault(index);

    public void RemoveGuildVerifyUser(string userId)
    {
        if (Find(verifyUserList, userId) is { } applicant) verifyUserList.Remove(applicant);
    }

    public GuildUser? GetGuildPresidentData() => guildUserList.FirstOrDefault(user => user.JobId == GuildJob.President);

    public List<GuildUser> GetGuildUsersByJob(int jobID) => [.. guildUserList.Where(user => user.JobId == jobID)];

    public GuildUser? GetGuildUserById(string userId) => Find(guildUserList, userId);

    public string GetGuildUserNameById(string userId) =>
        GetGuildUserById(userId) is { } user ? StringHelper.GetPlayerName(user.Base) : StringHelper.Nameless(userId);

    public void ChangeUserJob(string userId, int jobId) => GetGuildUserById(userId)?.JobId = jobId;

    public void RemoveGuildUser(string userId)
    {
        if (GetGuildUserById(userId) is { } user) guildUserList.Remove(user);
    }

    /// <summary>The player has handed the lead over.</summary>
    public void PlayerPresidentJobChange()
    {
        if (playerGuildUser is { JobId: GuildJob.President } own && GetGuildUserById(Player.UserId) is { } listed)
            own.JobId = listed.JobId = GuildJob.Member;
    }

    /// <summary>The newest line that is still to be fetched; 0 asks for the newest of all.</summary>
    public long GetLastMsgID() => guildMessageList is [var oldest, ..] ? Math.Max(1, oldest.msgID - 1) : 0;

    public void UpdatePlayerDonationRank()
    {
        var own = Find(guildDonationRankList, Player.UserId);
        playerDonationRank = own == null ? 0 : guildDonationRankList.IndexOf(own) + 1;
        if (own != null) playerGuildUser?.ContributionValue = own.ContributionValue;
    }

    /// <summary>The fragments in the bag that a row of the donations takes: only those of heroes that are owned.</summary>
    public List<Item> GetDonationFragItems(int id) => Player.GetItemListByType(ItemHelper.ITEM_TYPE_HERO_FRAGMENT)
        .FindAll(fragment => GuildDonations.Takes(id, fragment.TempID, LevelOfHero));

    public void UpdateGoodsData(int goodsId, int consumeCount)
    {
        foreach (var goods in guildShopGoodsList.Where(goods => goods.GoodsId == goodsId)) goods.ShopStock -= consumeCount;
    }

    /// <summary>What the next restock costs; beyond the table it stays at the last price.</summary>
    public int GetStockShopConumeCount() => (TableManager.GetGuildShopRefreshByID(curStockTimes + 1)
        ?? TableManager.GetGuildShopRefresh().Values.LastOrDefault())?.Consume ?? 0;

    /// <summary>The player has seen the shop as it is now.</summary>
    public void RecordShopLastRefreshTime()
    {
        if (UserDataManager.Instance.UserDataByID.guildShopRefreshTimeRecord == shopLastRefreshTime) return;
        UserDataManager.Instance.SetGuildShopRefreshTime(shopLastRefreshTime);
        Fresh(RedDotEnum.Root_Territory_Guild_Shop);
    }

    public void SetUserLogItemList(GuildMembersLogItem logItem) => GuildRecordList.Append(guildLogItemList, logItem);

    /// <summary>Called once a second; asks for the donations when their time has come.</summary>
    public void CheckDonationTime()
    {
        if (playerGuildBase == null || ++timeCheckCount < SecondsBetweenDonationChecks) return;
        timeCheckCount = 0;
        if (donateRefreshTime == 0 || donateRefreshTime > Player.GetTimeStamp()) return;
        donateRefreshTime = 0;
        C2S_GUildDonationInfo();
    }

    public bool RedDotCheckCanSign() => IsOpenMember && !isSigned;

    public bool RedDotCheckHasDonateTimes() => IsOpenMember && (leftDonationTimes > 0 || leftFregmentDonationTimes > 0);

    public bool RedDotCheckIsRefreshShop() => IsOpenMember && shopLastRefreshTime != 0
        && shopLastRefreshTime != UserDataManager.Instance.UserDataByID.guildShopRefreshTimeRecord;

    public bool RedDotCheckHasVerify() =>
        UnlockSystemHelper.IsGuildUnlock() && GuildJob.IsOfficer(OwnJob) && verifyUserList.Count > 0;

    [RedDotLeaf(RedDotEnum.Root_Territory_Guild_Sign)]
    static int? CountSignIn() => Instance.RedDotCheckCanSign() ? 1 : 0;

    [RedDotLeaf(RedDotEnum.Root_Territory_Guild_Donate)]
    static int? CountDonations() => Instance.RedDotCheckHasDonateTimes() ? 1 : 0;

    [RedDotLeaf(RedDotEnum.Root_Territory_Guild_Shop)]
    static int? CountNewGoods() => Instance.RedDotCheckIsRefreshShop() ? 1 : 0;

    [RedDotLeaf(RedDotEnum.Root_Territory_Guild_Setting_Verify)]
    static int? CountApplicants() => Instance.RedDotCheckHasVerify() ? 1 : 0;

    [RedDotLeaf(RedDotEnum.Root_Territory_Guild_UnJoin)]
    static int? CountNoGuild() => UnlockSystemHelper.IsGuildUnlock() && Instance.playerGuildBase == null ? 1 : 0;

    [PlayerBonus]
    static BaseAttributeBuffs InitGuildBuff() => new GuildAttributeBuffs(Instance.GetGuildLevel());

    [EverySecond(7)]
    static void Tick() => Instance.CheckDonationTime();

    [OnUnlock("guild", order: 15)]
    static void Invite() => Fresh(RedDotEnum.Root_Territory_Guild_UnJoin);

    // Two steps, with a pause after each; without a guild there is one pause.
    [AfterEnterHome(160)]
    static int AskAfterLogin()
    {
        if (Instance.playerGuildBase == null) return 1;
        Instance.C2S_GuildInfo(how: Sending.Background);
        Instance.LoadNewestChat();
        return 1;
    }

    [AfterEnterHome(161)]
    static int AskForTheRest()
    {
        if (Instance.playerGuildBase == null) return 0;
        Instance.C2S_GuildVerifyList(how: Sending.Background);
        Instance.C2S_GuildShopInfo(how: Sending.Background);
        return 1;
    }

    // The new day brings a new sign-in.
    [OnNewDay(91)]
    static int AskAtDawn()
    {
        if (Instance.playerGuildBase != null) Instance.C2S_GuildInfo(how: Sending.Background);
        return 0;
    }

    static void Fresh(RedDotEnum dot) => RedDotManager.Instance.FreshRedDot(dot);

    static int? LevelOfHero(int template) =>
        Player.GetItemListByType(ItemHelper.ITEM_TYPE_HERO).Find(hero => hero.TempID == template && hero.Count > 0)?.Level;

    static GuildUser? Find(IEnumerable<GuildUser> users, string userId) =>
        users.FirstOrDefault(user => user.Base?.UserID == userId);

    void LoadNewestChat() => C2S_GuildMessageList(
        () => Notify(ApplicationFacade.GUILD_GET_MESSAGE_LIST_NOTIFY), failCallback: null, msgID: 0, PageSize);
}
