/*
 * Shows one table of reward bands in two modes, picked by the Data it is opened with: the week's
 * bands within the group, or the season's among all guilds.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>What the guilds get for their places.</summary>
[GuildForm]
public sealed class GuildArenaRewardsPanel : UIPopup
{
    public Button btnClose;
    public RewardBands loopListView;
    public Text hintText;
}

/// <summary>Shows the rewards of the season among all guilds, or of the week within the group.</summary>
public sealed class GuildArenaRewardsPanelMediator
    : UIBaseMediator<GuildArenaRewardsPanel, GuildArenaRewardsPanelMediator.RankRewardType>
{
    public enum RankRewardType { Weekly, Season }

    static GuildArenaProxy War => GuildArenaProxy.Instance;

    bool IsWeekly => Data == RankRewardType.Weekly;

    public override void OnRegister()
    {
        View.btnClose.OnClickWithSound(View.CloseUI);
        On(ApplicationFacade.GUILD_ARENA_STATUS_CHANGED, () =>
        {
            // The season's table stays open when the arena closes.
            if (IsWeekly && War.IsClosed) View.CloseUI();
        });
    }

    protected override void Refresh()
    {
        // Take counts bands, not places: a group of four guilds gets at most the first four rows
        // of the weekly table.
        var bands = IsWeekly ? GuildArenaRankRewardPanelMediator.Bands.Take(War.GuildDataList.Count)
            : TableManager.GetGuildArenaRankReward().Values.Select(row => new RewardBand(row.RankRange, row.SeasonReward));
        // The season's place falls back to 0 while the leaderboard holds no entry for the own
        // guild.
        var ownPlace = IsWeekly ? War.GuildRank : GuildLeaderboardProxy.Instance.SelfLeaderboardArena?.Rank ?? 0;
        View.loopListView.Show([.. bands], ownPlace, fromTop: IsOpening);
        View.hintText.Value = I18N.T(IsWeekly ? "ui_guild_arena_hint_week" : "ui_guild_arena_hint_season");
    }
}
