/*
 * Extends the guild battle kinds, replacing some of their hooks and keeping the rest. Attack and
 * defence share the way in and out, while only the attack has a challenge, a report and a rank.
 * Challenge lets the fight start only once the server agrees; Report sends the outcome and passes
 * the answer to ShowResult.
 */
using Logic;

namespace OrvGame;

/// <summary>What the Banner War adds to its battles: challenge, report, result, and the way back to its page.</summary>
static class GuildArenaBattles
{
    static GuildArenaProxy War => GuildArenaProxy.Instance;

    [ExtendsBattle(BattleType.GuildPvp, BattleType.GuildPvpDefense)]
    static BattleKind FromPage(BattleKind kind) => kind with
    {
        Entered = () => UIManager.Instance.CloseUI<GuildArenaPage>(),
        Return = _ =>
        {
            // A player who is no longer in a guild cannot return to its arena page.
            if (GuildProxy.Instance.playerGuildBase == null) MainContainer.Instance.BackVenture();
            else MainContainer.Instance.BackGuildArena();
        },
    };

    [ExtendsBattle(BattleType.GuildPvp)]
    static BattleKind Fought(BattleKind kind) => kind with
    {
        GuildCodes = () => (GuildProxy.Instance.playerGuildBase?.Code ?? "", War.TargetGuildCode),
        Standing = () => new(War.SelfRank),
        Challenge = Challenge,
        GiveUp = (leave, failed) => War.ExitBattle(leave, failed),
        Report = (result, failed) => War.C2S_ArenaChallengeEnd((GuildArenaBattleResult)Ladders.ResultOf(result.result),
            result.killedUnits, Sending.ForResult, ShowResult, failed),
    };

    static void Challenge(Action start)
    {
        // A war that is not running is turned away without a request.
        if (!War.IsRunning)
        {
            BattleWays.OnBack("ui_arena_time_out_tips");
            return;
        }
        War.C2S_ArenaChallenge(reply =>
        {
            if (reply.CanChallenge) start();
            else
            {
                // The server's reason is explained before the player is led back.
                War.Explain(reply.Reason);
                BattleWays.OnBack();
            }
        });
    }

    static void ShowResult(S2C_GuildArenaChallengeEnd end)
    {
        var (result, placeBefore) = ((NFTBattleResult)end.Result, Known(end.PreSelfRank));
        var hasCounted = Ladders.ShowEnd((NFTChallengeFailReason)end.Reason, result, end.Rewards, GuildArenaProxy.Emblem,
            placeBefore, Known(end.SelfRank), lastCounted: int.MaxValue);
        // Only a battle that ShowEnd reports as counted is logged, with the place held before it.
        if (hasCounted) Battle.Instance.TrackGuildPVPBattleResultLog(placeBefore, won: result == NFTBattleResult.Win);
    }

    /// <summary>
    /// A rank of 0 in the answer falls back to the stored one: 0 with a BattleSelfRank of 7 gives
    /// 7, while 5 stays 5.
    /// </summary>
    static int Known(int rank) => rank == 0 ? War.BattleSelfRank : rank;
}
