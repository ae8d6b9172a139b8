namespace OrvGame;

/// <summary>Shows what the fallen enemies left, and lets the player try again, grow stronger or go home.</summary>
public sealed class BattleLoseUIMediator : UIBaseMediator<BattleLoseUI, BattleResultInfo>
{
    public override string MediatorName => "BattleLoseMediator";

    public override void OnRegister()
    {
        View.nextBtn.OnClickWithSound(() => Go(BattleWays.Leave));
        View.retryBtn.OnClickWithSound(() => Go(BattleWays.FightAgain), "try_again");
        View.battleDetailsBtn.OnClickWithSound(() => UIManager.Instance.ShowUI<BattleReportPveUI>());
        BattleVideo.Offer(View.rvBtn, () => Data, paid: () => Go(BattleWays.Leave));
        View.faileGuideContent.OnChosen(Go);
    }

    protected override void OnOpened()
    {
        View.ShowOutcome(isGood: false, I18N.T("ui_battle_end_title_04"));
        View.rewards.Show(Data.rewards);
        View.rewardToLimitTxt.Object.Active = Data.rewards.Count == 0 || Data.IsPayCut;
        View.rewardToLimitTxt.Value = Data.killedUnits.Count > 0 ? DayLimit.Sentence(won: false) : I18N.T("ui_battle_end_lab_none");
        var video = BattleVideo.IsOfferedFor(Data);
        View.rvObject.Active = video;
        View.retryObject.Active = !video;
        View.faileGuideContent.Show(isWanted: !video);
    }

    // What was earned is counted at home, whenever the player comes there.
    void Go(Action way)
    {
        Notify(ApplicationFacade.HOME_UPDATE_REWARD_DATA, Data.rewards);
        View.CloseUI();
        way();
    }
}
