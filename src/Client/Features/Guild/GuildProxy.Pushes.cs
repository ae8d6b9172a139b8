/*
 * Keeps the proxy in step with what the server sends by itself. HearPushes registers the handlers.
 * A chat line goes to HearLine, which stores and announces it, then hands a system line to
 * CheckSysMsgNotify, where its content decides what is changed or asked for again. Such requests
 * run in the background, since the player didn't start them.
 */
using Logic;

namespace OrvGame;

// What the server tells unasked. Much of it comes as lines that the guild itself writes into its chat.
public sealed partial class GuildProxy
{
    /// <summary>Follows what one of the guild's own lines tells of.</summary>
    public void CheckSysMsgNotify(string content, IList<string> param)
    {
        switch (content)
        {
            // Somebody entering while no guild is held is taken as the player's own admission, so
            // the guild itself is loaded. This case must stay above the next, which also matches
            // Entered and would load nothing.
            case GuildLine.Entered when playerGuildBase == null:
                C2S_GuildInfo(how: Sending.Background);
                TakeShopAsSeen();
                break;
            case GuildLine.Entered or GuildLine.Left or GuildLine.Removed:
                // From 20 members, Entered makes 21, and Left or Removed makes 19.
                // C2S_GuildUserList later sets the exact number.
                playerGuildBase?.MemberNum += content == GuildLine.Entered ? 1 : -1;
                FollowMembers();
                break;
            case GuildLine.Appointed:
                FollowAppointment(param);
                break;
            case GuildLine.HandedOver or GuildLine.SteppedDown:
                FollowNewLeader(param);
                break;
            case GuildLine.Upgraded:
                C2S_GuildLevelInfo();
                break;
        }
    }

    /// <summary>
    /// An id in the value decides alone. Names are compared just where there is none, so a namesake
    /// isn't mistaken for the member.
    /// </summary>
    static bool Names(string value, string userId, string name) => GuildLine.IdIn(value) is { } id ? id == userId : value == name;

    static bool NamesPlayer(string value) => Names(value, Player.UserId, AccountManager.Instance.GetUserName());

    void HearPushes()
    {
        Request.Hear<S2C_GuildVerifyNotify>("guild_verify_notify", _ =>
        {
            if (GuildJob.IsOfficer(OwnJob)) C2S_GuildVerifyList(how: Sending.Background);
        });
        Request.Hear<S2C_GuildMessageNotify>("guild_message_notify", push => HearLine(push.Message));
        Request.Hear<S2C_GuildShopUpdateNotify>("guild_shop_update_notify", _ => C2S_GuildShopInfo(how: Sending.Background));
        Request.Hear<S2C_GuildLogNotify>("guild_log_notify", S2C_GuildLogNotity);
        Request.Hear<S2C_GuildKickOutNotify>("guild_kick_out_notify", _ =>
        {
            // Cleared before the notice, so that listeners who read the proxy find the state after
            // the removal.
            ClearGuildData();
            Notify(ApplicationFacade.GUILD_PLAYER_REMOVE_NORTIFY);
            UIManager.Instance.RefreshSoon();
        });
    }

    void S2C_GuildLogNotity(S2C_GuildLogNotify push)
    {
        if (push.Logs != null) SetUserLogItemList(push.Logs);
    }

    void HearLine(GuildMessage? message)
    {
        if (message?.User == null) return;
        // Added before the notice, because GuildMiniMessageMediator redraws from the list and
        // ignores the line that is passed along.
        var line = new GuildMessageContent(message);
        (guildMessageList ??= []).Add(line);
        Notify(ApplicationFacade.GUILD_NEW_MESSAGE_NOTIFY, line);
        if (!line.isSystem) return;
        CheckSysMsgNotify(message.Content, message.Param);
        UIManager.Instance.RefreshSoon();
    }

    void FollowMembers()
    {
        if (UIManager.Instance.IsUIShown<GuildUsersUI>()) C2S_GuildUserList(how: Sending.Background);
    }

    // Who appointed whom to what. The player's own appointments were applied with their replies.
    void FollowAppointment(IList<string> values)
    {
        if (values is [var by, ..] && NamesPlayer(by)) return;
        FollowMembers();
        if (values is not [_, var whom, var jobKey, ..] || !NamesPlayer(whom)) return;
        var job = GuildJob.OfKey(jobKey);
        // An unchanged job ends here, so a repeated line doesn't ask for the applicants again.
        if (playerGuildUser == null || playerGuildUser.JobId == job) return;
        playerGuildUser.JobId = job;
        if (GuildJob.IsOfficer(job)) C2S_GuildVerifyList(how: Sending.Background);
    }

    void FollowNewLeader(IList<string> values)
    {
        var known = GetGuildPresidentData()?.Base;
        // If the heir is already the president held here, there is nothing to follow. A line with
        // too few values, or no known president, leads to a reload instead.
        if (values is [_, var heir, ..] && known != null && Names(heir, known.UserID, known.Name)) return;
        FollowMembers();
        C2S_GuildInfo(() =>
        {
            // The job is looked at after the reply, which has replaced playerGuildUser; before it,
            // a new president would still have the old job.
            if (OwnJob == GuildJob.President) C2S_GuildVerifyList(how: Sending.Background);
        }, Sending.Background);
    }
}
