/*
 * Fills the ranking from TowerProxy: Ask renews the ranks, and Refresh draws the player's own
 * entry and the list, which is handed LoadMoreRank to fetch further places.
 */
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>Everybody by the floors that they have won.</summary>
public sealed class TowerBattleRankUI : UIPopup
{
    public Button btnClose;
    public RankList listView;
}

/// <summary>Lists the places that have come, and pulls in more.</summary>
public sealed class TowerBattleRankUIMediator : UIBaseMediator<TowerBattleRankUI>
{
    public override string MediatorName => "TowerBattleLog";

    public override void OnRegister() => View.btnClose.OnClickWithSound(View.CloseUI);

    protected override void Ask() => TowerProxy.Instance.RenewRanks();

    protected override void Refresh()
    {
        var tower = TowerProxy.Instance;
        var power = CampManager.Instance.GetFormationShowingPower((int)FormationType.Pve);
        // The player's own power comes from the present Pve formation and replaces the CombatEFT
        // that EntryOf took from the record.
        View.listView.ShowOwn(EntryOf(tower.TowerInfo!.SelfInfo) with { Power = power });
        View.listView.Show(() => tower.rankList.Count, index => EntryOf(tower.rankList[index]), tower.LoadMoreRank,
            fromTop: IsOpening);
    }

    /// <summary>
    /// Rank counts from zero in the record, so 0 is shown as 1.
    /// </summary>
    static RankEntry EntryOf(TowerOtherUserInfo record) =>
        new(record.Rank + 1, record.Base, $"{record.Level}") { Power = record.CombatEFT };
}
