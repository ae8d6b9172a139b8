/*
 * Binds the buttons and notifications of the page in OnRegister, and draws what ArenaNFTProxy
 * holds. Refresh fills in the season, chances and ladder, then hands over to UpdateStateShow,
 * which also runs on each one-second notification. That tick compares the proxy's state with
 * mShowsPlay and switches the look of the page only when the two differ. Once a loop's closing
 * time is far enough past, the tick has mNextLoop ask for new activity data, and the reply comes
 * back to Refresh through NFT_ARENA_REFRESH_ACTIVITY. An ended ring skips all drawing and is told
 * by TellClosed instead.
 */
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>Shows the ladder of the Triad Ring, opens its panels, and follows its loops as they end and begin.</summary>
public sealed class ArenaNFTPageMediator : UIBaseMediator<ArenaNFTPage>
{
    // In milliseconds: a longer wait is not counted down.
    const long LongestCountdown = 604_801_000;

    static readonly int[] sGuideSteps =
        [GuideStep.NFTArenaDesFirst, GuideStep.NFTArenaChallenge, GuideStep.NFTArenaLineUp, GuideStep.NFTArenaDesEnd];

    /// <summary>
    /// The ladder is emptied before the notification goes out, because Refresh loads a page only
    /// when it finds no rows. The battle log is closed since its fights belong to the loop that is
    /// over.
    /// </summary>
    readonly SeasonAsker mNextLoop = new((how, stored, failed) => Ring.C2S_ActivityInfo(how, () =>
    {
        stored();
        Ring.RankList.Reset([]);
        if (UIManager.Instance.IsUIShown<ArenaNFTBattleLogPanel>())
            UIManager.Instance.CloseUI<ArenaNFTBattleLogPanel>();
        Notify(ApplicationFacade.NFT_ARENA_REFRESH_ACTIVITY);
    }, failed));

    // Null while the clock has to be set anew.
    bool? mShowsPlay;

    static ArenaNFTProxy Ring => ArenaNFTProxy.Instance;

    static long Now => PlayerProxy.Instance.GetTimeStamp();

    public override void OnRegister()
    {
        View.btnFormatioEditor.OnClickWithSound(OnClickFormationEditorButton, "nft_arena_defensive_lineup");
        View.btnChallenge.OnClickWithSound(OpenChallenge, "nft_arena_challenge");
        View.btnBattleLog.OnClickWithSound(() => Ring.C2S_ChallegeLogs(showLoading: true, Open<ArenaNFTBattleLogPanel>),
            "nft_arena_battle_record");
        View.btnPreRank.OnClickWithSound(() => Ring.C2S_GetPreRankInfo(showLoading: true, Open<ArenaNFTRankPanel>),
            "nft_arena_pre_rank");
        View.btnIns.OnClickWithSound(ShowHelp, "nft_arena_help");
        // The false reaches the panel as OpenedWith and marks the player as being inside the ring,
        // which lets goals run and the red mark show.
        View.btnReward.OnClickWithSound(
            () => Ring.C2S_GetNFTTaskList(showLoading: true, () => UIManager.Instance.ShowUI<ArenaNFTRewardPanel>(false)),
            "nft_arena_reward");
        View.btnBack.OnClickWithSound(View.CloseToMain, "nft_arena_back");
        On(ApplicationFacade.EVERY_ONE_SECOND_NOTIFICATION, UpdateStateShow);
        On(ApplicationFacade.NFT_ARENA_REFRESH_ACTIVITY, Refresh);
        On(ApplicationFacade.NFT_ARENA_PRERANK_REFRESH, ShowPreRankButton);
        On(ApplicationFacade.NFT_ARENA_ACTIVITY_STATUS_END, TellClosed);
        On(ApplicationFacade.GUIDE_END_TRIGGER_CONTINUE, CheckGuide);
    }

    protected override void OnOpened()
    {
        CheckGuide();
        // Rows left from an earlier visit would keep Refresh from loading the ladder again.
        Ring.RankList.Reset([]);
        if (Ring.Status == NFTArenaStatus.ArenaEnded) TellClosed();
    }

    public override void OnClose() => Ring.RankList.Shorten();

    // The rivals change places overnight, and attack while the connection is gone.
    protected override void Ask() => Ring.RankList.Renew();

    // Heroes who rest after changing hands don't count.
    static bool CheckHeroes()
    {
        // Having exactly the needed number is enough; one fewer gives the toast and stops the
        // caller.
        var needed = TableManager.GetConfig().Arena3v3NFTHeroLimit;
        if (PlayerProxy.Instance.GetMaxLevelNFTHeroItemTemplateList(excludeInCoolDown: true).Count >= needed) return true;
        Toast("nft_hero_notenough_tip", "num", needed);
        return false;
    }

    static void OnClickFormationEditorButton()
    {
        if (CheckHeroes()) Duels.Arrange(BattleType.NTFDefense);
    }

    void OpenChallenge()
    {
        if (!CheckHeroes()) return;
        if (Ring.Status == NFTArenaStatus.ArenaRun) Ring.C2S_ChallengeTargets(Open<ArenaNFTChallengePanel>);
        else Toast("ui_nft_arena_challenge_error5");
    }

    void Open<TPanel>() where TPanel : UIBase
    {
        // The panels open from replies, and the player may have left the page before one arrives.
        if (View.IsActive()) UIManager.Instance.ShowUI<TPanel>();
    }

    protected override void Refresh()
    {
        if (Ring.Status == NFTArenaStatus.ArenaEnded) return;
        var info = Ring.ActivityInfo;
        // Loops count from 1 and are shown as letters: loop 1 gives 'A', and loop 3 gives 'A' + 3
        // - 1 = 'C'.
        var loop = (char)('A' + info.CurLoop - 1);
        View.textSeasonRound.Value = I18N.T("ui_nft_arena_season", ("num1", info.CurSeason), ("num2", loop));
        View.chances.Show(Ring.Purchase, Ring.PopuBuyChance, "ui_nft_arena_main_left");
        ShowPreRankButton();
        // Null differs from both true and false, so UpdateStateShow is sure to call ShowFace, and
        // the clock takes over the new EndAt even if play goes on as before.
        mShowsPlay = null;
        UpdateStateShow();
        ShowRanking();
        // ShowRanking has already drawn the player's own row; with no rows held, the list waits
        // and is drawn again when the first page is in.
        if (Ring.RankList.Rows.Count > 0) return;
        View.ranking.rows.Wait();
        Ring.RankList.LoadMore(ShowRanking);
    }

    void ShowRanking() => View.ranking.Show(Ring.RankList, Ring.ActivityInfo.SelfRank, isPreRank: false, fromTop: IsOpening);

    void ShowPreRankButton() => View.btnPreRank.Object.Active = Ring.PreRankList.Rows.Count > 0;

    void UpdateStateShow()
    {
        if (Ring.Status == NFTArenaStatus.ArenaEnded) return;
        var isInPlay = Ring.IsInPlay && !Ring.IsOver;
        if (mShowsPlay != isInPlay) ShowFace(isInPlay);
        if (isInPlay)
        {
            mNextLoop.Reset();
            return;
        }
        // Milliseconds until the loop closes, negative once that time has passed. LongestCountdown
        // is seven days and one second, so 90,000 is counted down as 90 seconds, while eight days
        // gives the general text.
        var left = Ring.ActivityInfo.CloseAt - Now;
        View.textEndtips.Value = left >= LongestCountdown ? I18N.T("ui_nft_arena_entry_tips1")
            : SeasonTexts.NextIn(TimeUtils.SecTodhmFormat(left / 1000));
        // Asking starts only when the closing time lies at least the grace behind, not at the
        // moment the countdown reaches zero.
        if (left <= -SeasonAsker.Grace) mNextLoop.AskIfDue();
    }

    void ShowFace(bool isInPlay)
    {
        mShowsPlay = isInPlay;
        View.btnChallenge.Object.Active = View.chances.Object.Active = isInPlay;
        View.textEndtips.Object.Active = !isInPlay;
        var endAt = Ring.ActivityInfo.EndAt;
        if (isInPlay) View.textRemainingTime.Run(endAt);
        else View.textRemainingTime.Stop(I18N.T("ui_arena_lab_14"));
    }

    void ShowHelp()
    {
        var key = TableManager.GetConfig().Arena3v3NftOpen > 0 ? "ui_nft_arena_main_explain1" : "ui_nft_arena_main_explain2";
        CommonTips.Explain(View.btnIns, key, below: true);
    }

    void TellClosed()
    {
        var beginAt = Ring.ActivityInfo.BeginAt;
        // Before the beginning the date can be named; afterwards only the general text is left.
        var text = Now < beginAt ? SeasonTexts.BeginsOn(beginAt) : I18N.T("ui_nft_arena_entry_tips1");
        UIManager.Instance.Show1ButtonTips("", text, View.CloseToMain, isCloseBg: false);
    }

    void CheckGuide()
    {
        // The filter is evaluated lazily, so each step is tested just before its turn, after the
        // earlier ones have fired.
        foreach (var step in sGuideSteps.Where(step => !Guide.IsCompleted(step))) Guide.Fire(step, View);
    }
}
