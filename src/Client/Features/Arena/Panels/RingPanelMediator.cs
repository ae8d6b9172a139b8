using Logic;

namespace OrvGame;

/// <summary>What panels share that are opened with a ring: its chances, and the way from a row into a fight.</summary>
public abstract class RingPanelMediator<TPanel> : UIBaseMediator<TPanel, ArenaSeason> where TPanel : ContestPanel
{
    protected ArenaSeason Ring => Data;

    public override void OnRegister()
    {
        View.btnClose.OnClickWithSound(() =>
        {
            Track("close");
            View.CloseUI();
        });
        On(ApplicationFacade.ARENA_REFRESH_CHALLENGE_CHANCE, ShowChances);
        On(ApplicationFacade.REFRESH_ARENA_ACTIVITY_DATA, ShowChances);
    }

    protected override void Refresh() => ShowChances();

    /// <summary>For a panel that counts its closing and buying.</summary>
    protected virtual void Track(string click) { }

    /// <summary>If the ring has halted, says so and closes the panel.</summary>
    protected bool CheckRunning()
    {
        if (!Ring.IsHalted) return true;
        Toast("ui_arena_time_out_tips");
        View.CloseUI();
        return false;
    }

    /// <summary>Fetches the rival's army and goes to the field; without a chance, one is bought first.</summary>
    protected void Fight(OtherUserInfo rival, string userId, string revengedLog = "", Action? met = null)
    {
        var ring = Ring;
        ring.Purchase.BeforeFight(() =>
        {
            // The player may have closed the panel while the purchase was on its way.
            if (View.IsActive()) ring.C2S_ArenaTargetInfo(userId, revengedLog, Meet);
        });

        void Meet(S2C_ArenaTargetInfo army)
        {
            met?.Invoke();
            View.CloseUI();
            if (Duels.Load(ring.Kind.Fight, rival, army.Formation, army.HeroItem, army.Buffers, army.HallData))
                ArenasManageProxy.Instance.PanelToReopen = typeof(TPanel);
        }
    }

    void ShowChances() => View.chances.Show(Ring.Purchase, () =>
    {
        if (!CheckRunning()) return;
        Track("buy");
        Ring.Purchase.Offer();
    });
}
