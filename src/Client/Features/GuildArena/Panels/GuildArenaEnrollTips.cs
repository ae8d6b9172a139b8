/*
 * Shows the member count against the least number needed and lets an officer enrol the guild.
 * Other members get the same panel with a plain confirm button that only closes it. The job and
 * the count are read afresh from GuildProxy at each use, so a click follows the current values
 * even if the text was drawn earlier. The panel closes on a state change or when enrolment ends.
 */
using Logic;
using OrvEngine;
using static Logic.GuildArenaEnrollResult;

namespace OrvGame;

/// <summary>Where an officer enrols the guild, and a member reads what that takes.</summary>
[GuildForm]
public sealed class GuildArenaEnrollTips : UIPopup
{
    public Button btnClose, btnConfirm;
    public Text tipsTxt, memberTxt, btnTxt;
}

/// <summary>Follows the player's job and the number of members, until enrolment ends.</summary>
public sealed class GuildArenaEnrollTipsMediator : UIBaseMediator<GuildArenaEnrollTips>
{
    const string CannotEnroll = "ui_guild_arena_signup_cantsignup";

    static GuildArenaProxy War => GuildArenaProxy.Instance;

    static bool IsOfficer => GuildJob.IsOfficer(GuildProxy.Instance.OwnJob);

    /// <summary>
    /// Without a guild this is 0.
    /// </summary>
    static int Members => GuildProxy.Instance.playerGuildBase?.MemberNum ?? 0;

    static bool LacksMembers => Members < GuildArenaRules.LeastMembers;

    public override void OnRegister()
    {
        View.btnClose.OnClickWithSound(View.CloseUI);
        View.btnConfirm.OnClickWithSound(ConfirmClick);
        On(ApplicationFacade.GUILD_ARENA_STATUS_CHANGED, View.CloseUI);
        On(ApplicationFacade.EVERY_ONE_SECOND_NOTIFICATION, () =>
        {
            // Without an info the comparison with null is false, so the panel then closes with the
            // same message as after the deadline.
            if (PlayerProxy.Instance.GetTimeStamp() < War.ActivityInfo?.EnrollEndAt) return;
            Toast("ui_guild_arena_cantenter");
            View.CloseUI();
        });
    }

    protected override void Refresh()
    {
        var colour = LacksMembers ? "#FF2D2D" : "#FFFFFF";
        View.memberTxt.Value = $"<color={colour}>{Members}</color>/{GuildArenaRules.LeastMembers}";
        View.tipsTxt.Value = I18N.T(IsOfficer ? "ui_guild_arena_signup_leader" : "ui_guild_arena_signup_number");
        View.btnTxt.Value = I18N.T(IsOfficer ? "ui_guild_arena_signup_btn" : "ui_conmmon_btn_confirm");
        View.btnConfirm.Object.SetGrey(IsOfficer && LacksMembers);
    }

    void ConfirmClick()
    {
        // Repeats the condition that greys the button, so a click on it gets a reason. An officer
        // whose guild is no longer unenrolled falls through to closing.
        if (IsOfficer && LacksMembers) Toast(CannotEnroll);
        else if (IsOfficer && War.ActivityInfo?.State == GuildArenaState.GuildArenaUnEnroll) War.C2S_GuildArenaEnroll(Tell);
        else View.CloseUI();
    }

    void Tell(GuildArenaEnrollResult result)
    {
        Toast(result switch
        {
            GuildArenaEnrollSuccess => "ui_guild_arena_signup_succeed",
            GuildArenaEnrollTimeOut => "ui_guild_arena_miss_tip",
            GuildArenaEnrollFailOther => "ui_guild_arena_signup",
            _ => CannotEnroll,
        });
        // After a success the status notice has usually closed the panel already, since the proxy
        // sends it before this answer.
        if (View.IsActive()) View.CloseUI();
    }
}
