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
        base.OnOpened();
        NameFold.Of(View).Open = true;
        View.chances.Object.Active = !Ring.IsOver;
        var logs = Ring.ChallengeLogs;
        View.listView.Show<BattleLogRow>(() => logs.Count, (row, index) =>
        {
            row.Show(logs[index], Ring.IsOver, () => OnRevenge(logs[index]));
            Ring.Kind.Dress(row.itemBtn, row.changeText);
        });
    }

    void OnRevenge(ArenaChallengeLog log)
    {
        if (!CheckRunning()) return;
        if (Ring.IsOver) Toast("ui_arena_lab_14");
        else Fight(log.Base, log.OpponentId(PlayerProxy.Instance.UserId), log.LogID);
    }
}
