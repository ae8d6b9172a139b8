using Account;
using OrvEngine;

namespace OrvGame;

/// <summary>Has the server delete the account, and erases what this machine has kept of it.</summary>
public static class AccountDeletion
{
    public const string Key = "account-account_delete";

    // Holds the user id from the request until its outcome is known, which may be at the next login only.
    const string AskedKey = "account.deletion.asked";

    static SaveFile Save => GameHost.Current.Save;

    /// <summary>The game begins anew once the server has confirmed it.</summary>
    public static void Ask(string userId)
    {
        Save.Set(AskedKey, userId);
        Request.Send<S2C_AccountDelete>(new C2S_AccountDelete(), Key, _ =>
        {
            Erase(userId);
            AccountManager.Instance.ClearLocalBindData(null);
            Notify(Commands.RESTART_GAME);
        }, Sending.Background with { ShowLoading = true }, onFail: code =>
        {
            var isRefused = code != InitNetworkCommand.CODE_SOCKET_DISCONNECT;
            if (isRefused) Save.Delete(AskedKey);
            Toast(isRefused ? "ui_delete_failed" : "ui_delete_unconfirmed");
        });
    }

    /// <summary>If a deletion got no answer, a login as somebody else shows that it was done.</summary>
    public static void Settle(string loggedIn)
    {
        var asked = Save.Get(AskedKey, loggedIn);
        if (asked != loggedIn) Erase(asked);
        else Save.Delete(AskedKey);
    }

    /// <summary>
    /// A server that has lost its save, or was given another, knows somebody else by the same number. Nothing that was remembered
    /// of the one before is true of the new one.
    /// </summary>
    public static void TellApart(string userId, long createTime)
    {
        var saved = UserDataManager.Instance;
        if (saved.UserDataByID.CreateTime == createTime) return;
        if (saved.UserDataByID.CreateTime != 0)
        {
            Erase(userId);
            saved.LoadUserDataFromLocalByID();
        }
        saved.UserDataByID.CreateTime = createTime;
        saved.SaveUserDataToLocalByID();
    }

    static void Erase(string userId)
    {
        UserDataManager.Instance.Forget(userId);
        GuideManager.Forget(userId);
        PracticeWebStore.Forget(userId);
        TrackingLogCacheManager.Instance.Forget();
        Newcomers.Forget();
        SocialAvatarLoader.ClearCache();
        Save.Delete(AskedKey);
    }
}
