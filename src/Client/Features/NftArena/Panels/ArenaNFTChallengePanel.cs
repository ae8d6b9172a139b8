/*
 * Offers a set of rivals and takes the player from a chosen one to the battle. The rows are drawn
 * from the proxy's ChallengeTargets. A tap goes through OnChallenge, which settles the chances
 * first, then checks for objections, then asks for the rival's army; Meet receives that army and
 * either loads the field or tells the refusal.
 */
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>The rivals that the Triad Ring offers.</summary>
public sealed class ArenaNFTChallengePanel : ArenaNFTPanel
{
    public Button btnRefresh;
    public ChancesBar chances;
    public List<ArenaNFTChallengeListItem> listItems;
}

/// <summary>Lists the rivals, asks for others, and leads to the field of one.</summary>
public sealed class ArenaNFTChallengePanelMediator : ArenaNFTPanelMediator<ArenaNFTChallengePanel>
{
    public override void OnRegister()
    {
        base.OnRegister();
        View.btnClose.OnClickWithSound(() => Track("arena_challenge_close"));
        View.btnRefresh.OnClickWithSound(() => Ring.C2S_ChallengeTargets(RefreshList), "arena_challenge_refresh");
        // New activity data touches only the chances here; the rivals stay as they are.
        On(ApplicationFacade.NFT_ARENA_REFRESH_ACTIVITY, ShowChances);
    }

    protected override void Refresh()
    {
        RefreshList();
        ShowChances();
    }

    // Between two loops nobody is on offer.
    protected override void Ask()
    {
        if (Ring.Status == NFTArenaStatus.ArenaRun && !Ring.IsOver) Ring.C2S_ChallengeTargets(how: Sending.Background);
    }

    void RefreshList()
    {
        foreach (var (i, row) in View.listItems.Index())
        {
            // Rows beyond the offered rivals get null and are hidden: with two rivals and three
            // rows, the third disappears.
            var target = Ring.ChallengeTargets.ElementAtOrDefault(i);
            row.Object.Active = target != null;
            if (target != null) row.SetData(target, () => OnChallenge(target));
        }
    }

    void ShowChances() => View.chances.Show(Ring.Purchase, () =>
    {
        Track("arena_challenge_buy");
        Ring.PopuBuyChance();
    }, "ui_nft_arena_challenge_times");

    void OnChallenge(NFTArenaTarget target)
    {
        Track("nft_arena_challenge_challenge");
        Ring.Purchase.BeforeFight(() =>
        {
            // The ring may have closed while the purchase was on its way.
            if (!View.IsActive()) return;
            // An objection is checked only now, after the purchase step, because the state of the
            // ring may have changed during it.
            if (Ring.Objection is { } objection)
            {
                Toast(objection);
                View.CloseUI();
            }
            else Ring.C2S_ArenaTargetInfo(target.Base.UserID, target.Rank, army => Meet(target, army));
        });
    }

    void Meet(NFTArenaTarget target, S2C_NFTArenaTargetInfo army)
    {
        // The panel closes whether or not the fight may take place, so a refusal is told without
        // it.
        View.CloseUI();
        if (!army.CanChallenge)
        {
            Ring.TellRefusal(army.Reason);
            return;
        }
        Duels.NoteOpponent(target.Base, target.CombatEFT, target.Rank);
        Duels.Load(BattleType.NTFAttack, target.Base, army.Formation, army.HeroItem, army.Buffers, army.HallData);
    }
}
