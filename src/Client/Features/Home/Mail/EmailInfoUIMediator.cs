/*
 * Fills the mail popup from the newest copy of its mail and claims what the mail holds. Refresh
 * looks the mail up by id, resolves its texts through MailTexts and then lays out letter and
 * rewards. Confirm sends the claim and closes the popup without waiting for the answer.
 */
using Logic;

namespace OrvGame;

/// <summary>Shows a mail with what lies in it, and takes that.</summary>
public sealed class EmailInfoUIMediator : UIBaseMediator<EmailInfoUI, Mail>
{
    public override void OnRegister()
    {
        View.closeImage.OnClickWithSound(View.CloseUI);
        View.confirmImage.OnClickWithSound(Confirm);
    }

    protected override void Refresh()
    {
        // If the manager no longer finds the id, the copy already in Data stays, so the popup can
        // still fill itself.
        var mail = Data = EmailDataManager.Instance.Find(Data.Id) ?? Data;
        var values = MailTexts.ParametersOf(mail);
        View.titleText.Value = MailTexts.Of(mail.Title, values);
        View.nameText.Value = MailTexts.Of(mail.Appellation);
        View.signText.Value = MailTexts.Of(mail.Signature);
        ShowContent(MailTexts.Of(mail.Content, values));
        ShowRewards(mail);
        RedDotManager.Instance.FreshRedDot(RedDotEnum.Root_RightSidebar_Mail);
    }

    void ShowContent(string text)
    {
        View.contentText.Icons = MailTexts.IconsIn(text);
        View.contentText.Value = text;
    }

    void ShowRewards(Mail mail)
    {
        var items = ItemHelper.MergeItems(mail.Items, mergeIncludeBaseItems: true, sort: true);
        var received = mail.IsReceived;
        View.ShowParts(addressed: mail.Appellation != "", enclosed: items.Count > 0);
        // Nothing enclosed gets the same button text as already received; only an unreceived mail
        // with items gets the other one.
        View.confirmText.Value = I18N.T(items.Count == 0 || received ? "ui_mail_btn_12" : "ui_mail_btn_11");
        View.rewardContentObj.Show(items, ticked: received);
    }

    // The tap that opened it has already asked for an unread mail that brings nothing.
    void Confirm()
    {
        if (!Data.IsReceived && !Data.IsReceivedByOpening) EmailDataProxy.Instance.ReceiveMail([Data.Id]);
        View.CloseUI();
    }
}
