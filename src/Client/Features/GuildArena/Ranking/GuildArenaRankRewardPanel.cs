namespace OrvGame;

/// <summary>What the guilds of a group get for their week.</summary>
public sealed class GuildArenaRankRewardPanel : UIPopup
{
    public RewardBands loopListView;
}

/// <summary>Shows the table of rewards over the one that the own guild's place would bring.</summary>
public sealed class GuildArenaRankRewardPanelMediator : UIBaseMediator<GuildArenaRankRewardPanel>
{
    public static List<RewardBand> Bands =>
        [.. TableManager.GetGuildArenaReward().Values.Select(row => new RewardBand(row.RankRange, row.WeeklyReward))];

    protected override void Refresh() => View.loopListView.Show(Bands, GuildArenaProxy.Instance.GuildRank, fromTop: IsOpening);
}
