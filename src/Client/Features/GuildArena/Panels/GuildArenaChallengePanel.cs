/*
 * Offers the targets held by the proxy and starts a fight against the chosen one. A click checks
 * the chances and the own rank, asks for the target's army, and Meet then closes the panel and
 * either explains the refusal or loads the battle. A state change of the war closes the panel as
 * well.
 */
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>The fighters of other guilds that are on offer.</summary>
[GuildForm]
public sealed class GuildArenaChallengePanel : ContestPanel
{
    public Button btnRefresh;
    public ListPoolComponent listItems;
}

/// <summary>Lists the targets, asks for others, and leads to the field against one.</summary>
public sealed class GuildArenaChallengePanelMediator : UIBaseMediator<GuildArenaChallengePanel>
{
    static GuildArenaProxy War => GuildArenaProxy.Instance;

    public override void OnRegister()
    {
        View.btnClose.OnClickWithSound(View.CloseUI, "arena_challenge_close");
        View.btnRefresh.OnClickWithSound(() => War.C2S_ChallengeTargets(), "arena_challenge_refresh");
        On(ApplicationFacade.GUILD_ARENA_STATUS_CHANGED, View.CloseUI);
    }

    protected override void Refresh()
    {
        View.listItems.Fill(War.ChallengeTargets,
            (GuildArenaChallengeListItem row, GuildArenaMemberData target) => row.SetData(target, () => OnChallenge(target)));
        View.chances.Show(War.Purchase, () =>
        {
            TrackingManager.Instance.TrackingClick("arena_challenge_buy");
            War.PopuBuyChance();
        }, "ui_nft_arena_challenge_times");
    }

    protected override void Ask() => War.C2S_ChallengeTargets(how: Sending.Background);

    void OnChallenge(GuildArenaMemberData target)
    {
        // The rank noted with the targets must still be the current one. If it has moved, the
        // panel closes, and opening it again from the page fetches new targets.
        if (War.RemainingChance < 1) Toast("ui_arena_tips_15");
        else if (War.IsRankChanged)
        {
            Toast("ui_nft_arena_challenge_error3");
            View.CloseUI();
        }
        else War.C2S_ArenaTargetInfo(target, army => Meet(target, army));
    }

    void Meet(GuildArenaMemberData target, S2C_GuildArenaTargetInfo army)
    {
        // The player may have closed the panel while the army was on its way; the reply is then
        // dropped and no battle is loaded.
        if (!View.IsActive()) return;
        View.CloseUI();
        if (!army.CanChallenge)
        {
            War.Explain(army.Reason);
            return;
        }
        Duels.NoteOpponent(target.MemberBase, target.CombatEFT, target.Rank);
        Duels.Load(BattleType.GuildPvp, target.MemberBase, army.Formation, army.HeroItem, army.Buffers, army.HallData);
    }
}
