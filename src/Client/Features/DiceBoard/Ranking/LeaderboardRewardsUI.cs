using OrvEngine;

namespace OrvGame;

/// <summary>What the places of the board's ranking are worth.</summary>
public sealed class LeaderboardRewardsUI : UIPopup
{
    public Button btnClose;
    public RewardBands listView;
}

/// <summary>Lists the rewards by place; who has run a lap sees the own one below them.</summary>
public sealed class LeaderboardRewardsUIMediator : BoardPopupMediator<LeaderboardRewardsUI>
{
    public override void OnRegister()
    {
        base.OnRegister();
        View.btnClose.OnClickWithSound(View.CloseUI);
    }

    protected override void Refresh() => View.listView.Show(
        [.. TableManager.GetActivityDiceRankReward().Values.Select(row => new RewardBand(row.RankRange, row.Reward))],
        ownPlace: Board.CircleCount == 0 ? 0 : Board.PlayerRankInfo?.Rank ?? 0, dash: "-",
        fromTop: IsOpening);
}
