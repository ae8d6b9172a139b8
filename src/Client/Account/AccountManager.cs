using Account;
using Logic;
using OrvEngine;
using R3;

namespace OrvGame;

/// <summary>An account of another network that leads to the player's own.</summary>
public sealed class AccountBindData
{
    public SocialName bindSocialName;
    public string bindUserId = "", bindUserName = "", bindPicUrl = "";
}

/// <summary>Knows the player's accounts in other networks, and by which name screens call the player.</summary>
public sealed partial class AccountManager : Singleton<AccountManager>
{
    const string SAVE_LAST_BIND_DATA_KEY = "save_last_bind_data_key";

    readonly OrderedDictionary<SocialName, AccountBindData> mAccountBindDataDic = [];

    // The account that the next start signs in with.
    AccountBindData mCurChooseAccountBindData = new();

    IDisposable? mOpening;

    AccountManager() { }

    /// <summary>The player's picture from the first network, once it has come.</summary>
    public Picture? SocialPicSprite { get; private set; }

    /// <summary>The server knows this player by an account of another network.</summary>
    public bool IsSocialUser { get; set; }

    public void Init()
    {
        mCurChooseAccountBindData = GameHost.Current.Save.Get(SAVE_LAST_BIND_DATA_KEY, mCurChooseAccountBindData);
        mOpening ??= EventManager.GetEvent<GameEvents.OpenAccountUI>().Subscribe(_ => UIManager.Instance.ShowUI<AccountBindUI>());
    }

    public override void Dispose()
    {
        mOpening?.Dispose();
        SocialPicSprite?.Dispose();
        mAccountBindDataDic.Clear(); // a picture that is still on its way finds nobody
        base.Dispose();
    }

    public SocialName GetBindSocialName() => mCurChooseAccountBindData.bindSocialName;

    public string GetBindSocialId() => mCurChooseAccountBindData.bindUserId;

    public AccountBindData? GetBindDataBySocialName(SocialName network) => mAccountBindDataDic.GetValueOrDefault(network);

    /// <summary>What others see: the name from another network, or a word and the player's number.</summary>
    public string GetUserName()
    {
        var named = GetBindDataBySocialName(SocialName.Network1) ?? mAccountBindDataDic.Values.FirstOrDefault();
        return named is { bindUserName: not "" } ? named.bindUserName
            : StringHelper.Nameless(PlayerProxy.Instance.UserId);
    }

    public string GetBindSocialPicUrl() => GetBindDataBySocialName(SocialName.Network1)?.bindPicUrl ?? "";

    /// <summary>Forgets one account, or all of them; the next start signs in with the first that is left.</summary>
    public void ClearLocalBindData(AccountBindData? unBindData)
    {
        if (unBindData != null) mAccountBindDataDic.Remove(unBindData.bindSocialName);
        else mAccountBindDataDic.Clear();
        Choose(mAccountBindDataDic.Values.FirstOrDefault() ?? new());
    }

    /// <summary>Takes the accounts that a login names. Networks that nobody knows are passed over.</summary>
    public void ReadLogin(IEnumerable<KeyValuePair<string, Social>> accounts)
    {
        // What was asked on an earlier connection may have been done, though its answer was lost.
        mPending = null;
        mAccountBindDataDic.Clear();
        foreach (var (name, social) in accounts)
            if (!social.UnBind) SetAccountBindData(social, name);
        if (GetBindSocialName() is not SocialName.None and var chosen && !mAccountBindDataDic.ContainsKey(chosen))
            ClearLocalBindData(mCurChooseAccountBindData);
        LoadPicture();
        Notify(ApplicationFacade.ACCOUNT_PANEL_REFLESH);
    }

    void SetAccountBindData(Social social, string socialName)
    {
        if (!Enum.TryParse<SocialName>(socialName, out var network) || network == SocialName.None) return;
        mAccountBindDataDic[network] = new()
        {
            bindSocialName = network, bindUserId = IsSocialUser ? social.ID : "", bindUserName = social.Name,
            bindPicUrl = social.Pic,
        };
    }

    void Choose(AccountBindData record) => GameHost.Current.Save.Set(SAVE_LAST_BIND_DATA_KEY, mCurChooseAccountBindData = record);

    void LoadPicture()
    {
        if (GetBindSocialPicUrl() == "") SetPlayerAvatar("", null);
        else SocialAvatarLoader.GetAvatarSpriteAsync(GetBindSocialPicUrl(), SetPlayerAvatar);
    }

    void SetPlayerAvatar(string url, Picture? picture)
    {
        if (url != GetBindSocialPicUrl())
        {
            picture?.Dispose();
            return;
        }
        SocialPicSprite?.Dispose();
        SocialPicSprite = picture;
        Notify(ApplicationFacade.HOME_UPDATE_AVATAR);
    }
}
