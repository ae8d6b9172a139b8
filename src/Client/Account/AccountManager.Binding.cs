/*
 * Links and unlinks names from other networks through two requests. The first asks the server
 * whose the name is, and its reply leads, sometimes by way of a question, to the second, which
 * does the work. The operation waits in mPending between a request and its reply; each reply
 * handler takes it out, and returns at once if there is none. The outcome goes into the records
 * that the class keeps for each network, and the game restarts when the reply names a user other
 * than the current one.
 */
using Account;
using Logic;
using OrvEngine;

namespace OrvGame;

public enum BindOperateType { None, Bind, Unbind }

// Binding and unbinding: the server first says whose the name is, the player confirms, and then it is done.
public sealed partial class AccountManager
{
    // What the server is being asked about. While the player reads a question, the question holds it.
    (BindOperateType Type, AccountBindData Record)? mPending;

    public ISocialNetwork Networks { get; set; } = new PracticeSocialNetwork();

    static string Notice => I18N.T("ui_readyToFight_title_02");

    public void Network1Login() => SignIn(SocialName.Network1);

    public void Network2Login() => SignIn(SocialName.Network2);

    public void Network1Logout() => SignOut(SocialName.Network1);

    public void Network2Logout() => SignOut(SocialName.Network2);

    /// <summary>
    /// Asks the player only when the name leads to another user. An unbind then puts two questions,
    /// this one and that of SendConfirmProtocol, while binding a readable name that leads to the
    /// current user puts none.
    /// </summary>
    public void ReceiveAccountSocialInfo(S2C_SocialInfo reply)
    {
        // Taking the operation out also frees the slot: Send would drop the second request while
        // mPending is still set.
        if (TakePending() is not var (type, record)) return;
        // A new name has to be readable. An old one is the way to its account, whatever fonts this machine has.
        if (reply.DesUserID != Global.UserId) Confirm(I18N.T("account_notice_desc_03"), () => SendConfirmProtocol(type, record));
        else if (type == BindOperateType.Unbind || StringHelper.CheckReadable(record.bindUserName))
            SendConfirmProtocol(type, record);
        else Networks.SignOut(record.bindSocialName);
    }

    /// <summary>
    /// The record is stored and chosen before a possible restart, because the choice is saved and
    /// the next start signs in with it.
    /// </summary>
    public void ReceiveAccountBind(S2C_SocialBind reply)
    {
        if (TakePending() is not var (_, record)) return;
        mAccountBindDataDic[record.bindSocialName] = record;
        Choose(record);
        PlayerProxy.Instance.Gain(reply.Items);
        if (reply.DesUserID != Global.UserId)
        {
            Notify(Commands.RESTART_GAME);
            return;
        }
        MainThread.Post(() => ShowBindSuccess(record.bindSocialName, reply.Items));
        LoadPicture();
    }

    /// <summary>
    /// The record has to go first, since the picture's address is read from what is left. Unbinding
    /// Network2 while Network1 has a picture therefore keeps the portrait.
    /// </summary>
    public void ReceiveAccountUnBind(S2C_SocialUnbind reply)
    {
        if (TakePending() is not var (_, record)) return;
        ClearLocalBindData(record);
        Networks.SignOut(SocialName.Network1); // the only one that has a sign-out
        if (reply.DesUserID != Global.UserId)
        {
            Notify(Commands.RESTART_GAME);
            return;
        }
        if (GetBindSocialPicUrl() == "") PlayerLevelDataManager.Instance.DropSocialPortrait();
        LoadPicture();
        Notify(ApplicationFacade.ACCOUNT_PANEL_REFLESH);
    }

    /// <summary>
    /// The operation becomes pending only once the network has delivered a profile, so a cancelled
    /// sign-in has nothing to undo. Send checks again, as another operation may have begun
    /// meanwhile.
    /// </summary>
    void SignIn(SocialName network)
    {
        if (mPending != null) return;
        Networks.SignIn(network, profile => SendAccountSocialInfoProtocol(BindOperateType.Bind, new()
        {
            bindSocialName = network, bindUserId = profile.Id, bindUserName = profile.Name, bindPicUrl = profile.Picture,
        }), cancelled: () => Toast("account_user_cancelled"));
    }

    void SignOut(SocialName network)
    {
        if (GetBindDataBySocialName(network) is { } record) SendAccountSocialInfoProtocol(BindOperateType.Unbind, record);
        else Toast("account_nothing_bound");
    }

    void SendAccountSocialInfoProtocol(BindOperateType type, AccountBindData record) => Send((type, record),
        new C2S_SocialInfo { Social = record.bindSocialName, SocialID = record.bindUserId }, "account-social_info",
        Sending.Covered);

    void SendConfirmProtocol(BindOperateType type, AccountBindData record)
    {
        if (type == BindOperateType.Bind) SendAccountBindProtocol(record);
        else Confirm(I18N.T("account_notice_desc_01"), () => SendAccountUnBindProtocol(record));
    }

    void SendAccountBindProtocol(AccountBindData record) => Send((BindOperateType.Bind, record), new C2S_SocialBind
    {
        Social = record.bindSocialName, SocialID = record.bindUserId, Name = record.bindUserName, Pic = record.bindPicUrl,
    }, "account-social_bind", Sending.Uncovered);

    void SendAccountUnBindProtocol(AccountBindData record) => Send((BindOperateType.Unbind, record),
        new C2S_SocialUnbind { Social = record.bindSocialName }, "account-social_unbind", Sending.Uncovered);

    // One at a time, so that no reply is taken for that of another name.
    void Send((BindOperateType, AccountBindData) operation, Google.Protobuf.IMessage request, string key, Sending how)
    {
        // A second operation is dropped without a word, not queued.
        if (mPending != null) return;
        mPending = operation;
        // Only a failure clears the slot here; after a success the reply handler still needs the
        // record.
        Request.Send(request, key, how, onFail: _ => mPending = null);
    }

    (BindOperateType, AccountBindData)? TakePending()
    {
        var pending = mPending;
        mPending = null;
        return pending;
    }

    /// <summary>
    /// The callback carries the operation, so declining simply lets it go and leaves no state to
    /// reset.
    /// </summary>
    static void Confirm(string question, Action confirmed) =>
        MainThread.Post(() => UIManager.Instance.Show2ButtonTips(Notice, question, confirmed, onCancel: null));

    static void ShowBindSuccess(SocialName network, IList<Item> rewards)
    {
        var text = network switch
        {
            SocialName.Network1 => "account_notice_desc_02",
            SocialName.StoreAccount => "account_notice_desc_04",
            _ => "account_notice_desc_05",
        };
        // The panel is refreshed and the rewards are shown from the button's callback, after the
        // player has answered this message.
        UIManager.Instance.Show1ButtonTips(Notice, I18N.T(text), () =>
        {
            Notify(ApplicationFacade.ACCOUNT_PANEL_REFLESH);
            if (rewards.Count > 0) UIManager.Instance.ShowUI<CommonRewardUI>(rewards);
        }, isCloseBg: false);
    }
}
