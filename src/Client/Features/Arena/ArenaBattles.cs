/*
 * Adds the arena's behaviour to battle kinds by copying them with new handlers. FromPage covers
 * the fights and the formation editors of both rings; FoughtIn covers the fights alone and takes
 * the ring and its tracking call as parameters, so both rings share the same logic. Report sends
 * the outcome and builds the result screen from the reply.
 */
namespace OrvGame;

/// <summary>What the rings add to their battles: the challenge, the report, the result, and the way back to their page.</summary>
static class ArenaBattles
{
    const string SeasonOver = "ui_arena_time_out_tips";

    [ExtendsBattle(BattleType.PVP, BattleType.LEGEND, BattleType.ArenaFormationEditor, BattleType.LEGENDFormationEditor)]
    static BattleKind FromPage(BattleKind kind) => kind with
    {
        Entered = () => UIManager.Instance.CloseUI<ArenaPage>(),
        Return = _ => MainContainer.Instance.BackArena(),
    };

    [ExtendsBattle(BattleType.PVP)]
    static BattleKind RingOfShields(BattleKind kind) =>
        FoughtIn(kind, () => ArenaProxy.Instance, battle => battle.TrackPVPBattleResultLog());

    [ExtendsBattle(BattleType.LEGEND)]
    static BattleKind HighRing(BattleKind kind) =>
        FoughtIn(kind, () => LegendArenaProxy.Instance, battle => battle.TrackLegendPVPBattleResultLog());

    /// <summary>
    /// The ring comes as a function, so its proxy is looked up when a handler runs, not when the
    /// kind is built.
    /// </summary>
    static BattleKind FoughtIn(BattleKind kind, Func<ArenaSeason> ring, Action<Battle> track) => kind with
    {
        Standing = () => new(ring().SelfRankIndex, ring().Points),
        Challenge = start =>
        {
            // A halted ring gets no challenge; the player is led back with a tip.
            if (ring().IsHalted) BattleWays.OnBack(SeasonOver);
            else ring().C2S_ArenaChallenge(start);
        },
        GiveUp = (leave, failed) =>
        {
            // A halted ring isn't told of the exit either, and the player leaves at once.
            if (ring().IsHalted)
            {
                Toast(SeasonOver);
                leave();
            }
            else ring().ExitBattle(leave, failed);
        },
        Report = (result, failed) => Report(ring(), result, track, failed),
    };

    /// <summary>
    /// Screen and tracking wait for the reply; if sending fails, failed is passed the error
    /// instead.
    /// </summary>
    static void Report(ArenaSeason ring, BattleResultInfo result, Action<Battle> track, Action<ErrorCode> failed) =>
        ring.C2S_ArenaChallengeEnd(result.IsWon, result.killedUnits, Sending.ForResult, reply =>
        {
            var standing = ResultStanding.Points(ring.Kind.Trophy, reply.LastSelfScore, reply.SelfScore);
            // Only a fight that ends after its season leaves the points as they were.
            var note = standing.Change == null ? I18N.T(SeasonOver) : "";
            (ResultScreen.Duel(result.result, reply.Rewards, standing) with { Note = note }).Show();
            track(Battle.Instance);
        }, failed);
}
