using Logic;
using OrvEngine;
using OrvSDK;

namespace OrvGame;

/// <summary>Lists the mails, and takes or deletes them together.</summary>
public sealed class EmailMainUIMediator(UIBase form) : UIBaseMediator<EmailMainUI>(NAME, form)
{
    public const string NAME = "EmailMainUIMediator";

    List<Mail> mMailList = [];

    public override IEnumerable<string> ListNotificationInterests() => [ApplicationFacade.FLUSH_UI_MAIN_EMAIL];

    public override void OnRegister()
    {
        View.closeBtnImage.OnClickWithSound(View.CloseUI);
        View.deleteBtnImage.OnClickWithSound(EmailDataManager.Instance.CheckDelete);
        View.collectBtnImage.OnClickWithSound(CollectAll);
    }

    public override void OnOpened(object? data)
    {
        base.OnOpened(data);
        Refresh();
    }

    public override void HandleNotificationWhenShowing(Notification notification) => Refresh();

    void Refresh()
    {
        EmailDataManager.Instance.ChedkExpire();
        Flush();
    }

    void Flush()
    {
        mMailList = EmailDataManager.Instance.Sort();
        View.btnObj.Active = View.scrollContent.Active = mMailList.Count > 0;
        View.emptyBoxObj.Active = mMailList.Count == 0;
        View.loopList.Init(mMailList.Count, OnGetItemByIndex);
    }

    SceneObject OnGetItemByIndex(LoopList list, int index)
    {
        var row = list.NewRow("prefab_mailbox_list");
        row.GetComponent<EmailItem>()!.UpdateData(mMailList[index]);
        return row;
    }

    void CollectAll()
    {
        var open = mMailList.FindAll(mail => mail.State != (int)MailState.Received);
        if (open.Exists(mail => mail.Items.Count > 0))
            EmailDataProxy.Instance.ReceiveMail(open.Select(mail => mail.Id));
        else UIManager.Instance.EnqueueMsg(I18N.T("ui_mail_lab_14"));
    }
}
