using Logic;

namespace OrvGame;

/// <summary>A portrait and its frame, as the player picks them.</summary>
public sealed record AvatarInfo(int FrameId, int AvatarId);

/// <summary>What a rise in level tells the player. The body of "LevelUpUI".</summary>
public sealed record LevelUpInfo(int PreLevel, int CurLevel);

/// <summary>Where a portrait stands.</summary>
public enum UIAvatarType { Main, Detail, SelectFrame, SelectAvatar }

/// <summary>The player's own level, which experience decides, the rewards of its steps, and the portrait.</summary>
public sealed class PlayerLevelDataManager : Singleton<PlayerLevelDataManager>
{
    const int Unknown = -1, BeforeOthers = 999;

    int mPlayerLevel = Unknown;
    List<int>? mClaimedLevelList;

    PlayerLevelDataManager() { }

    public Logic.AvatarInfo? Data { get; private set; }

    /// <summary>A new level waits to be celebrated on the home page.</summary>
    public bool HasLevelUpToPopu { get; set; }

    /// <summary>The server has said which rewards were taken.</summary>
    public bool IsLoadedClaimedInfo { get; private set; }

    public bool IsRequested => mClaimedLevelList != null;

    bool HasNextLevel => TableManager.GetPlayerLevelByID(GetPlayerLevel() + 1) != null;

    public int GetPlayerLevel()
    {
        if (mPlayerLevel == Unknown) AddExp();
        return mPlayerLevel;
    }

    /// <summary>The level that so much experience reaches.</summary>
    public static int CaculateLevel(long exp) => PlayerExperience.LevelOf(exp);

    public static long GetCurrentExp() => PlayerProxy.Instance.ExpCount;

    /// <summary>The bag holds more experience.</summary>
    public void AddExp() => mPlayerLevel = CaculateLevel(GetCurrentExp());

    /// <summary>Experience since this level began; 0 on the last one.</summary>
    public long GetPlayerExpExtra() =>
        HasNextLevel ? GetCurrentExp() - PlayerExperience.NeededFor(GetPlayerLevel()) : 0;

    /// <summary>Experience from this level to the next; 0 on the last one.</summary>
    public long GetNextLevelExp() =>
        HasNextLevel ? PlayerExperience.NeededFor(GetPlayerLevel() + 1) - PlayerExperience.NeededFor(GetPlayerLevel()) : 0;

    /// <summary>Experience in all at which the next level begins; on the last one, where that began.</summary>
    public long GetNextLevelNeexExp() => PlayerExperience.NeededFor(GetPlayerLevel() + (HasNextLevel ? 1 : 0));

    public int GetAvatarByType(UIAvatarType type) =>
        (type == UIAvatarType.SelectAvatar ? Data?.AvatarId : Data?.FrameId) ?? 0;

    public static bool HasReward(int level) =>
        TableManager.GetPlayerLevelByID(level) is { } row && (row.Reward != "" || row.AttributeReward != "");

    public bool HasClaimedLevel(int levelId) => mClaimedLevelList?.Contains(levelId) ?? false;

    /// <summary>Some level that was reached still has its reward.</summary>
    public bool HasCanClaimLevel() =>
        IsRequested && Enumerable.Range(1, GetPlayerLevel()).Any(level => !HasClaimedLevel(level) && HasReward(level));

    /// <summary>The level to which the list of rewards scrolls: the last one before something is left to take.</summary>
    public int GetLastClaimedLevel()
    {
        var last = 1;
        foreach (var level in (mClaimedLevelList ?? []).Where(level => level > 1).Order())
        {
            if (level != last + 1 && (HasReward(last + 1) || TableManager.GetPlayerLevelByID(last + 1) == null)) break;
            last++;
        }
        return last == GetPlayerLevel() ? last - 1 : last;
    }

    /// <summary>Sets portrait and frame, unless the player wears them already.</summary>
    public void ChangeAvatar(AvatarInfo info, Action? callBack)
    {
        if (Data?.AvatarId == info.AvatarId && Data.FrameId == info.FrameId) return;
        var chosen = new Logic.AvatarInfo { AvatarId = info.AvatarId, FrameId = info.FrameId };
        PlayerLevelDataProxy.Instance.RequestChangeAvatar(chosen, () =>
        {
            Data = chosen;
            Notify(ApplicationFacade.HOME_UPDATE_AVATAR);
            callBack?.Invoke();
        });
    }

    /// <summary>A portrait from a social network goes with its name; as on the server, the first one takes its place.</summary>
    public void DropSocialPortrait()
    {
        if (Data?.AvatarId != TableManager.GetConfig().SocialHead) return;
        Data.AvatarId = PlayerProxy.Instance.GetItemListByType(ItemHelper.ITEM_TYPE_AVATAR).Min(item => item.TempID);
    }

    // A login may bring another account, whose experience counts from now on.
    public void SetServerData(Logic.AvatarInfo? data)
    {
        mPlayerLevel = Unknown;
        Data = data ?? Data;
    }

    public void PlayerLevelNotify(S2C_UpdatePlayerLevel push)
    {
        PlayerProxy.Instance.Gain(push.AddItems);
        // Levels that a march has brought one after the other are celebrated as one rise.
        var (forms, form) = (UIManager.Instance, typeof(LevelUpUI).FullName!);
        var from = forms.WithdrawPending(form) is LevelUpInfo waiting ? waiting.PreLevel : push.PreLevel;
        var rise = new LevelUpInfo(from, push.CurrentLevel);
        HasLevelUpToPopu = forms.ShowPopuWithPendingInMainchrome(form, rise, BeforeOthers) == null;
    }

    public void PlayerClaimedInfoNotify(S2C_ClaimedPlayerLevelInfo reply)
    {
        mClaimedLevelList = [.. reply.ClaimedLevelID];
        IsLoadedClaimedInfo = true;
        Notify(ApplicationFacade.UPDATE_HOMEPAGE_RIGHTSIDE_STATE);
        RedDotManager.Instance.FreshRedDot(RedDotEnum.Root_LeftSidebar_LevelReward);
    }

    public void PlayerClaimLevelRewardNotify(S2C_ClaimPlayerLevelReward reply, int levelId)
    {
        (mClaimedLevelList ??= []).Add(levelId);
        PlayerProxy.Instance.Gain(reply.AddItems);
        UIManager.Instance.ShowUI<CommonRewardUI>(reply.AddItems);
    }

    [RedDotLeaf(RedDotEnum.Root_LeftSidebar_LevelReward)]
    static int? CountRewards() => Instance.HasCanClaimLevel() ? 1 : 0;

    // Portraits and frames that the player has not looked at yet.
    [RedDotLeaf(RedDotEnum.Root_Avatar)]
    static int? CountNewAvatars() => new[] { ItemHelper.ITEM_TYPE_AVATAR, ItemHelper.ITEM_TYPE_FRAME }
        .SelectMany(PlayerProxy.Instance.GetItemListByType)
        .Any(item => !UserDataManager.Instance.AvatarHasOpen(item.TempID)) ? 1 : 0;
}
