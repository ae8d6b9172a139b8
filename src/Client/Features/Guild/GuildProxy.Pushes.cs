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
            case GuildLine.Entered when playerGuildBase == null:
                C2S_GuildInfo(TellOfEntry, Sending.Background);
                TakeShopAsSeen();
                break;
            case GuildLine.Entered or GuildLine.Left or GuildLine.Removed:
                playerGuildBase?.MemberNum += content == GuildLine.Entered ? 1 : -1;
                Notify(ApplicationFacade.GUILD_MEMBERS_CHANGE_UPDATE);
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

    static bool Names(string value, string userId, string name) => GuildLine.IdIn(value) is { } id ? id == userId : value == name;

    static bool NamesPlayer(string value) => Names(value, Player.UserId, AccountManager.Instance.GetUserName());

    void HearPushes()
    {
        Request.Hear<S2C_GuildVerifyNotify>("guild_verify_notify", _ =>
        {
            if (GuildJob.IsOfficer(OwnJob))
                C2S_GuildVerifyList(() => Notify(ApplicationFacade.GUILD_GET_NEW_VERIFY_NOTIFY), Sending.Background);
        });
        Request.Hear<S2C_GuildMessageNotify>("guild_message_notify", push => HearLine(push.Message));
        Request.Hear<S2C_GuildShopUpdateNotify>("guild_shop_update_notify",
            _ => C2S_GuildShopInfo(() => Notify(ApplicationFacade.GUILD_UPDATE_SHOP_ITEMS), Sending.Background));
        Request.Hear<S2C_GuildLogNotify>("guild_log_notify", S2C_GuildLogNotity);
        Request.Hear<S2C_GuildKickOutNotify>("guild_kick_out_notify", _ =>
        {
            ClearGuildData();
            Notify(ApplicationFacade.GUILD_PLAYER_REMOVE_NORTIFY);
        });
    }

    void S2C_GuildLogNotity(S2C_GuildLogNotify push)
    {
        if (push.Logs != null) SetUserLogItemList(push.Logs);
    }

    void HearLine(GuildMessage? message)
    {
        if (message?.User == null) return;
        var line = new GuildMessageContent(message);
        (guildMessageList ??= []).Add(line);
        Notify(ApplicationFacade.GUILD_NEW_MESSAGE_NOTIFY, line);
        if (line.isSystem) CheckSysMsgNotify(message.Content, message.Param);
    }

    // Who appointed whom to what. The player's own appointments were applied with their replies.
    void FollowAppointment(IList<string> values)
    {
        if (values is [var by, ..] && NamesPlayer(by)) return;
        Notify(ApplicationFacade.GUILD_MEMBERS_CHANGE_UPDATE);
        if (values is not [_, var whom, var jobKey, ..] || !NamesPlayer(whom)) return;
        var job = GuildJob.OfKey(jobKey);
        if (playerGuildUser == null || playerGuildUser.JobId == job) return;
        playerGuildUser.JobId = job;
        if (GuildJob.IsOfficer(job)) C2S_GuildVerifyList(how: Sending.Background);
        else Fresh(RedDotEnum.Root_Territory_Guild_Setting_Verify);
        Notify(ApplicationFacade.GUILD_PLAYER_JOB_CHANGED);
    }

    void FollowNewLeader(IList<string> values)
    {
        var known = GetGuildPresidentData()?.Base;
        if (values is [_, var heir, ..] && known != null && Names(heir, known.UserID, known.Name)) return;
        C2S_GuildInfo(() =>
        {
            Notify(ApplicationFacade.GUILD_PRESIDENT_CHANGE_UPDATE);
            if (OwnJob != GuildJob.President) return;
            C2S_GuildVerifyList(how: Sending.Background);
            Notify(ApplicationFacade.GUILD_PLAYER_JOB_CHANGED);
        }, Sending.Background);
    }
}
