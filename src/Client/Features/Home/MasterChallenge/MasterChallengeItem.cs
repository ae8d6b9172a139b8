/*
 * Shows one milestone in one of three states: a tick when claimed, the receive button when reached
 * but unclaimed, the go button otherwise. OnCreated wires the buttons once, and they call through
 * fields that Init replaces, so a row filled again acts for its latest id.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>A milestone of the road: its stage, its reward, and what can be done about it.</summary>
public sealed class MasterChallengeItem : Component
{
    public CommonItemUI1 item;
    public Text targetTxt, itemCountTxt;
    public Button receiveBtn, goBtn;
    public SceneObject tickObj;

    int mId;
    Action mGoClickAction = () => { };
    Action<int> mReceiveClickAction = _ => { };

    public void Init(int id, int current, bool isClaim, Action goCallback, Action<int> receiveCallback)
    {
        (mId, mGoClickAction, mReceiveClickAction) = (id, goCallback, receiveCallback);
        var row = TableManager.GetMasterChallengeByID(id)!;
        // The milestone's own stage counts: level 20 is reached at 20, not at 19.
        var reached = row.Level <= current;
        targetTxt.Value = I18N.T("ui_glory_road_target", "num", row.Level);
        MilestoneReward.Show(row.Reward, item, itemCountTxt);
        tickObj.Active = isClaim;
        receiveBtn.Object.Active = !isClaim && reached;
        goBtn.Object.Active = !isClaim && !reached;
    }

    protected override void OnCreated()
    {
        goBtn.OnClickWithSound(() => mGoClickAction());
        receiveBtn.OnClickWithSound(() => mReceiveClickAction(mId));
    }
}
