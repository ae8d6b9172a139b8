using Logic;

namespace OrvGame;

/// <summary>Asks for mails, takes what they bring, and deletes them. What becomes of them the data manager decides.</summary>
[RegisteredProxy(5)]
public sealed class EmailDataProxy : Proxy<EmailDataProxy>
{
    public override void OnRegister()
    {
        var mails = EmailDataManager.Instance;
        Request.Hear<S2C_NewMail>("new_mail", mails.AddEmail);
        Request.Hear<S2C_GetMails>("get_mails", mails.SetServerData);
        Request.Hear<S2C_ReceiveMail>("receive_mail", mails.ReceiveEmails);
        Request.Hear<S2C_DeleteMail>("delete_mail", mails.DeleteEmails);
        Request.Hear<S2C_NoticeMail>("notice_mail", _ => GetMailList(Sending.Uncovered));
    }

    public void GetMailList(Sending how) => Request.Send(new C2S_GetMails(), "get_mails", how);

    /// <summary>Takes what lies in these mails; one without anything is read then.</summary>
    public void ReceiveMail(IEnumerable<string> mails) =>
        Request.Send(new C2S_ReceiveMail { MailID = { mails } }, "receive_mail");

    public void DeleteMail(IEnumerable<string> mails, MailDeletion reason) =>
        Request.Send(new C2S_DeleteMail { MailID = { mails }, Type = (int)reason }, "delete_mail", Sending.Uncovered);

    [SideButton("mail")]
    static SideFunction SideButton() => new(() => UIManager.Instance.ShowUI<EmailMainUI>())
    {
        UnlockKey = "mail", Tracking = "home_mail", GuideSteps = [GuideStep.Email],
    };

    [AfterEnterHome(0)]
    static int AskAfterLogin()
    {
        Instance.GetMailList(Sending.Background);
        return 1;
    }
}

/// <summary>Why mails are deleted, as the server wants to know.</summary>
public enum MailDeletion { Received, Expired }
