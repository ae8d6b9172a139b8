using OrvEngine;

namespace OrvGame;

/// <summary>The guilds by the points of this season's war.</summary>
public sealed class UIGuildLeaderboardArena : GuildBoard
{
    public Button btnReward, btnTips;
    public Countdown endTimeRoot;
}

/// <summary>Adds the season's end and its rewards to the ranking, which may be empty.</summary>
public sealed class UIGuildLeaderboardArenaMediator() : GuildBoardMediator<UIGuildLeaderboardArena>(GuildLeaderboardType.Arena)
{
    public override void OnRegister()
    {
        View.btnReward.OnClickWithSound(
            () => GuildForms.Show<GuildArenaRewardsPanel>(GuildArenaRewardsPanelMediator.RankRewardType.Season));
        View.btnTips.OnClickWithSound(() => CommonTips.Explain(View.btnTips, "ui_guild_rankpvp_tip", below: true));
    }

    // The season's last fights end as long before it as each round's do before the round.
    protected override void Refresh()
    {
        base.Refresh();
        var war = Count > 0 ? GuildArenaProxy.Instance.ActivityInfo : null;
        View.endTimeRoot.Object.Active = war != null;
        if (war != null) View.endTimeRoot.Run(war.SeasonEndAt + war.FightEndAt - war.CloseAt,
            () => View.endTimeRoot.Stop(I18N.T("ui_guild_arena_settlement")));
    }
}
