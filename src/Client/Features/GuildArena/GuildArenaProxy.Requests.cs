/*
 * Sends the guild war's requests and books the replies in the proxy. Replies that change its state
 * are stored before the caller's callback runs, so the callback can read the new values from the
 * proxy. A fight takes several calls in a fixed order: C2S_ArenaTargetInfo remembers the target
 * that C2S_ArenaChallenge sends, and an accepted challenge leaves the battle id that
 * C2S_ArenaChallengeEnd reports. AskRanks feeds the Ranks pages and keeps SelfMemberData in step
 * with them. Where a reply shows that the client's picture is out of date, the info is simply
 * asked for again.
 */
using Logic;
using static Logic.GuildArenaBuyChancesResult;
using static Logic.GuildArenaChallengeFailReason;

namespace OrvGame;

// The requests. A reply may find the info gone: the player was removed from the guild while it was on its way.
public sealed partial class GuildArenaProxy
{
    /// <summary>
    /// OnRegister hands this same key to Request.QuietRefusals together with InvalidRequest, so the
    /// report and that exemption must go on sharing it.
    /// </summary>
    const string EndKey = "guild_arena_challenge_end";

    /// <summary>
    /// Set by an accepted challenge, or by CatchUp from the info's CurrentBattleID. It is not
    /// cleared after the report, so it names the last battle, not necessarily an open one.
    /// </summary>
    string mCurrentBattleId = "";

    /// <summary>Unnoticed, unless it is told otherwise. The info is stored before anybody hears of it.</summary>
    public void C2S_GuildArenaInfo(Action<S2C_GuildArenaInfo>? stored = null, Sending? how = null)
    {
        // Checked here and again in the reply: without the second check a late reply would refill
        // the ActivityInfo that ChangeGuild has just cleared. In both cases the stored callback is
        // not called.
        if (!IsInGuild) return;
        GuildRequest.Send<S2C_GuildArenaInfo>(new C2S_GuildArenaInfo(), "guild_arena_info", reply =>
        {
            if (!IsInGuild) return;
            // The first info is no change, since nothing was known before. After
            // NotifyGuildArenaState has already written the new state, the info it asks for finds
            // the states equal and does not notify a second time.
            var hasChanged = ActivityInfo != null && ActivityInfo.State != reply.State;
            ActivityInfo = reply;
            if (hasChanged) Notify(ApplicationFacade.GUILD_ARENA_STATUS_CHANGED);
            stored?.Invoke(reply);
        }, how ?? Sending.Background);
    }

    public void C2S_GuildArenaEnroll(Action<GuildArenaEnrollResult> answered) =>
        GuildRequest.Send<S2C_GuildArenaEnroll>(new C2S_GuildArenaEnroll(), "guild_arena_enroll", reply =>
        {
            // Takes the same path as the server's push, so listeners are notified and new
            // deadlines are requested before answered runs. A panel that closes on that notice is
            // therefore already closing when it gets its answer.
            if (reply.Result == GuildArenaEnrollResult.GuildArenaEnrollSuccess)
                NotifyGuildArenaState(GuildArenaState.GuildArenaEnroll);
            answered(reply.Result);
        });

    public void C2S_GuildArenaMatchGuildList(Action? stored = null, Sending? how = null) =>
        GuildRequest.Send<S2C_GuildArenaMatchGuildList>(
            new C2S_GuildArenaMatchGuildList(), "guild_arena_match_guild_list", reply =>
            {
                // An empty reply keeps the list that is already held, yet the callback still runs.
                if (reply.GuildList.Count > 0) GuildMatchList = [.. reply.GuildList];
                stored?.Invoke();
            }, how);

    public void C2S_GuildArenaGroupRank(Action? stored = null, Sending? how = null) =>
        GuildRequest.Send<S2C_GuildArenaGroupPointRank>(
            new C2S_GuildArenaGroupPointRank(), "guild_arena_group_point_rank", reply =>
            {
                // Kept in the order of the reply, because GuildRank and the guild ranking derive a
                // place from the position in this list.
                GuildDataList = [.. reply.RankList];
                stored?.Invoke();
            }, how);

    /// <summary>
    /// The fighters go only to the caller; the proxy keeps no copy.
    /// </summary>
    public void C2S_GuildArenaMemberRank(Action<List<GuildArenaMemberData>> answered, Sending? how = null) =>
        GuildRequest.Send<S2C_GuildArenaMemberRank>(
            new C2S_GuildArenaMemberRank(), "guild_arena_member_rank", reply => answered([.. reply.RankList]), how);

    /// <summary>
    /// Notes the own rank together with the targets, so that IsRankChanged can tell whether it has
    /// moved since. Listed at rank 20 and now at 18, the player holds outdated targets.
    /// </summary>
    public void C2S_ChallengeTargets(Action? stored = null, Sending? how = null) =>
        GuildRequest.Send<S2C_GuildArenaTargets>(new C2S_GuildArenaTargets(), "guild_arena_targets", reply =>
        {
            (ChallengeTargets, BattleSelfRank) = ([.. reply.Targets.OrderBy(target => target.Rank)], SelfRank);
            stored?.Invoke();
        }, how);

    /// <summary>
    /// Remembers the target before the reply comes. A filled TargetId also stops CatchUp from
    /// taking an open battle for one left by an earlier run.
    /// </summary>
    public void C2S_ArenaTargetInfo(GuildArenaMemberData target, Action<S2C_GuildArenaTargetInfo> answered)
    {
        (TargetId, TargetGuildCode, BattleTargetRank) = (target.MemberBase.UserID, target.GuildBase.Code, target.Rank);
        var request = new C2S_GuildArenaTargetInfo { TargetID = TargetId, TargetRank = BattleTargetRank };
        GuildRequest.Send(request, "guild_arena_target_info", answered);
    }

    public void C2S_ArenaChallenge(Action<S2C_GuildArenaChallenge> answered)
    {
        // Relies on an earlier C2S_ArenaTargetInfo; without it the id is empty and the rank 0.
        var request = new C2S_GuildArenaChallenge { TargetID = TargetId, TargetRank = BattleTargetRank };
        GuildRequest.Send<S2C_GuildArenaChallenge>(request, "guild_arena_challenge", reply =>
        {
            // A refusal leaves the battle id and the counts as they were, but the caller still
            // gets the reply.
            if (reply.CanChallenge)
            {
                mCurrentBattleId = reply.BattleId;
                ActivityInfo?.ChallengeTimes = reply.ChallengeTimes;
                ActivityInfo?.RemainingChancesToday = reply.RemainingChancesToday;
            }
            answered(reply);
        }, Sending.Insistent);
    }

    /// <summary>Tells the player why there is no fight.</summary>
    public void Explain(GuildArenaChallengeFailReason reason)
    {
        // The cast carries over the number, not the name, so the texts fit only while both enums
        // number their reasons alike.
        var key = reason is GuildArenaReasonNone or GuildArenaReasonArenaInvalid ? "ui_nft_arena_overtime_tips"
            : Ladders.RefusalKey((NFTChallengeFailReason)reason);
        if (key != null) Toast(key);
        // The server counts no chance where the client may still show one, so the info is fetched
        // to correct RemainingChance.
        if (reason == GuildArenaReasonNoChallengeChance) C2S_GuildArenaInfo(how: Sending.WhenConnected);
    }

    public void C2S_ArenaChallengeEnd(GuildArenaBattleResult result, Dictionary<int, int> killUnits, Sending how,
        Action<S2C_GuildArenaChallengeEnd>? booked = null, Action<ErrorCode>? failed = null)
    {
        var report = new C2S_GuildArenaChallengeEnd { Result = result, KilledUnits = { killUnits }, BattleId = mCurrentBattleId };
        GuildRequest.Send<S2C_GuildArenaChallengeEnd>(report, EndKey, reply =>
        {
            Player.MergeBags(reply.Rewards, setCurrencyAnimationData: false, tryAddSoldiersToFormation: true);
            // A SelfRank of 0 carries no rank and leaves the known one standing. The next line
            // passes the updated rank on to the ladder, so it has to come after this.
            if (reply.SelfRank != 0) SelfMemberData?.Rank = reply.SelfRank;
            if (SelfMemberData != null) Ranks.DropIfNear(SelfMemberData.Rank);
            booked?.Invoke(reply);
            Duels.CountRewards(reply.Rewards);
        }, how, failed);
    }

    /// <summary>The player has left a running fight, which counts as lost.</summary>
    public void ExitBattle(Action booked, Action<ErrorCode> failed) =>
        C2S_ArenaChallengeEnd(GuildArenaBattleResult.GuildArenaFail, [], Sending.Insistent, _ => booked(), failed);

    public void C2S_ChallegeLogs(Sending how, Action? stored = null) =>
        GuildRequest.Send<S2C_GuildArenaChallengeLogs>(new C2S_GuildArenaChallengeLogs(), "guild_arena_challenge_logs", reply =>
        {
            ChallengeLogs = [.. reply.Logs.OrderByDescending(log => log.ChallengeTime)];
            stored?.Invoke();
        }, how);

    /// <summary>A chest that has paid nothing stays shut.</summary>
    public void C2S_GuildArenaBoxClaim(int boxId, Action<List<Item>> paid) =>
        GuildRequest.Send<S2C_GuildArenaBoxReward>(
            new C2S_GuildArenaBoxReward { BoxID = boxId }, "guild_arena_box_reward", reply =>
            {
                Player.Gain(reply.Rewards);
                // Adding the id makes Boxes report the chest as claimed without waiting for a new
                // info. Empty rewards leave it claimable, and a refused request asks for the info
                // instead.
                if (reply.Rewards.Count > 0) ActivityInfo?.ClaimedBoxIds.Add(boxId);
                paid([.. reply.Rewards]);
            }, onFail: Request.IfRefused(() => C2S_GuildArenaInfo()));

    void C2S_BuyChallengeChances(Action booked) =>
        GuildRequest.Send<S2C_GuildArenaBuyChances>(new C2S_GuildArenaBuyChances(), "guild_arena_buy_chances", reply =>
        {
            if (reply.Result != GuildArenaBuySuccess)
            {
                Toast(reply.Result switch
                {
                    GuildArenaBuyFailNoTimes => "ui_shop_tips_43",
                    GuildArenaBuyFailFightEnd => "ui_limit_hero_end",
                    GuildArenaBuyFailNoGuild => "ui_guild_kick_out",
                    _ => "ui_nft_arena_time_out_tips1",
                });
                C2S_GuildArenaInfo();
                return;
            }
            // The counts are set before booked runs, because Purchase reads them live through its
            // Counts delegate.
            ActivityInfo?.RemainingChancesToday = reply.RemainingChancesToday;
            ActivityInfo?.RemainingChancesCanBuyToday = reply.RemainingChancesCanBuyToday;
            Player.ConsumeBags(reply.ConsumeItem);
            booked();
        });

    void AskRanks(IReadOnlyList<GuildArenaMemberData> held, Action<IEnumerable<GuildArenaMemberData>?> answer)
    {
        // Asks for the rows right after the last one held: with rank 50 at the end, Start is 51;
        // with nothing held it is 1.
        var request = new C2S_GuildArenaRankList { Start = held.Count == 0 ? 1 : held[^1].Rank + 1, Count = RankPages.PageSize };
        GuildRequest.Send<S2C_GuildArenaRankList>(request, "guild_arena_rank_list", reply =>
        {
            // Only the first page replaces the own entry. If the player's row turns up in any
            // page, its rank wins, and the row itself becomes the entry when there was none.
            if (request.Start == 1) SelfMemberData = reply.Self;
            if (reply.RankList.FirstOrDefault(row => row.MemberBase?.UserID == Player.UserId) is { } own)
                (SelfMemberData ??= own).Rank = own.Rank;
            answer(reply.RankList);
        }, Sending.Uncovered, _ => answer(null));
    }
}
