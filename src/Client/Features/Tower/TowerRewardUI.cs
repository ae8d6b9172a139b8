/*
 * Shows one reward floor per row, in a popup whose list the mediator fills through SetData. A row
 * keeps just its floor and the claim callback, which its buttons use when clicked.
 */
using Logic;
using OrvEngine;
using OrvTable;

namespace OrvGame;

/// <summary>The rewards that the first to reach a floor opens for everybody.</summary>
public sealed class TowerRewardUI : UIPopup
{
    public Button btnClose;
    public PagedList listView;
}

/// <summary>A reward floor, and who was there first.</summary>
public sealed class TowerRewardListItem : Component
{
    public Button ImgBtnReceive, btnLook;
    public Text textBtnReceive, textFloor;
    public RewardRow rewardTransform;
    public PlayerCard playerRoot;
    public SceneObject emptyPlayer, textReceived;

    int towerId;
    Action<int> onReceive = _ => { };

    public void SetData(Tab_TowerSeverReward reward, TowerOtherUserInfo? first, bool claimed, Action<int> receive)
    {
        (towerId, onReceive) = (reward.NeedTowerLevel, receive);
        // A known first player is what opens a reward. Unclaimed with one known, the button can be
        // pressed; without one it stays visible but disabled, and emptyPlayer replaces the card.
        var isOpen = first != null;
        textFloor.Value = $"{towerId}";
        rewardTransform.Show(reward.Reward, ticked: claimed);
        (ImgBtnReceive.Object.Active, textReceived.Active) = (!claimed, claimed);
        ImgBtnReceive.Interactable = isOpen;
        textBtnReceive.Value = I18N.T(isOpen ? "ui_common_btn_receive" : "ui_tower_lab_14");
        (playerRoot.Object.Active, emptyPlayer.Active) = (isOpen, !isOpen);
        if (first != null) playerRoot.Show(first.Base, note: TowerLevelPassUI.TimeOf(first));
    }

    protected override void OnCreated()
    {
        // Hooked up once, yet reads the fields at the click, so it claims the floor last given to
        // SetData.
        ImgBtnReceive.OnClickWithSound(() => onReceive(towerId));
        btnLook.OnClickWithSound(() =>
            TowerProxy.C2STowerLevelPass(towerId, reply => UIManager.Instance.ShowAnswer<TowerLevelPassUI>(reply.UsersInfo)));
    }
}
