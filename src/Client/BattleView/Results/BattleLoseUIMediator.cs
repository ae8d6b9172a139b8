using OrvSDK;

namespace OrvGame;

/// <summary>Shows what the fallen enemies left, and lets the player try again or go home.</summary>
public sealed class BattleLoseUIMediator(UIBase form) : UIBaseMediator(NAME, form)
{
    public const string NAME = "BattleLoseMediator";

    BattleResultInfo mResultInfo = null!;

    BattleLoseUI View => (BattleLoseUI)Form;

    public override void OnRegister()
    {
        View.nextBtn.OnClickWithSound(FinishLevel);
        View.retryBtn.OnClickWithSound(Retry);
        View.battleDetailsBtn.OnClickWithSound(() => UIManager.Instance.ShowUI(typeof(BattleReportPveUI).FullName!));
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
    }

    void Retry()
    {
        View.CloseUI();
        PlayerProxy.Instance.ResetCurrencyForAnimationData();
        BattleWays.FightStage();
    }

    void FinishLevel()
    {
        ApplicationFacade.Instance.SendNotification(ApplicationFacade.HOME_UPDATE_REWARD_DATA, mResultInfo.rewards);
        View.CloseUI();
        BattleWays.Leave();
    }
}
