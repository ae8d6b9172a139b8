namespace OrvGame;

/// <summary>The player's last fights in the Triad Ring, as attacker and as defender.</summary>
public sealed class ArenaNFTBattleLogPanel : ArenaNFTPanel
{
    public PagedList listView;
}

/// <summary>Lists the logs; once it closes they count as seen.</summary>
public sealed class ArenaNFTBattleLogPanelMediator : ArenaNFTPanelMediator<ArenaNFTBattleLogPanel>
{
    public override void OnClose() => Ring.RecordAllBattleLogs();

    protected override void OnOpened()
    {
        NameFold.Of(View).Open = true;
        View.listView.Show<ArenaNFTBattleLogListitem>(
            () => Ring.ChallengeLogs.Count, (row, index) => row.Init(Ring.ChallengeLogs[index]));
    }

    protected override void Refresh() => View.listView.Refresh();

    protected override void Ask() => Ring.C2S_ChallegeLogs(showLoading: false);
}
