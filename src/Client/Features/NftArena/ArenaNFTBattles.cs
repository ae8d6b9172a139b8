/*
 * Fits the ring's attacks and defences into the shared battle flow by returning a copy of a
 * BattleKind with some of its delegates replaced. FromPage serves both battle types; Attack adds
 * the challenge, giving up and the report for attacks alone. The proxy keeps the grant that
 * Challenge obtains, and Report books the result against that same grant.
 */
namespace OrvGame;

/// <summary>What the Triad Ring adds to its battles: the choice of heroes, the challenge, the report and the way back.</summary>
static class ArenaNFTBattles
{
    static ArenaNFTProxy Ring => ArenaNFTProxy.Instance;

    [ExtendsBattle(BattleType.NTFAttack, BattleType.NTFDefense)]
    static BattleKind FromPage(BattleKind kind) => kind with
    {
        Entered = () => UIManager.Instance.CloseUI<ArenaNFTPage>(),
        ChooseHeroes = heroes => UIManager.Instance.ShowUI<ArenaNFTHeroCardUI>(heroes),
        ShowHeroBonus = () => UIManager.Instance.ShowUI<ArenaNFTHeroBonusPanel>(),
        Return = _ => MainContainer.Instance.BackNTFArena(),
    };

    [ExtendsBattle(BattleType.NTFAttack)]
    static BattleKind Attack(BattleKind kind) => kind with
    {
        Standing = () => new(Ring.SelfRank),
        Challenge = Challenge,
        GiveUp = (leave, failed) => Ring.ExitBattle(leave, failed),
        Report = Report,
    };

    static void Challenge(Action start)
    {
        // Asked before any request, so a fight that the client can already rule out costs no round
        // trip, and start is not called.
        if (Ring.Objection is { } objection)
        {
            BattleWays.OnBack(objection);
            return;
        }
        Ring.C2S_ArenaChallenge(reply =>
        {
            if (reply.CanChallenge)
            {
                // Stored before start, so that the battle begins with the id of its grant in
                // place.
                Battle.Instance.LoadBattleInfos.ReportId = reply.BattleId;
                start();
                return;
            }
            Ring.TellRefusal(reply.Reason);
            BattleWays.OnBack();
        });
    }

    static void Report(BattleResultInfo result, Action<ErrorCode> failed) =>
        Ring.C2S_ArenaChallengeEnd(Ladders.ResultOf(result.result), result.killedUnits, Sending.ForResult, reply =>
        {
            var hasCounted = Ladders.ShowEnd(reply.Reason, reply.Result, reply.Rewards, ArenaNFTProxy.Trophy, reply.PreSelfRank,
                Ring.SelfRank, ArenaNFTProxy.GetMaxRank());
            // A result that did not count leaves neither a battle log record nor a tracking entry.
            if (!hasCounted) return;
            UserDataManager.Instance.RecordBattleLogData(Ring.BattleId);
            Battle.Instance.TrackNFTPVPBattleResultLog(reply.PreSelfRank);
        }, failed);
}
