/*
 * Lists the milestones known to MasterChallengeProxy and sends claims through it. Both of the
 * proxy's notifications lead to Refresh, which reads the claimed state anew. After a successful
 * claim the proxy notifies first and then calls back to show the reward.
 */
namespace OrvGame;

/// <summary>Lists the milestones, and claims their rewards.</summary>
public sealed class MasterChallengeUIMediator : UIBaseMediator<MasterChallengeUI>
{
    static MasterChallengeProxy Milestones => MasterChallengeProxy.Instance;

    public override void OnRegister()
    {
        View.btnClose.OnClickWithSound(View.CloseUI);
        On(ApplicationFacade.MASTER_CHALLENGE_INFO, Refresh);
        On(ApplicationFacade.MASTER_CHALLENGE_TASK_CLAIMED, Refresh);
    }

    protected override void OnOpened() => View.HideAddEffect();

    protected override void Refresh()
    {
        var cleared = PlayerProxy.Instance.ClearedLevel;
        View.currentTxt.Value = I18N.T("ui_glory_road_current", "num", cleared);
        // Reset is passed as true only while opening, not for a refresh after a claim.
        View.loopList.Fill(Milestones.GetChallengeIdList(),
            (MasterChallengeItem row, int id) => row.Init(id, cleared, Milestones.IsClaimed(id), View.CloseUI, Receive),
            reset: IsOpening);
    }

    void Receive(int id) => Milestones.C2S_GetMasterChallengeClaimReward(id, reply =>
    {
        // A single buff rises inside this popup; a single plain item, or two rewards, open
        // CommonRewardUI.
        if (reply.Rewards is [var only] && MilestoneReward.PercentOf(only.TempID) != null) View.ShowAddEffect(only.TempID);
        else UIManager.Instance.ShowUI<CommonRewardUI>(reply.Rewards);
    });
}
