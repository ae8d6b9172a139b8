/*
 * Draws the leader and the three job groups from GuildProxy, and runs an editor for one chosen
 * member. UserChooseClick stores that member in mCurrentEditorUser and opens the editor; its
 * buttons then act on the stored member, and GuildJob.Commands decides whether jobs or removal are
 * offered. Refresh hides the editor when the member has gone or changed jobs meanwhile.
 */
using System.Numerics;
using Logic;

namespace OrvGame;

/// <summary>Lists the members, and lets the player appoint and remove them as far as the own job allows.</summary>
public sealed class GuildUsersUIMediator : UIBaseMediator<GuildUsersUI>
{
    /// <summary>
    /// Null until the first tap. The editor is hidden until then, and whoever reads this does so
    /// with the editor open or from its buttons.
    /// </summary>
    GuildUser mCurrentEditorUser = null!;
    /// <summary>
    /// The own job for which the groups were last folded. OnOpened puts 0 here, so that the next
    /// Refresh folds them anew if the own job is another number; later refreshes leave the player's
    /// folding alone.
    /// </summary>
    int mUnfoldedJob;

    static GuildProxy Guild => GuildProxy.Instance;

    static bool IsPresident => Guild.OwnJob == GuildJob.President;

    bool CommandsChosen => GuildJob.Commands(Guild.OwnJob, mCurrentEditorUser.JobId);

    public override void OnRegister()
    {
        View.closeBtn.OnClickWithSound(View.CloseUI);
        View.tipsBtn.OnClickWithSound(GuildForms.Show<GuildJobPermissionUI>);
        View.closeEditorBtn.OnClickWithSound(() => View.ShowEditor());
        View.closeEditorBtn.Object.AddComponent<EscapeButton>().Pressed = () => View.ShowEditor();
        View.adjustBtn.OnClickWithSound(OfferJobs);
        View.removeBtn.OnClickWithSound(AskToRemove);
        View.cornerBtn.OnClickWithSound(() =>
            Confirm("ui_guild_member_transfer_text", user => ChangeUsersJob(user, GuildJob.President)));
        // The job is fixed for each button here, but the member is read at the click.
        foreach (var (job, _, appoint) in View.Jobs) appoint.OnClickWithSound(() => ChangeUsersJob(mCurrentEditorUser, job));
    }

    protected override void OnOpened()
    {
        NameFold.Of(View).Open = true;
        (View.memberScroll.At, mUnfoldedJob) = (Vector2.Zero, 0);
        View.ShowEditor();
    }

    protected override void Refresh()
    {
        View.presidentUserItem.Init(Guild.GetGuildPresidentData(), editorCallBack: null);
        foreach (var (job, group, _) in View.Jobs)
        {
            var users = Guild.GetGuildUsersByJob(job);
            // The own cell leads, then the strongest. The id settles equal power, so that cells
            // keep their order between refreshes: own 50, others 70 and 90 become 50, 90, 70.
            var sorted = users.OrderByDescending(user => PlayerCard.IsOwn(user.Base)).ThenByDescending(user => user.CombatEFT)
                .ThenBy(user => user.Base.UserID, StringComparer.Ordinal);
            group.users.Fill(sorted, (GuildUserItem cell, GuildUser user) => cell.Init(user, UserChooseClick));
            group.memberCountTxt.Value =
                job == GuildJob.Manager ? $"{users.Count}/{GuildRules.PlacesOf(job, Guild.GetGuildLevel())}" : $"{users.Count}";

            // At first, and with a new job, only the player's own group is open. The leader is in none.
            if (mUnfoldedJob != Guild.OwnJob) group.Display(job == Guild.OwnJob);
        }
        // Only after the loop, since each group has to compare with the old value; set earlier,
        // the groups after the first would keep their folds.
        mUnfoldedJob = Guild.OwnJob;

        // Whom the editor was opened for may have left, or hold another job.
        if (View.userEditorTrans.Object.Active
            && Guild.GetGuildUserById(mCurrentEditorUser.Base.UserID)?.JobId != mCurrentEditorUser.JobId) View.ShowEditor();
    }

    protected override void Ask() => Guild.C2S_GuildUserList(how: Sending.Background);

    static void TellCannotRemove(GuildUser user) =>
        Toast(GuildJob.IsOfficer(user.JobId) ? "ui_guild_member_tips4" : "ui_guild_member_tips3");

    void UserChooseClick(GuildUser user, Vector3 position)
    {
        if (PlayerCard.IsOwn(user.Base)) return;
        mCurrentEditorUser = user;
        View.PlaceEditor(GuildTexts.NameOf(user.Base), position);
        // Only the leader can hand over the leadership. The other two buttons are offered
        // regardless of rank, and check it when clicked.
        View.ShowEditor(IsPresident ? [View.adjustBtn, View.removeBtn, View.cornerBtn] : [View.adjustBtn, View.removeBtn]);
    }

    void OfferJobs()
    {
        // Offered are jobs with a higher number than the player's own, except the one held. If
        // none is left, ShowEditor hides the editor.
        var held = mCurrentEditorUser.JobId;
        if (!CommandsChosen) Toast(GuildJob.IsOfficer(held) ? "ui_guild_member_tips2" : "ui_guild_member_tips1");
        else View.ShowEditor(View.Jobs.Where(one => one.Job != held && one.Job > Guild.OwnJob).Select(one => one.Appoint));
    }

    void AskToRemove()
    {
        if (CommandsChosen) Confirm("ui_guild_member_kick_out_text", Remove);
        else TellCannotRemove(mCurrentEditorUser);
    }

    void Confirm(string question, Action<GuildUser> confirmed)
    {
        // Held apart from the field, so that the answer applies to the member named in the
        // question even if another is chosen meanwhile.
        var user = mCurrentEditorUser;
        GuildRemoval.Ask(I18N.T(question, "num1", GuildTexts.NameOf(user.Base)), () => confirmed(user));
    }

    void ChangeUsersJob(GuildUser user, int job) => Guild.C2S_GuildUserSet(user.Base.UserID, job, reply =>
    {
        // An unsuccessful reply leaves the editor open for another try; success closes it, and so
        // does an error, which also asks for the list again.
        if (!reply.IsSuccess)
        {
            Toast(GuildTexts.Failed);
            return;
        }
        if (job == GuildJob.President) Guild.PlayerPresidentJobChange();
        View.ShowEditor();
    }, reason =>
    {
        UIManager.Instance.EnqueueMsg(reason);
        View.ShowEditor();
        Ask();
    });

    // A refusal gives no reason; the list as it is now tells it.
    void Remove(GuildUser user) => Guild.C2S_GuildMemberRemove(user.Base.UserID, reply =>
    {
        if (!reply.IsSuccess) Guild.C2S_GuildUserList(() =>
        {
            // Looks at the renewed entry, as the job may have changed since the question; a member
            // no longer listed is reported as having left.
            if (Guild.GetGuildUserById(user.Base.UserID) is { } stayed) TellCannotRemove(stayed);
            else Toast(GuildLine.Left, "num1", Guild.GetGuildUserNameById(user.Base.UserID));
        });
    });
}
