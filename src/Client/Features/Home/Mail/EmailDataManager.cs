using Logic;

namespace OrvGame;

/// <summary>Holds the player's mails as the server last told of them.</summary>
public sealed class EmailDataManager : Singleton<EmailDataManager>
{
    EmailDataManager() { }

    /// <summary>None until the server has answered once.</summary>
    public S2C_GetMails? Data { get; private set; }

    IList<Mail> Mails => Data?.Mails ?? (IList<Mail>)[];

    public void SetServerData(S2C_GetMails? data)
    {
        Data = data ?? Data;
        FreshRedDot();
    }

    /// <summary>Unread ones first, then the newest.</summary>
    public static int EmailCompare(Mail pre, Mail back) =>
        pre.State != back.State ? pre.State.CompareTo(back.State) : back.BeginTime.CompareTo(pre.BeginTime);

    public List<Mail> Sort() => [.. Mails.Order(Comparer<Mail>.Create(EmailCompare))];

    /// <summary>New mails join a list that is known; a list that is not known yet will bring them itself.</summary>
    public void AddEmail(S2C_NewMail data)
    {
        if (Data == null) return;
        Data.Mails.Add(data.Mails);
        Flush();
    }

    public Mail? Find(string id) => Mails.FirstOrDefault(mail => mail.Id == id);

    public int GetUnreadEmailCount() => Mails.Count(mail => mail.IsUnread);

    public bool CheckHomeEmailPoint() => GetUnreadEmailCount() > 0;

    /// <summary>Lets the server delete what is out of date. The mails stay until it has.</summary>
    public void ChedkExpire()
    {
        var now = PlayerProxy.Instance.GetTimeStamp();
        Delete(mail => mail.IsExpired(now), MailDeletion.Expired);
    }

    /// <summary>Lets the server delete what has nothing more to give.</summary>
    public void CheckDelete() => Delete(mail => mail.IsReceived, MailDeletion.Received);

    public void ReceiveEmails(S2C_ReceiveMail data)
    {
        foreach (var mail in Mails)
            if (data.MailID.Contains(mail.Id)) mail.MarkReceived();
        if (data.Items.Count > 0)
        {
            PlayerProxy.Instance.Gain(data.Items);
            UIManager.Instance.ShowUI<CommonRewardUI>(data.Items);
        }
        for (var i = Mails.Count - 1; i >= 0; i--)
            if (data.ExpireMailID.Contains(Mails[i].Id)) Mails.RemoveAt(i);
        Flush();
    }

    public void DeleteEmails(S2C_DeleteMail mails)
    {
        foreach (var id in mails.MailID)
            if (Find(id) is { } gone) Mails.Remove(gone);
        if (mails.MailID.Count > 0) Flush();
        else FreshRedDot();
    }

    void Delete(Func<Mail, bool> which, MailDeletion reason)
    {
        var ids = Mails.Where(which).Select(mail => mail.Id).ToArray();
        if (ids.Length > 0) EmailDataProxy.Instance.DeleteMail(ids, reason);
    }

    static void Flush()
    {
        Notify(ApplicationFacade.FLUSH_UI_MAIN_EMAIL);
        FreshRedDot();
    }

    [RedDotLeaf(RedDotEnum.Root_RightSidebar_Mail)]
    static int? CountRedDot() => Instance.GetUnreadEmailCount();

    static void FreshRedDot() => RedDotManager.Instance.FreshRedDot(RedDotEnum.Root_RightSidebar_Mail);
}
