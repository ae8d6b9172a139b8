/*
 * Drives the war's page from opening to the end of the week. Opening clears the ladder and asks
 * for the info, the guild points and the first ranks; Refresh then draws whatever the proxy holds.
 * Refresh also copies the week's two deadlines, and the one-second tick compares the clock with
 * these copies to switch from the fight countdown to the closing text and at last to the end
 * message. TellEnd is reached from both Refresh and the tick, and mHasToldEnd lets it act once per
 * opening.
 */
namespace OrvGame;

/// <summary>Fills the war's page, opens its panels, and follows the week to its end.</summary>
public sealed class GuildArenaPageMediator : UIBaseMediator<GuildArenaPage>
{
    const string Over = "error_p2e_evntend", NoTargets = "ui_nft_arena_challenge_error5";

    /// <summary>
    /// With eight days left the page shows a general text, with three days a running countdown.
    /// </summary>
    static readonly TimeSpan sLongestCountdown = TimeSpan.FromDays(7);

    /// <summary>
    /// Reset on each opening. Without it the tick would raise the end message again every second.
    /// </summary>
    bool mHasToldEnd;

    // The shown week's own: the info may move on to the next.
    long mEndAtTime, mCloseAtTime;

    static GuildArenaProxy War => GuildArenaProxy.Instance;

    static long Now => PlayerProxy.Instance.GetTimeStamp();

    public override void OnRegister()
    {
        View.btnFormatioEditor.OnClickWithSound(() => Duels.Arrange(BattleType.GuildPvpDefense));
        View.btnChallenge.OnClickWithSound(OpenChallenge);
        // The panel is shown from the callback, so it opens with the logs already stored.
        View.btnBattleLog.OnClickWithSound(() =>
            War.C2S_ChallegeLogs(Sending.Covered, GuildForms.Show<GuildArenaBattleLogPanel>));
        View.btnRank.OnClickWithSound(() =>
            War.C2S_GuildArenaGroupRank(() => GuildForms.Show<GuildArenaRankMenuPanel>(GuildArenaRankType.GuildRank)));
        View.btnReward.OnClickWithSound(() => GuildForms.Show<GuildArenaRankMenuPanel>(GuildArenaRankType.Reward));
        View.btnRankMain.OnClickWithSound(() => GuildForms.Show<UIGuildLeaderboardPanel>(GuildLeaderboardType.Arena));
        View.btnAddChance.OnClickWithSound(() => War.PopuBuyChance());
        View.btnBack.OnClickWithSound(View.CloseToPrevious);
        View.btnIns.OnClickWithSound(() => CommonTips.Explain(View.btnIns, "ui_guild_arena_main_tip", below: true));
        View.btntaskTips.OnClickWithSound(() => CommonTips.Explain(View.btntaskTips, "ui_guild_arena_task_tip", below: true));
        On(ApplicationFacade.EVERY_ONE_SECOND_NOTIFICATION, UpdateStateShow);
    }

    protected override void OnOpened()
    {
        mHasToldEnd = false;
        // Drops the rows of an earlier visit, so the ladder starts again from rank 1 when Ask
        // renews it.
        War.Ranks.Reset([]);
        View.listView.Wait();
        // A closed week needs no new data; Refresh tells the end from the info already held.
        if (!War.IsClosed) Ask();
    }

    protected override void Refresh()
    {
        if (War.ActivityInfo is not { } info) return;
        if (War.IsClosed)
        {
            TellEnd();
            return;
        }
        (mEndAtTime, mCloseAtTime) = (info.FightEndAt, info.CloseAt);
        View.textRemainingTime.Run(mEndAtTime);
        (View.btnChallenge.Object.Active, View.textEndtips.Object.Active) = (true, false);
        UpdateStateShow();
        View.textRemainingChance.Value = I18N.T("ui_nft_arena_main_left", "num", War.RemainingChance);
        View.taskBar.Show(info.ChallengeTimes, [.. War.Boxes.Select(ChestOf)]);
        foreach (var (i, step) in View.topGuildItemList.Index()) step.Init(War.GuildDataList.ElementAtOrDefault(i));
        var rows = War.Ranks.Rows;
        // While no rows have come, the list is left in the waiting state that OnOpened gave it.
        if (rows.Count > 0)
            View.listView.Show<GuildArenaRankListItem>(() => rows.Count, (row, index) => row.Init(rows[index], isSelf: false),
                War.Ranks.LoadMore, fromTop: IsOpening);
        // The own row has a place only when the own entry is known, which may be later than the
        // first Refresh.
        OwnRow.MakeRoom(View.listView, View.selfRank, shown: War.SelfMemberData != null);
        if (War.SelfMemberData is { } own) View.selfRank.Init(own, isSelf: true);

        PointChest ChestOf(ContestGoal box) => new(box.Target, box.State, box.Reward, () => Claim(box.Id)) { Label = box.Text };
    }

    protected override void Ask()
    {
        if (GuildProxy.Instance.playerGuildBase == null) return;
        War.C2S_GuildArenaInfo();
        War.C2S_GuildArenaGroupRank(how: Sending.Background);
        War.Ranks.Renew();
    }

    static void OpenChallenge()
    {
        // Chances and time are checked before anything is sent. The panel opens only if the reply
        // brought targets, so it does not start empty.
        if (War.RemainingChance < 1) Toast("ui_arena_tips_15");
        else if (War.IsFightOver) Toast(NoTargets);
        else War.C2S_ChallengeTargets(() =>
        {
            if (War.ChallengeTargets.Count > 0) GuildForms.Show<GuildArenaChallengePanel>();
            else Toast(NoTargets);
        });
    }

    void Claim(int box) => War.C2S_GuildArenaBoxClaim(box, paid =>
    {
        if (paid.Count > 0) UIManager.Instance.ShowUI<CommonRewardUI>(paid);
        else Toast(Over);
    });

    /// <summary>
    /// Does nothing while the fights run. Once the state is no longer running, the closing text
    /// appears even if mEndAtTime still lies ahead.
    /// </summary>
    void UpdateStateShow()
    {
        // Without an info the player is just being told of the removal from the guild.
        if (mHasToldEnd || War.IsNeedSendRequest || War.IsRunning && Now < mEndAtTime) return;
        // The tick waits for the grace after closing, whereas Refresh tells the end as soon as
        // IsClosed holds.
        if (Now >= mCloseAtTime + SeasonAsker.Grace)
        {
            TellEnd();
            return;
        }
        // The button is still active only on the first pass after the fights, so the countdown is
        // stopped once and not on every tick.
        if (View.btnChallenge.Object.Active) View.textRemainingTime.Stop(I18N.T("ui_arena_lab_14"));
        (View.btnChallenge.Object.Active, View.textEndtips.Object.Active) = (false, true);
        // During the grace the difference is negative, and the clamp keeps the text at zero.
        var left = TimeSpan.FromMilliseconds(Math.Max(0, mCloseAtTime - Now));
        View.textEndtips.Value = left > sLongestCountdown ? I18N.T("ui_nft_arena_entry_tips1")
            : SeasonTexts.NextIn(CommonUtils.ToHourMinuteAndSecond(left));
    }

    void TellEnd()
    {
        if (mHasToldEnd) return;
        // Set before the notice goes out, so a call that comes back here through a listener
        // returns at once. The notice closes the war's panels that listen for it; the page itself
        // closes from the message's button.
        mHasToldEnd = true;
        Notify(ApplicationFacade.GUILD_ARENA_STATUS_CHANGED);
        UIManager.Instance.Show1ButtonTips("", I18N.T(Over), View.CloseToPrevious, isCloseBg: false);
    }
}
