/*
 * Fills the defeat popup from a BattleResultInfo and routes its exits. OnRegister wires the
 * buttons with handlers that read mResultInfo only when they run, since OnOpened stores it. Except
 * for the battle details, the buttons wired here leave through Go, which hands over the rewards,
 * closes the popup and then runs the chosen way.
 */
using OrvSDK;

namespace OrvGame;

/// <summary>Shows what the fallen enemies left, and lets the player try again, grow stronger or go home.</summary>
public sealed class BattleLoseUIMediator(UIBase form) : UIBaseMediator<BattleLoseUI>(NAME, form)
{
    public const string NAME = "BattleLoseMediator";

    BattleResultInfo mResultInfo = null!;

    static FailedGuideManager Guide => FailedGuideManager.Instance;

    public override void OnRegister()
    {
        View.nextBtn.OnClickWithSound(() => Go(BattleWays.Leave));
        View.retryBtn.OnClickWithSound(() => Go(BattleWays.FightAgain));
        View.battleDetailsBtn.OnClickWithSound(() => UIManager.Instance.ShowUI<BattleReportPveUI>());
        BattleVideo.Offer(View.rvBtn, () => mResultInfo, paid: () => Go(BattleWays.Leave));
        // The slot's index doubles as the index into the guide's lists, so slots must be filled in
        // that same order.
        foreach (var (i, advice) in View.loseFailedGuideContent.Index())
            advice.adviceBtn.OnClickWithSound(() => Go(() => Guide.GoFailedGuideTarget(i)));
    }

    public override void OnOpened(object? data)
    {
        base.OnOpened(data);
        mResultInfo = (BattleResultInfo)data!;
        var any = mResultInfo.rewards.Count > 0;
        View.rewards.Object.Active = any;
        View.rewardToLimitTxt.Object.Active = !any;
        if (any) View.rewards.Show(mResultInfo.rewards);
        var most = TableManager.GetConfig().KillBonusMax;
        View.rewardToLimitTxt.Value = mResultInfo.killedUnits.Count > 0
            ? $"{I18N.T("ui_battle_end_lab_01")}({most}/{most})"
            : I18N.T("ui_battle_end_lab_none");
        // The video takes the place of both the retry button and the advice; without rewards it is
        // not offered.
        var video = any && BattleVideo.IsOffered;
        View.rvObject.Active = video;
        View.retryObject.Active = !video;
        ShowAdvice(video);
    }

    void ShowAdvice(bool video)
    {
        // Refills the guide's lists, which a later tap looks up by index. With two entries, slots
        // 0 and 1 show and the rest hide.
        Guide.CheckTrigger();
        int[] ways = video ? [] : [.. Guide.CurrentFailedGuideIdList];
        View.faileGuideContent.Active = ways.Length > 0;
        foreach (var (i, advice) in View.loseFailedGuideContent.Index())
        {
            advice.Object.Active = i < ways.Length;
            if (i < ways.Length) advice.Init(ways[i]);
        }
    }

    // What was earned is counted at home, whenever the player comes there.
    void Go(Action way)
    {
        // Sent before the way runs, because that may already open the page at home.
        ApplicationFacade.Instance.SendNotification(ApplicationFacade.HOME_UPDATE_REWARD_DATA, mResultInfo.rewards);
        View.CloseUI();
        way();
    }
}
