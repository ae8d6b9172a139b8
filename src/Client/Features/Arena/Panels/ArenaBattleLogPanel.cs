using Logic;

namespace OrvGame;

/// <summary>The player's last fights in a ring, as attacker and as defender.</summary>
public sealed class ArenaBattleLogPanel : ContestPanel
{
    public PagedList listView;
}

/// <summary>Lists the logs that the ring holds, and begins a revenge.</summary>
public sealed class ArenaBattleLogPanelMediator : RingPanelMediator<ArenaBattleLogPanel>
{
    protected override void OnOpened()
    {
        NameFold.Of(View).Open = true;
        View.listView.Show<BattleLogRow>(() => Ring.ChallengeLogs.Count, (row, index) =>
        {
            var log = Ring.ChallengeLogs[index];
            row.Show(log, Ring.IsOver, () => OnRevenge(log));
            Ring.Kind.Dress(row.itemBtn, row.changeText);
        });
    }

    protected override void Refresh()
    {
        base.Refresh();
        View.chances.Object.Active = !Ring.IsOver;
        View.listView.Refresh();
    }

    protected override void Ask() => Ring.C2S_ChallegeLogs(how: Sending.Background);

    void OnRevenge(ArenaChallengeLog log)
    {
        if (!CheckRunning()) return;
        if (Ring.IsOver) Toast("ui_arena_lab_14");
        else Fight(log.Base, log.OpponentId(PlayerProxy.Instance.UserId), log.LogID);
    }
}
