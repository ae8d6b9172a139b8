/*
 * Runs the letterbox from one sorted list of mails, kept in mMailList. Refresh, also run on
 * FLUSH_UI_MAIN_EMAIL, has expiry checked first, and Flush then takes the list anew and sets
 * buttons and rows from it. CollectAll works on that same list.
 */
using Logic;

namespace OrvGame;

/// <summary>Lists the mails, and takes or deletes them together.</summary>
public sealed class EmailMainUIMediator : UIBaseMediator<EmailMainUI>
{
    List<Mail> mMailList = [];

    /// <summary>
    /// An unreceived mail without items does not count, so a box with only such mails turns the
    /// button grey.
    /// </summary>
    bool HasGoods => mMailList.Exists(mail => !mail.IsReceived && mail.Items.Count > 0);

    public override void OnRegister()
    {
        View.closeBtnImage.OnClickWithSound(View.CloseUI);
        View.deleteBtnImage.OnClickWithSound(EmailDataManager.Instance.CheckDelete, "mail_delete_all");
        View.collectBtnImage.OnClickWithSound(CollectAll, "mail_collect_all");
        On(ApplicationFacade.FLUSH_UI_MAIN_EMAIL, Refresh);
    }

    protected override void Refresh()
    {
        EmailDataManager.Instance.ChedkExpire();
        Flush();
    }

    void Flush()
    {
        mMailList = EmailDataManager.Instance.Sort();
        View.btnObj.Active = View.scrollContent.Active = mMailList.Count > 0;
        View.deleteBtnImage.Interactable = mMailList.Exists(mail => mail.IsReceived);
        // Grey, it still answers: a toast says that nothing is left.
        View.collectBtnImage.ChangeRole(HasGoods ? "green" : "grey");
        View.emptyBoxObj.Active = mMailList.Count == 0;
        View.loopList.Fill(mMailList, (EmailItem row, Mail mail) => row.UpdateData(mail), reset: IsOpening);
    }

    void CollectAll()
    {
        // One mail with goods is enough to send all unreceived ones: of three unreceived mails
        // with a single one enclosing items, three ids go out.
        if (HasGoods) EmailDataProxy.Instance.ReceiveMail(mMailList.Where(mail => !mail.IsReceived).Select(mail => mail.Id));
        else Toast("ui_mail_lab_14");
    }
}
