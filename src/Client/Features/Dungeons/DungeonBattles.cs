/*
 * Extends the battle kinds of the daily modes, so that each closes its page on entry, reports its
 * result to its proxy and finds its way back afterwards. The result screen is built only when the
 * proxy answers, because the pay on it comes from the server's reply.
 */
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>What the daily modes add to their battles: the report, the result, and the way back to their page.</summary>
static class DungeonBattles
{
    static MainContainer Main => MainContainer.Instance;

    [ExtendsBattle(BattleType.DailyBoss)]
    static BattleKind BeastHunt(BattleKind kind) => From<DailyBossMainUI>(kind, won => Main.BackDailyBoss(won)) with
    {
        Report = (result, failed) => DailyBossProxy.Instance.Report(result, pay => Outcome(result, pay).Show(), failed),
    };

    /// <summary>
    /// A defeat after at least one beaten wave is shown as a partial success by SomeWaves; a defeat
    /// with none, like a victory, goes to Outcome.
    /// </summary>
    [ExtendsBattle(BattleType.DailyMoney)]
    static BattleKind TollRoad(BattleKind kind) => From<DailyMoneyMainUI>(kind, won => Main.BackDailyMoney(won)) with
    {
        Ready = _ => Guide.Fire(GuideStep.FirstBattleDailyMoney, Scenes.Find<MainBattleUI>(inactive: true)!),
        Report = (result, failed) => DailyMoneyProxy.Instance.Report(result, pay =>
            (result is { IsWon: false, winWaveRound: > 0 } ? SomeWaves(result, pay) : Outcome(result, pay)).Show(), failed),
    };

    /// <summary>
    /// One extension serves four battle types, so the kind must carry its species for the way back.
    /// Winning or losing makes no difference there.
    /// </summary>
    [ExtendsBattle(BattleType.SpDungeon1, BattleType.SpDungeon2, BattleType.SpDungeon3, BattleType.SpDungeon4)]
    static BattleKind ProvingGrounds(BattleKind kind) =>
        From<DungeonMainUI>(kind, _ => Main.BackSpDungeon((SpeciesType)kind.Species!)) with
        {
            Report = (result, failed) => DungeonProxy.Instance.Report(result,
                pay => (Outcome(result, pay) with { Reveal = RewardReveals.Instance.ShowRewardNewSoldierHero }).Show(), failed),
        };

    /// <summary>
    /// Works on a copy of the kind: whatever neither this nor the caller's own with-block names
    /// stays as it was.
    /// </summary>
    static BattleKind From<TPage>(BattleKind kind, Action<bool> back) where TPage : DungeonPage => kind with
    {
        Entered = () => UIManager.Instance.CloseUI<TPage>(),
        Return = back,
    };

    static ResultScreen Outcome(BattleResultInfo result, IList<Item> pay)
    {
        // Has to come first, since both screens below are built from the result.
        result.AddRewards(pay);
        if (!result.IsWon) return ResultScreen.Defeat(result);
        return ResultScreen.Victory(result) with { Note = pay.Count == 0 ? I18N.T("ui_dungeon_unpaid") : "" };
    }

    // The army has fallen, but not before it had earned something.
    static ResultScreen SomeWaves(BattleResultInfo result, IList<Item> pay) => new(IsGood: true, "ui_daily_gold_battle_waveend1")
    {
        Rewards = BattleResultInfo.Merged(pay),
        HasFlags = true,
        Note = I18N.T("ui_daily_gold_battle_waveend2", ("num1", result.winWaveRound), ("num2", result.battleInfo.round)),
    };
}
