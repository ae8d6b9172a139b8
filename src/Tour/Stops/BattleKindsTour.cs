/*
 * Takes battles of several kinds onto the same field, from the tower to the editing of a defence.
 * A scenario describes its battle in a LoadBattleInfo and hands it to Enter; most pass the kind
 * through Ending first, which replaces its Report with one that shows a result screen made up
 * here. Waves and Defence keep the kind they are given. From there the fight runs to its own end,
 * or EndFight cuts it short.
 */
using Logic;

namespace OrvTour;

// What the kinds of battle beyond the road have in common. But for the waves, nothing is reported here: the results are samples.
sealed class BattleKindsTour : Tour
{
    /// <summary>
    /// The rivals are picked by number, and the higher number is the weaker one.
    /// </summary>
    const int Stage = 60, WeakRival = 170, StrongRival = 1;
    const string Emblem = "trophy_ring", Pay = "[[1100001,2400],[1100006,30],[4001,1]]";

    /// <summary>
    /// Parses Pay again on each read. The string holds three pairs of item and count, so
    /// Rewards[..1] in ThreeHeroes keeps only the 2400 of item 1100001.
    /// </summary>
    static List<Item> Rewards => ItemHelper.ParseItemStrToListItem(Pay);

    public void Floor()
    {
        AtHome(Stage);
        Play(10); // the way back leads to the tower, which is asked for late
        this.Enter(new(5, BattleType.Tower)
        {
            Kind = Ending(BattleKind.Of(BattleType.Tower), result =>
                ResultScreen.Victory(result) with
                {
                    Rewards = Rewards,
                    HasFlags = true,
                    Repeat = ("ui_battle_retry", BattleWays.FightAgain),
                }),
        });
        See<MainBattleUI>();
        Press("fightBtn");
        See<BattleResultUI>(after: 2);
    }

    public void Waves()
    {
        AtHome(Stage);
        this.Enter(LoadBattleInfo.DailyMoney(TableManager.GetDailyGoldDiffByID(1)!));
        Press("fightBtn");
        // Round turns 1 when the first wave is won. The wave is really fought out, which is why
        // the wait may take up to 200 seconds.
        Until(() => Battle.Instance.Round == 1, seconds: 200);
        See<MainBattleUI>("WaveWon", after: 0.45f);
        See<MainBattleWaveTipsUI>();
        Press("waveRewardBtn");
        See<MainBattleWaveRewardUI>();
        this.EndFight(won: false);
        See<BattleResultUI>("SomeWaves", after: 3);
    }

    public void Boss()
    {
        AtHome(Stage);
        var hunt = TableManager.GetDailyBossByID(10)!;
        // The field is loaded by the row's ProgramLevel, while RowId keeps the row's own id; the
        // two needn't be equal.
        this.Enter(new(hunt.ProgramLevel, BattleType.DailyBoss)
        {
            RowId = hunt.Id, Kind = Ending(BattleKind.Of(BattleType.DailyBoss), ResultScreen.Defeat),
        });
        Press("campBtn");
        See<CampUI>();
        Press("closeBtn");
        Press("fightBtn");
        See<MainBattleUI>(after: 4);
        See<BattleResultUI>();
        Press("battleDetailsBtn");
        See<BattleReportPveUI>();
    }

    public void Duel()
    {
        AtHome(Stage);
        // The kind is changed twice: first the guild codes, with OAK for one side and none for the
        // other, then the report. The standing goes from 1000 to 1024, a gain of 24 points.
        this.Enter(this.Duel(BattleType.GuildPvp, WeakRival, kind => Ending(kind with { GuildCodes = () => ("OAK", "") },
            result => ResultScreen.Duel(result.result, Rewards, ResultStanding.Points(Emblem, before: 1000, now: 1024)))));
        See<MainBattleUI>("Ready");
        Press("campBtn");
        See<CampUI>();
        Press("closeBtn");
        Press("fightBtn");
        See<MainBattleUI>("Fighting", after: 4);
        See<BattleResultUI>(after: 2);
        Press("battleDetailsBtn");
        See<BattleReportPvpUI>();
    }

    public void ThreeHeroes()
    {
        AtHome(Stage);
        // The duel is fought with the NftAttack formation, so the heroes of the ordinary one are
        // added to it before the battle is entered.
        CampManager.Instance.GetFormation((int)FormationType.NftAttack).HeroCellList
            .AddRange(CampManager.Instance.PveHeroCellList);
        this.Enter(this.Duel(BattleType.NTFAttack, StrongRival, kind => Ending(kind,
            result => ResultScreen.Duel(result.result, Rewards[..1], ResultStanding.Place(Emblem, "200+")))));
        See<MainBattleUI>();
        Press("fightBtn");
        Press("pauseBtn");
        See<BattlePauseUI>();
        See<BattleResultUI>(after: 2);
        Press("battleDetailsBtn");
        See<BattleReportPvpUI>();
    }

    public void Defence()
    {
        AtHome(Stage);
        // Main levels are numbered from LEVEL_MAIN_ID_START, so stage 60 is that number plus 60.
        this.Enter(new(GameConstant.LEVEL_MAIN_ID_START + Stage, BattleType.ArenaFormationEditor));
        See<MainBattleUI>();
        Press("attributeContainerBtn");
        See<BattleAttributeAdditionUI>();
        Press("btnClose");
        Press("campBtn");
        See<CampUI>();
        Press("formationEditorBtn");
        See<FormationEditorUI>();
    }

    /// <summary>
    /// The with expression makes a copy, so the kind that is passed in keeps its own Report.
    /// </summary>
    static BattleKind Ending(BattleKind kind, Func<BattleResultInfo, ResultScreen> screen) =>
        kind with { Report = (result, _) => screen(result).Show() };
}
