/*
 * Sends the requests for finding, founding, joining and running a guild, and applies their replies
 * to the state that the proxy's parts share. Most methods are a request, a key and a function that
 * applies the reply, passed to Exchange, or to Ask when the caller needs no reply. The function
 * runs before the callback, so callers can read the proxy straight away. Changes to the guild are
 * made after the server's answer and never ahead of it.
 */
using Google.Protobuf;
using Logic;

namespace OrvGame;

// Finding and running a guild. Each request applies its reply, then calls back.
public sealed partial class GuildProxy
{
    /// <summary>From `start` to `end`, both included. The first page replaces the list, the others add to it.</summary>
    public void C2S_GuildList(int start, int end, bool isNoFull, bool isConform, Action? callBack,
        Action<ErrorCode>? failBack = null, Sending? how = null)
    {
        var request = new C2S_GuildList { Start = start, End = end, IsNoFull = isNoFull, IsConform = isConform };
        Ask<S2C_GuildList>(request, "guild_list", reply =>
        {
            // Later pages are appended without a check for duplicates, so `start` should be the
            // number of guilds already held, as LoadMoreGuild passes it.
            guildList = start == 0 ? reply.Guilds : [.. guildList, .. reply.Guilds];
            // The marks of guilds applied to belong to the list shown; a further page must keep
            // them.
            if (start == 0) guildAlreadyVerifyList.Clear();
        }, callBack, how, failBack);
    }

    /// <summary>
    /// The end is included, hence the -1: a page of 20 would be 0 to 19.
    /// </summary>
    public void LoadFirstGuilds(Action? callBack, bool isNoFull = false, bool isConform = false) =>
        C2S_GuildList(0, PageSize - 1, isNoFull, isConform, callBack);

    /// <summary>As many as are held, so that a reader keeps his place.</summary>
    public void RenewGuilds(bool isNoFull, bool isConform) => C2S_GuildList(
        0, Math.Max(guildList.Count, PageSize) - 1, isNoFull, isConform, callBack: null, how: Sending.Background);

    /// <summary>
    /// With 40 guilds held and a count of 10, this asks for 40 to 49. The filters must be those of
    /// the first page, or the numbering wouldn't match.
    /// </summary>
    public void LoadMoreGuild(int count, bool isNoFull, bool isConform, Action? loadFinishedAction,
        Action<ErrorCode>? failCallback) =>
        C2S_GuildList(guildList.Count, guildList.Count + count - 1, isNoFull, isConform, loadFinishedAction, failCallback,
            Sending.Background);

    /// <summary>
    /// The finds replace the browsed list, in the same field; LoadFirstGuilds brings the browsed
    /// one back.
    /// </summary>
    public void C2S_GuildSearch(string content, Action? callBack, Sending? how = null) => Ask<S2C_GuildSearch>(
        new C2S_GuildSearch { Content = content }, "guild_search", reply => guildList = reply.Guilds, callBack, how);

    public void C2S_GuildCreate(string name, string code, string manifesto, string language, bool isVerify, int requireId,
        Action<S2C_GuildCreate>? callBack)
    {
        var request = new C2S_GuildCreate
        {
            Name = name, Code = code, Manifesto = manifesto, Language = language, IsVerify = isVerify, RequireId = requireId,
        };
        Exchange(request, "guild_create", callBack, reply =>
        {
            // Other results, such as a name that isn't accepted, change nothing and are left to
            // the callback. The price is taken from the bags on success alone, as the reply states
            // it.
            if (reply.Result != GuildCreateResult.GuildCreateSuccess) return;
            SetPlayerGuildData(reply.Base, isLogin: false);
            Player.ConsumeBags(reply.Consume);
        });
    }

    /// <summary>
    /// Loads the player's whole standing at once: own entry, growth, support and donations. The
    /// pushes use it as well, when a single field wouldn't be enough.
    /// </summary>
    public void C2S_GuildInfo(Action? callBack = null, Sending? how = null) =>
        Ask<S2C_GuildInfo>(new C2S_GuildInfo(), "guild_info", info =>
        {
            (playerGuildUser, isSigned, lastCodeChangeTime) = (info.PlayerInfo, info.IsSigned, info.LastCodeChangeTime);
            (guildExp, guildPoint) = (info.GuildExp, info.GuildPoint);
            (leftSupportTimes, leftUseSupportTimes) = (info.LeftSupportTimes, info.LeftUseSupportTimes);
            supportHeroItem = info.SupportHeroItem;
            (leftDonationTimes, donateRefreshTime) = (info.LeftDonationTimes, info.RefreshDonationTime);
            leftFregmentDonationTimes = info.LeftFragmentDonationTimes;
            donateFregmentRefreshTime = info.RefreshFragmentDonationTime;
            ResetPlayerGuildBaseData(info.Base);
            // Read after the reset, so it is the id of the guild now held, or 0 for none.
            mKnownGuild = playerGuildBase?.GuildId ?? 0;
        }, callBack, how);

    /// <summary>Who is let in at once is taken to the guild's page, as soon as the guild is known.</summary>
    public void C2S_GuildJoin(int guildId, Action<S2C_GuildJoin>? callBack) =>
        Exchange(new C2S_GuildJoin { GuildId = guildId }, "guild_join", callBack, reply =>
        {
            if (reply.Result != GuildJoinResult.GuildJoinSuccess) return;
            // The guild's own line about the newcomer can arrive before this reply and load the
            // guild already; then it isn't asked for twice.
            if (!IsGuildKnown) C2S_GuildInfo();
            TakeShopAsSeen();
        });

    public void C2S_GuildExit(Action<S2C_GuildExit>? callBack) => Exchange(new C2S_GuildExit(), "guild_exit", callBack, reply =>
    {
        // Cleared before the callback, which therefore runs for a player without a guild.
        if (reply.IsSuccess) ClearGuildData();
    });

    public void C2S_GuildVerifyList(Action? callBack = null, Sending? how = null) =>
        Ask<S2C_GuildVerifyList>(new C2S_GuildVerifyList(), "guild_verify_list", reply => verifyUserList = reply.Users,
            callBack, how);

    /// <param name="failCallback">Gets the reason in the player's words.</param>
    public void C2S_GuildVerifyDispose(string userId, bool isPass, Action<S2C_GuildVerifyDispose>? callBack,
        Action<string>? failCallback) =>
        Exchange(new C2S_GuildVerifyDispose { UserID = userId, IsPass = isPass }, "guild_verify_dispose", callBack,
            onFail: code => Explain(failCallback, code switch
            {
                ErrorCode.InvalidRequest => I18N.T(GuildTexts.Failed),
                ErrorCode.GuildVerifyFull => I18N.T("ui_guild_full_tip"),
                ErrorCode.GuildVerifyJoined => I18N.T("ui_guild_pass_over"),
                ErrorCode.GuildVerifyJoinedOther => I18N.T("ui_guild_set_pass_tips1"),
                _ => null,
            }));

    public void C2S_GuildUserList(Action? callBack = null, Sending? how = null) =>
        Ask<S2C_GuildUserList>(new C2S_GuildUserList(), "guild_user_list", reply =>
        {
            guildUserList = reply.Users;
            // The list has to be stored first, as the player is looked up in it. If the player
            // isn't found, the earlier entry stays.
            if (GetGuildUserById(Player.UserId) is { } own) playerGuildUser = own;
            // The length of the list replaces the number that CheckSysMsgNotify has counted up and
            // down.
            if (playerGuildBase is { } guild) (guild.MemberNum, guild.TotalCombatEFT) = (reply.Users.Count, reply.TotalCombatEFT);
        }, callBack, how);

    /// <summary>The lines up to this id go before those that are held; 0 replaces them by the newest.</summary>
    public void C2S_GuildMessageList(Action? callBack, Action<ErrorCode>? failCallback, long msgID, int count) =>
        Ask<S2C_GuildMessageList>(new C2S_GuildMessageList { MsgStartId = msgID, Count = count }, "guild_message_list", reply =>
        {
            if (msgID == 0 || guildMessageList == null) guildMessageList = [];
            // Fewer lines than asked for means the beginning is reached: 12 for a count of 20. It
            // is judged on the raw reply, because lines without a user are dropped below and would
            // make a full page look short.
            mHasOldestMessage = reply.Messages.Count < count;
            // Held lines run from old to new, as HearLine adds at the end. Reversing turns a reply
            // of 9, 8, 7 into 7, 8, 9, which then goes before a held 10.
            var lines = reply.Messages.Where(line => line.User != null).Reverse();
            guildMessageList.InsertRange(0, lines.Select(line => new GuildMessageContent(line)));
        }, callBack, Sending.Background, failCallback);

    public void LoadMoreMessage(Action? callBack, Action<ErrorCode>? failCallback, int count)
    {
        // When the guild's first line is already held there is nothing older, so the callback runs
        // at once and no request is sent.
        if (guildMessageList is [{ IsFirst: true }, ..]) callBack?.Invoke();
        else C2S_GuildMessageList(callBack, failCallback, GetLastMsgID(), count);
    }

    /// <summary>The line comes back as a push, like everybody else's.</summary>
    /// <param name="sendFailCallback">
    /// Not for a line whose answer is lost: it may have been posted, so it goes out again by itself, and counts once.
    /// </param>
    public void C2S_GuildSendMessage(string content, Action<S2C_GuildSendMessage>? callBack,
        Action<ErrorCode>? sendFailCallback)
    {
        // Noted before sending, because the connection may be gone by the time the failure is
        // handled. It decides both whether the line is repeated and whether its failure is
        // reported.
        var isOnItsWay = NetworkConnectionManager.Instance.SocketConnected;
        Exchange(new C2S_GuildSendMessage { Content = content }, "guild_send_message", callBack,
            how: Sending.Uncovered with { AutoRetry = isOnItsWay }, onFail: code =>
            {
                // A line sent while connected that then meets a disconnect stays silent, since it
                // is retried. One sent without a connection isn't retried, so its failure is
                // always reported.
                if (!isOnItsWay || code != InitNetworkCommand.CODE_SOCKET_DISCONNECT) sendFailCallback?.Invoke(code);
            });
    }

    public void C2S_GuildInfoEditor(bool isVerify, int requireId, Action? callBack) => Ask<S2C_GuildInfoEditor>(
        new C2S_GuildInfoEditor { IsVerify = isVerify, RequireId = requireId }, "guild_info_editor", reply =>
        {
            // The values that were sent are stored, as the reply just confirms them. The callback
            // comes through Ask and runs after a refusal too, so it must not take the change for
            // granted.
            if (reply.IsSuccess && playerGuildBase is { } guild) (guild.IsVerify, guild.RequireId) = (isVerify, requireId);
        }, callBack);

    public void C2S_GuildManifestoEditor(string manifesto, Action<S2C_GuildManifestoEditor>? callBack) =>
        Exchange(new C2S_GuildManifestoEditor { Manifesto = manifesto }, "guild_manifesto_editor", callBack, reply =>
        {
            if (reply.IsSuccess) playerGuildBase?.Manifesto = manifesto;
        });

    public void C2S_GuildCodeEditor(string code, Action<S2C_GuildCodeEditor>? callBack) =>
        Exchange(new C2S_GuildCodeEditor { Code = code }, "guild_code_editor", callBack, reply =>
        {
            // The code and the time of its change are set together, so that whoever reads one
            // finds the other matching.
            if (reply.IsSuccess && playerGuildBase is { } guild)
                (guild.Code, lastCodeChangeTime) = (code, reply.LastCodeChangeTime);
        });

    /// <param name="failCallback">Gets the reason in the player's words.</param>
    public void C2S_GuildUserSet(string userId, int jobId, Action<S2C_GuildUserSet>? callBack, Action<string>? failCallback) =>
        Exchange(new C2S_GuildUserSet { UserId = userId, JobId = jobId }, "guild_user_set", callBack, reply =>
        {
            // FollowAppointment skips lines about the player's own appointments, so the new job
            // has to be applied here.
            if (reply.IsSuccess) ChangeUserJob(userId, jobId);
        }, onFail: code => Explain(failCallback, code switch
        {
            ErrorCode.InvalidRequest => I18N.T(GuildTexts.Failed),
            ErrorCode.GuildAppointNotMember => I18N.T(GuildLine.Left, "num1", GetGuildUserNameById(userId)),
            ErrorCode.GuildAppointNotAuthorized =>
                I18N.T(GuildJob.IsOfficer(OwnJob) ? "ui_guild_member_tips2" : "ui_guild_member_tips1"),
            ErrorCode.GuildAppointAdminLimit => I18N.T("ui_guild_officer_full"),
            _ => null,
        }));

    public void C2S_GuildMemberRemove(string userId, Action<S2C_GuildMemberRemove>? callBack) =>
        Exchange(new C2S_GuildMemberRemove { UserId = userId }, "guild_member_remove", callBack, reply =>
        {
            // Removed from the held list at once, without waiting for a new one from the server.
            if (reply.IsSuccess) RemoveGuildUser(userId);
        });

    /// <summary>
    /// Asked for when a line tells that the guild has risen. Nobody waits for it, so the update
    /// takes the callback's place.
    /// </summary>
    public void C2S_GuildLevelInfo() => Exchange<S2C_GuildLevelInfo>(new C2S_GuildLevelInfo(), "guild_level_info",
        reply => SetGrowth(reply.GuildLevel, reply.GuildExp, reply.GuildPoint), how: Sending.Background);

    public void C2S_GuildMembersLog(Action? callBack, Sending? how = null) =>
        Ask<S2C_GuildMembersLog>(new C2S_GuildMembersLog(), "guild_members_log", reply =>
        {
            // Emptied first, then fed entry by entry from the newest to the oldest, through the
            // same method that takes a single pushed log.
            guildLogItemList.Clear();
            foreach (var entry in reply.Logs.OrderByDescending(entry => entry.LogTime)) SetUserLogItemList(entry);
        }, callBack, how);

    // For callers who only want to know that the answer is there.
    static void Ask<TReply>(IMessage request, string key, Action<TReply> apply, Action? callBack, Sending? how = null,
        Action<ErrorCode>? onFail = null) where TReply : IMessage<TReply>, new() =>
        Exchange(request, key, _ => callBack?.Invoke(), apply, how, onFail);

    /// <summary>
    /// The order matters: `apply` brings the proxy up to date, then `callBack` may redraw from it.
    /// Swapped, a page would show the values from before the reply.
    /// </summary>
    static void Exchange<TReply>(IMessage request, string key, Action<TReply>? callBack, Action<TReply>? apply = null,
        Sending? how = null, Action<ErrorCode>? onFail = null) where TReply : IMessage<TReply>, new() =>
        GuildRequest.Send<TReply>(request, key, reply =>
        {
            apply?.Invoke(reply);
            callBack?.Invoke(reply);
        }, how, onFail);

    static void Explain(Action<string>? failCallback, string? reason)
    {
        // Codes that the callers' tables don't list give null, and the callback isn't called for
        // them.
        if (reason != null) failCallback?.Invoke(reason);
    }

    void SetGrowth(int level, long exp, long points)
    {
        // A level below 1 is no level, so the one held stays; experience and points are taken as
        // they come, 0 included. Without a guild the level is skipped.
        if (level >= 1) playerGuildBase?.Level = level;
        (guildExp, guildPoint) = (exp, points);
    }
}
