/*
 * Shows the ring's stored targets in a fixed set of rows and starts a fight from one of them. The
 * refresh button and the background request both replace the targets in the ring, and the rows are
 * then drawn from there. The way into the fight itself is the base class's Fight.
 */
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>The rivals that a ring offers.</summary>
public sealed class ArenaChallengePanel : ContestPanel
{
    public Button btnRefresh;
    public List<OpponentRow> listItems;
}

/// <summary>Lists the targets that the ring holds, asks for others, and challenges one.</summary>
public sealed class ArenaChallengePanelMediator : RingPanelMediator<ArenaChallengePanel>
{
    public override void OnRegister()
    {
        base.OnRegister();
        View.btnRefresh.OnClickWithSound(() =>
        {
            Ring.Kind.Track("challenge_refresh");
            if (CheckRunning()) Ring.C2S_ChallengeTargets(RefreshItemList);
        });
    }

    protected override void Refresh()
    {
        base.Refresh();
        RefreshItemList();
    }

    // Between two seasons nobody is on offer.
    protected override void Ask()
    {
        if (!Ring.IsOver && !Ring.IsHalted) Ring.C2S_ChallengeTargets(how: Sending.Background);
    }

    /// <summary>
    /// The base class reports its clicks here; in the first ring "close" is counted as
    /// "challenge_close", in the legend ring not at all.
    /// </summary>
    protected override void Track(string click)
    {
        if (Ring.Kind.Type == ArenaType.Arena) Ring.Kind.Track($"challenge_{click}");
    }

    void RefreshItemList()
    {
        foreach (var (i, row) in View.listItems.Index())
        {
            // With two targets and three rows, the third gives null and is hidden.
            var target = Ring.ChallengeTargets.ElementAtOrDefault(i);
            row.Object.Active = target != null;
            if (target == null) continue;
            row.Show(target.ToEntry(Ring.Kind.Fight), () => OnChallenge(target));
            Ring.Kind.Dress(row.itemBtn, row.scoreText);
        }
    }

    void OnChallenge(ArenaTarget target)
    {
        if (!CheckRunning()) return;
        Ring.Kind.Track("challenge_challenge");
        // The callback runs once the rival's army has arrived and before the field is loaded, so a
        // failed request notes no opponent.
        Fight(target.Base, target.Base.UserID, met: () =>
        {
            Duels.NoteOpponent(target.Base, target.CombatEFT, target.Place());
            TrackingManager.Instance.pvpApponentInfo.apponentPoint = target.Score;
        });
    }
}
