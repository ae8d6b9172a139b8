/*
 * Guards the way to account deletion. Refresh compares the account's age with a configured minimum
 * and shows one of two buttons: btnOk, which leads on to AccountDeleteUI once the toggle is on, or
 * btnCannot, which only opens the explaining pop-up.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>Warns of what deleting the account means.</summary>
public sealed class AccountDeleteTips : UIPopup
{
    public Toggle toggleAgree;
    public SceneObject tipsPopObj;
    public Text tipsTxt, popTipsTxt;
    public Button btnOk, btnCannot, btnCancel, btnClose;

    protected override void OnUpdate()
    {
        if (Input.PressedAnywhere) tipsPopObj.Active = false;
    }
}

/// <summary>Lets those go on who agree, and whose account is old enough.</summary>
public sealed class AccountDeleteTipsMediator : UIBaseMediator<AccountDeleteTips>
{
    public override void OnRegister()
    {
        View.btnCancel.OnClickWithSound(View.CloseUI);
        View.btnClose.OnClickWithSound(View.CloseUI);
        View.btnCannot.OnClickWithSound(() => View.tipsPopObj.Active = true);
        View.tipsPopObj.AddComponent<EscapeButton>().Pressed = () => View.tipsPopObj.Active = false;
        View.btnOk.OnClickWithSound(() =>
        {
            if (View.toggleAgree.IsOn) UIManager.Instance.ShowUI<AccountDeleteUI>();
            else Toast("ui_delete_risk_tip1");
        });
    }

    /// <summary>
    /// Consent given at an earlier opening doesn't count: the toggle starts off, and the pop-up
    /// hidden.
    /// </summary>
    protected override void OnOpened() => View.toggleAgree.IsOn = View.tipsPopObj.Active = false;

    protected override void Refresh()
    {
        var (player, leastDays) = (PlayerProxy.Instance, TableManager.GetConfig().DeleteSigninTime);
        View.tipsTxt.Value = I18N.T("ui_delete_risk_text", "num", leastDays);
        View.popTipsTxt.Value = I18N.T("ui_delete_risk_signin", "num", leastDays);
        // The clock is in milliseconds, createTime in seconds. Each becomes a whole day number
        // first, so midnights (UTC) count, not spans of 24 hours: created at second 86399 (day 0),
        // the account is 1 day old at millisecond 86400000.
        var days = player.GetTimeStamp() / TimeSpan.MillisecondsPerDay - player.createTime / TimeSpan.SecondsPerDay;
        View.btnOk.ShowWithFrame(days >= leastDays);
        View.btnCannot.ShowWithFrame(days < leastDays);
    }
}
