/*
 * Wires the settings popup's buttons to the requests, terms, log and exit, and shows only the rows
 * that the player's job allows. Job and member count are read from GuildProxy at each use, so
 * every tap is judged by the state of that moment.
 */
namespace OrvGame;

/// <summary>Offers what the player's job may do, and leaves the guild.</summary>
public sealed class GuildSettingUIMediator : UIBaseMediator<GuildSettingUI>
{
    static GuildProxy Guild => GuildProxy.Instance;

    static bool IsPresident => Guild.OwnJob == GuildJob.President;

    /// <summary>
    /// Without a guild the comparison with null is false. With MemberNum 1 the president may leave;
    /// with 2 the exit is held back.
    /// </summary>
    static bool HasToHandOver => IsPresident && Guild.playerGuildBase?.MemberNum > 1;

    public override void OnRegister()
    {
        View.btnClose.OnClickWithSound(View.CloseUI);
        View.btnVerify.OnClickWithSound(() => Guild.C2S_GuildVerifyList(GuildForms.Show<GuildVerifyUI>));
        View.btnEditor.OnClickWithSound(GuildForms.Show<GuildEditorUI>);
        View.btnLog.OnClickWithSound(() => Guild.C2S_GuildMembersLog(GuildForms.Show<GuildRecordUI>));
        View.btnExit.OnClickWithSound(() =>
        {
            if (HasToHandOver) Toast("ui_guild_exit_tip");
            else GuildRemoval.Ask(I18N.T(IsPresident ? "ui_guild_dissolve_tip" : "ui_guild_exit_text"), ExitClick);
        });
    }

    protected override void Refresh() => View.Offer(requests: GuildJob.IsOfficer(Guild.OwnJob), editor: IsPresident);

    static void ExitClick() => Guild.C2S_GuildExit(reply =>
    {
        // The guild may have changed since the tap, so the check runs again to choose the text.
        if (reply.IsSuccess) GuildRemoval.CloseForms();
        else Toast(HasToHandOver ? "ui_guild_exit_tip" : GuildTexts.Failed);
    });
}
