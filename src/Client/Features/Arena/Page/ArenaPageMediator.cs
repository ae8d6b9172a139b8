/*
 * Drives the page on which either ring can show; which one is kept in ArenasManageProxy, so it
 * outlasts a fight. Ring buttons and data notifications lead to Refresh, which first leaves an
 * ended season, then falls back to the first ring if the player is not admitted, and only then
 * draws. A tick each second runs UpdateStateShow, which switches the clock to its end state and
 * asks for the next season when that is due. The challenge and log panels open only once their
 * ring has stored the reply they list.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>Shows one ring at a time, opens its panels, and follows the seasons as they end and begin.</summary>
public sealed class ArenaPageMediator : UIBaseMediator<ArenaPage>
{
    /// <summary>
    /// The legend ring is asked only after the first ring's reply is stored, so one due request
    /// brings both seasons up to date.
    /// </summary>
    readonly SeasonAsker mNextSeason = new((how, stored, failed) => First.C2S_ActivityInfo(how, () =>
    {
        stored();
        Legend.Refresh();
    }, failed));

    /// <summary>
    /// True once the end text of the shown ring is set, so that the tick sets it and freshens the
    /// dot once. Refresh clears it.
    /// </summary>
    bool mShowsEnd;
    /// <summary>
    /// The end of the first ring's season that the page last showed; a different value means that a
    /// new season has come.
    /// </summary>
    long mShownSeason;

    static ArenasManageProxy Rings => ArenasManageProxy.Instance;

    static ArenaSeason Ring => Rings.Current;

    // Both rings follow the clock of the first.
    static ArenaProxy First => ArenaProxy.Instance;

    static LegendArenaProxy Legend => LegendArenaProxy.Instance;

    static long Now => PlayerProxy.Instance.GetTimeStamp();

    static int PointsForLegend => TableManager.GetConfig().LegendArenaJoinInCondition;

    public override void OnRegister()
    {
        Wire(View.btnChallenge, "challenge", () => OpenChallenge(showTips: true));
        Wire(View.btnBattleLog, "battle_record", OpenBattleLog);
        Wire(View.btnFormatioEditor, "defensive_lineup", () => Duels.Arrange(Ring.Kind.Editor));
        View.btnIns.OnClickWithSound(ShowHelp, "arena_help");
        View.btnReward.OnClickWithSound(() => UIManager.Instance.ShowUI<ArenaRewardPanel>(Rings.currentArenaType),
            "arena_reward");
        View.btnBack.OnClickWithSound(View.CloseToMain, "arena_back");
        View.btnArenaChoose.OnClickWithSound(() => UpdateCurrentArenaStatus(ArenaType.Arena));
        View.btnLegendArenaChoose.OnClickWithSound(ChooseLegend);
        On(ApplicationFacade.EVERY_ONE_SECOND_NOTIFICATION, UpdateStateShow);
        On(ApplicationFacade.ARENA_REFRESH_ACTIVITY, Refresh);
        On(ApplicationFacade.REFRESH_ARENA_ACTIVITY_DATA, Refresh);
        On<int>(ApplicationFacade.ARENA_CHANGE_PAGE_TARGET,
            target => UpdateCurrentArenaStatus(target == 0 ? ArenaType.Arena : ArenaType.Legend));

        // These clicks are named after the ring that shows.
        static void Wire(Button button, string click, Action act) => button.OnClickWithSound(() =>
        {
            Ring.Kind.Track(click);
            act();
        });
    }

    protected override void OnOpened()
    {
        // Opening counts as having seen this season, so LeaveOldSeason runs only for a change that
        // comes later.
        mShownSeason = First.EndAt;
        // A new season may have shut the player out of the ring that he comes back to.
        if (!Ring.CanJoin) Rings.PanelToReopen = null;
        if (Rings.PanelToReopen == typeof(ArenaChallengePanel)) OpenChallenge(showTips: false);
        else if (Rings.PanelToReopen == typeof(ArenaBattleLogPanel)) OpenBattleLog();
        // Cleared so that the panel comes back once; a fight loaded from a panel sets it again.
        Rings.PanelToReopen = null;
        Ask();
    }

    public override void OnClose()
    {
        First.Ranks.Shorten();
        Legend.Ranks.Shorten();
    }

    // Rivals attack while the player is elsewhere.
    protected override void Ask()
    {
        First.Refresh();
        Legend.Refresh();
    }

    static void TellCondition() => Toast("ui_peak_arena_tips", "num", PointsForLegend);

    void UpdateCurrentArenaStatus(ArenaType type)
    {
        Rings.currentArenaType = type;
        View.ranking.rows.Wait();
        Refresh();
    }

    protected override void Refresh()
    {
        if (mShownSeason != First.EndAt) LeaveOldSeason();
        // This has to come before the ring is copied below, or the page would draw a ring that the
        // player may not enter.
        if (!Ring.CanJoin) Rings.currentArenaType = ArenaType.Arena;
        var ring = Ring;
        if (ring == Legend) Legend.NoteVisit();
        View.picture.Scene = ring.Kind.Scene;
        View.arenaChooseItem.Select(ring == First);
        View.legendArenaChooseItem.Select(ring == Legend);
        View.textId.Value = First.ActivityInfo is { } info ? I18N.T("ui_arena_lab_05", "num", info.GroupID) : "";
        View.textRemainingTime.Run(ring.EndAt);
        // Run has just restarted the clock, so an ended season needs its end text set again by the
        // call below.
        mShowsEnd = false;
        UpdateStateShow();
        ShowRanking(ring);
        if (ring.Ranks.Rows.Count > 0 || !ring.CanJoin) return;
        View.ranking.rows.Wait();
        ring.Ranks.LoadMore(() =>
        {
            // The player may have switched rings while the page of ranks was on its way.
            if (ring == Ring) ShowRanking(ring);
        });
    }

    // What its panels list is out of date.
    void LeaveOldSeason()
    {
        mShownSeason = First.EndAt;
        Rings.currentArenaType = ArenaType.Arena;
        foreach (var panel in (string[])[typeof(ArenaChallengePanel).FullName!, typeof(ArenaBattleLogPanel).FullName!])
            if (UIManager.Instance.IsUIShown(panel)) UIManager.Instance.CloseUI(panel);
    }

    void ShowRanking(ArenaSeason ring)
    {
        // Taken from the argument and not from Ring, so the row callbacks keep to the ring they
        // were made for.
        var (kind, ranks, list) = (ring.Kind, ring.Ranks, View.ranking);
        list.rows.Show<RankRow>(() => ranks.Rows.Count, (row, index) =>
        {
            row.Show(ranks.Rows[index].ToEntry(kind.Fight));
            kind.Dress(row.itemBtn, row.scoreText);
        }, ranks.LoadMore, fromTop: IsOpening);
        list.ShowOwn(ring.SelfRank?.ToEntry(kind.Fight, own: true));
        kind.Dress(list.ownRow.itemBtn, list.ownRow.scoreText);
    }

    void UpdateStateShow()
    {
        // The tip and the challenge button follow the first ring, even while the legend ring
        // shows; the check below follows the shown one.
        View.endCDTips.Object.Active = First.IsOver;
        View.btnChallenge.Object.Active = !First.IsOver;
        if (Now < Ring.EndAt)
        {
            mNextSeason.Reset();
            return;
        }
        if (!mShowsEnd)
        {
            View.textRemainingTime.Stop(I18N.T("ui_arena_lab_14"));
            RedDotManager.Instance.FreshRedDot(RedDotEnum.Root_Challenge_Arena);
        }
        mShowsEnd = true;
        // Milliseconds until the next season is due. With CloseAt plus Grace 90000 ahead of Now,
        // the tip counts down from a minute and a half; at 0 or less it changes and the asker is
        // called at each tick. An unknown season gives 0 and so is asked for at once.
        var left = First.ActivityInfo is { } info ? info.CloseAt + SeasonAsker.Grace - Now : 0;
        View.endCDTips.Value = left <= 0 ? I18N.T("arena_new_season_create_tips")
            : SeasonTexts.NextIn(CommonUtils.ToHourMinuteAndSecond(TimeSpan.FromMilliseconds(left)));
        if (left <= 0) mNextSeason.AskIfDue();
    }

    /// <summary>
    /// An admitted player enters at once, and one without the points is told the condition without
    /// a request. One who has the points but is not admitted by the stored reply is checked with
    /// the server, and the answer decides.
    /// </summary>
    void ChooseLegend()
    {
        if (Legend.CanJoin || !First.HasPointsForLegend) EnterIfAdmitted();
        else Legend.C2S_LegendActivityInfo(Sending.Covered, EnterIfAdmitted);

        void EnterIfAdmitted()
        {
            if (Legend.CanJoin) UpdateCurrentArenaStatus(ArenaType.Legend);
            else TellCondition();
        }
    }

    void ShowHelp()
    {
        var (title, text) = Ring.Kind.HelpKeys;
        UIManager.Instance.ShowUI<CommonTips>(
            new CommonTipsVO(I18N.T(title), I18N.T(text, "num", PointsForLegend), View.btnIns.Object.Rect, towardDown: true));
    }

    /// <summary>
    /// A return from a fight passes false, which silences only the tip about the ended season; a
    /// halted ring is still reported.
    /// </summary>
    void OpenChallenge(bool showTips)
    {
        var ring = Ring;
        if (ring.IsHalted) Toast("ui_arena_time_out_tips");
        else if (!ring.IsOver) ring.C2S_ChallengeTargets(() => Open<ArenaChallengePanel>(ring));
        else if (showTips) Toast("ui_arena_lab_14");
    }

    void OpenBattleLog()
    {
        var ring = Ring;
        ring.C2S_ChallegeLogs(() => Open<ArenaBattleLogPanel>(ring));
        ring.Refresh(); // a lost defence has moved the player
    }

    void Open<TPanel>(ArenaSeason ring) where TPanel : UIBase
    {
        // The reply may arrive after the page was closed, and then no panel may pop up.
        if (View.IsActive()) UIManager.Instance.ShowUI<TPanel>(ring);
    }
}
