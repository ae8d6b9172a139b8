using OrvEngine;
using OrvSDK;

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
        var reached = row.Level <= current;
        targetTxt.Value = I18N.T("ui_glory_road_target", "num", row.Level.ToString());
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

/// <summary>How the reward of a milestone shows: its first item, and how many, or by how much a buff strengthens.</summary>
static class MilestoneReward
{
    public static void Show(string reward, CommonItemUI1 cell, Text countText)
    {
        if (ItemHelper.ParseItemStrToIntList(reward) is not [[var item, var count], ..]) return;
        cell.UpdateData(item, 0);
        countText.Value = PercentOf(item) ?? StringUtils.ToShort(count);
    }

    /// <summary>"2.5%" for a buff; null for anything else.</summary>
    public static string? PercentOf(int item)
    {
        if (TableManager.GetItemByID(item) is not { ItemType: ItemHelper.ITEM_TYPE_ATTRIBUTE_BUFF } row) return null;
        var value = TableManager.GetAttributeBuffByID(row.MappingId)?.ModifyValue.FirstOrDefault() ?? 0;
        return $"{value / 100.0}%";
    }
}
