using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>A floor and some who have won it.</summary>
public sealed record TowerFloorInfo(int id, List<TowerOtherUserInfo> towerOtherUserInfos);

/// <summary>What a floor pays, and with what power others have won it.</summary>
public sealed class TowerFloorRankUI : UIPopup
{
    public Button btnClose;
    public RewardRow rewardItemParent;
    public PagedList listView;

    /// <summary>Asks for the floor's winners first. The weakest leads the list.</summary>
    public static void Open(int floor) => TowerProxy.C2STowerLevelInfo(floor, reply =>
        UIManager.Instance.ShowAnswer<TowerFloorRankUI>(InfoOf(floor, reply)));

    public static TowerFloorInfo InfoOf(int floor, S2C_TowerLevelInfo reply) =>
        new(floor, [.. reply.UsersInfo.OrderBy(user => user.CombatEFT).ThenBy(user => user.Timestamp)]);
}

/// <summary>One who has won a floor.</summary>
public sealed class TowerFloorRankItem : Component
{
    public PlayerCard card;
}

/// <summary>Shows the floor that it is opened with.</summary>
public sealed class TowerFloorRankUIMediator : UIBaseMediator<TowerFloorRankUI, TowerFloorInfo>
{
    public override void OnRegister() => View.btnClose.OnClickWithSound(View.CloseUI);

    protected override void Ask() =>
        TowerProxy.C2STowerLevelInfo(Data.id, reply => Data = TowerFloorRankUI.InfoOf(Data.id, reply));

    protected override void Refresh()
    {
        var (floor, winners) = Data;
        View.listView.Show<TowerFloorRankItem>(() => winners.Count,
            (row, index) => row.card.Show(winners[index].Base, winners[index].CombatEFT), fromTop: IsOpening);
        View.rewardItemParent.Show(TableManager.GetTowerByID(floor)!.Reward, ticked: floor < TowerProxy.Instance.CurrentFloor);
    }
}
