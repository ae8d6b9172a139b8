/*
 * Fills one row of the mail list and opens its mail on a tap. OnCreated has to run before
 * UpdateData, because it stores the title's right edge, from which every fill measures. Open sends
 * the claim first where opening is enough, then shows the popup.
 */
using System.Numerics;
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>A mail in the list. A tap opens it; one that brings nothing is read by that.</summary>
public sealed class EmailItem : Component
{
    const int MostRewards = 3;

    public Text titleText, beginTimeText, expireTimeText;
    public RewardRow RewardList;
    public SceneObject redPointImage, commonImage, receiveMask, expireImage;
    public Button touchImage;

    Mail? data;
    Vector2 mTitleEnd;

    public void UpdateData(Mail mail)
    {
        data = mail;
        var values = MailTexts.ParametersOf(mail);
        // A title that is no key shows as it came; MailTexts.Of would also turn a written "\n"
        // into a line break.
        titleText.Value = I18N.Has(mail.Title) ? I18N.T(mail.Title, values) : mail.Title;
        beginTimeText.Value = AgeTexts.GetBeginString(mail.BeginTime);
        expireTimeText.Value = AgeTexts.GetExpireString(mail.ExpireTime);
        var items = ItemHelper.MergeItems(mail.Items, mergeIncludeBaseItems: true, sort: true);
        RewardList.Show([.. items.Take(MostRewards)]);
        // Measured from the stored edge, so filling a row again does not add up the spare widths
        // of earlier fills.
        titleText.Rect.OffsetMax = mTitleEnd + new Vector2(RewardList.Spare, 0);
        redPointImage.Active = commonImage.Active = mail.IsUnread;
        receiveMask.Active = expireImage.Active = !mail.IsUnread;
    }

    protected override void OnCreated()
    {
        mTitleEnd = titleText.Rect.OffsetMax;
        touchImage.OnClickWithSound(Open);
    }

    void Open()
    {
        if (data == null) return;
        if (data.IsReceivedByOpening) EmailDataProxy.Instance.ReceiveMail([data.Id]);
        UIManager.Instance.ShowUI<EmailInfoUI>(data);
    }
}
