/*
 * Wires the tower page's buttons and passes it floors from TowerProxy, the one holder of the
 * climb's state. Opening shows the way from the old floor to the current one, while a later
 * refresh shows the current floor alone.
 */
namespace OrvGame;

/// <summary>Shows the tower, and leads to its ranking and rewards. It is opened with true after a won battle.</summary>
public sealed class TowerMainUIMediator : UIBaseMediator<TowerMainUI, object?>
{
    public override string MediatorName => "TowerMain";

    static TowerProxy Tower => TowerProxy.Instance;

    public override void OnRegister()
    {
        View.btnBack.OnClickWithSound(View.CloseToMain, "tower_back");
        View.btnRank.OnClickWithSound(() => Tower.LoadFirstRanks(() => UIManager.Instance.ShowUI<TowerBattleRankUI>()),
            "tower_ranking");
        View.btnReward.OnClickWithSound(OnClickReward, "tower_reward");
        View.btnTips.OnClickWithSound(() => CommonTips.ShowHelp(View.btnTips, "ui_tower_lab_13", "ui_tower_lab_12"),
            "tower_help");
    }

    protected override void OnOpened()
    {
        View.SetData(Tower.OldFloor, Tower.CurrentFloor);
        // Must follow SetData: it sets OldFloor to CurrentFloor, so done earlier it would leave no
        // climb to show.
        Tower.UpdateFloorState();
        if (Data is not true) return;
        Notify(ApplicationFacade.HOME_UPDATE_COIN_ANI);
        Notify(ApplicationFacade.HOME_UPDATE_DIA_ANI);
        Notify(ApplicationFacade.HOME_UPDATE_EXP_ANI);
    }

    protected override void Refresh()
    {
        View.textTowerId.Value = I18N.T("ui_tower_lab_01", "num", Tower.TowerInfo!.TowerID);
        // Both arguments are the same floor, so a refresh shows no climb.
        if (View.Floor != Tower.CurrentFloor) View.SetData(Tower.CurrentFloor, Tower.CurrentFloor);
    }

    // The others have climbed on, past the player too.
    protected override void Ask() => Tower.C2SInfo(null, Sending.Background);

    static void OnClickReward()
    {
        // With the records gone, every reached floor counts as missing, so its first player is
        // asked for anew.
        Tower.ClearTowerOtherUserInfo();
        Tower.LoadFirstPlayers(() => UIManager.Instance.ShowUI<TowerRewardUI>(Tower.GetShowRewardList()), Sending.Covered);
    }
}
