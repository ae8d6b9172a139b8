/*
 * Lists the milestones by index and claims their rewards through MasterChallengeProxy. Refresh,
 * run on opening and on both notifications, stores the ordered ids and starts the loop list, which
 * gets its rows from OnGetItemByIndex. A claim that succeeds ends in Receive's callback, which
 * picks how the reward shows.
 */
using OrvEngine;
using OrvSDK;

namespace OrvGame;

/// <summary>Lists the milestones, and claims their rewards.</summary>
public sealed class MasterChallengeUIMediator(UIBase form) : UIBaseMediator<MasterChallengeUI>(NAME, form)
{
    public const string NAME = "MasterChallengeUIMediator";

    List<int> mIdList = [];

    static MasterChallengeProxy Milestones => MasterChallengeProxy.Instance;

    public override IEnumerable<string> ListNotificationInterests() =>
        [ApplicationFacade.MASTER_CHALLENGE_INFO, ApplicationFacade.MASTER_CHALLENGE_TASK_CLAIMED];

    public override void OnRegister() => View.btnClose.OnClickWithSound(View.CloseUI);

    public override void OnOpened(object? data)
    {
        base.OnOpened(data);
        // Stops a rise left from an earlier showing before the rows are filled.
        View.HideAddEffect();
        Refresh();
    }

    public override void HandleNotificationWhenShowing(Notification notification) => Refresh();

    void Refresh()
    {
        View.currentTxt.Value = I18N.T("ui_glory_road_current", "num", MasterChallengeProxy.ClearedLevel.ToString());
        // Stored before Init, since OnGetItemByIndex looks its ids up here and count and list have
        // to agree.
        mIdList = Milestones.GetChallengeIdList();
        View.loopList.Init(mIdList.Count, OnGetItemByIndex);
    }

    /// <summary>
    /// The index is a place in the ordered list, not a milestone id: claimed ones stand last, so
    /// with 1 claimed, index 0 gives id 2 if that is still open.
    /// </summary>
    SceneObject OnGetItemByIndex(LoopList list, int index)
    {
        var row = list.NewRow();
        var id = mIdList[index];
        row.GetComponent<MasterChallengeItem>()!.Init(id, MasterChallengeProxy.ClearedLevel, Milestones.IsClaimed(id),
            View.CloseUI, Receive);
        return row;
    }

    void Receive(int id) => Milestones.C2S_GetMasterChallengeClaimReward(id, reply =>
    {
        // The pattern matches exactly one reward; if that is no buff, or there are more or none,
        // CommonRewardUI takes them.
        if (reply.Rewards is [var only] && MilestoneReward.PercentOf(only.TempID) != null) View.ShowAddEffect(only.TempID);
        else UIManager.Instance.ShowUI<CommonRewardUI>(reply.Rewards);
    });
}
