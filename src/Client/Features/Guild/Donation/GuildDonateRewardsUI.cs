using OrvEngine;

namespace OrvGame;

/// <summary>What the week's donors get, by their places.</summary>
[GuildForm]
public sealed class GuildDonateRewardsUI : UIPopup
{
    public Button btnClose;
    public RewardBands listView;
}

/// <summary>Shows the table of rewards over the one that the player's place would bring.</summary>
public sealed class GuildDonateRewardsUIMediator : UIBaseMediator<GuildDonateRewardsUI>
{
    public override void OnRegister() => View.btnClose.OnClickWithSound(View.CloseUI);

    protected override void Refresh() => View.listView.Show(
        [.. TableManager.GetGuildDonationRankReward().Values.Select(row => new RewardBand(row.RankRange, row.WeeklyReward))],
        GuildProxy.Instance.playerDonationRank, dash: "-", fromTop: IsOpening);
}
