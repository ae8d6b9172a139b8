namespace OrvGame;

/// <summary>The ladder of the Triad Ring as the last season left it.</summary>
public sealed class ArenaNFTRankPanel : ArenaNFTPanel
{
    public ArenaNFTRanking ranking;
}

/// <summary>Shows the rows that are held; the list pulls in more.</summary>
public sealed class ArenaNFTRankPanelMediator : ArenaNFTPanelMediator<ArenaNFTRankPanel>
{
    public override void OnClose() => Ring.PreRankList.Shorten();

    protected override void Ask() => Ring.C2S_GetPreRankInfo(showLoading: false);

    protected override void Refresh() =>
        View.ranking.Show(Ring.PreRankList, Ring.PreSelfRankInfo, isPreRank: true, fromTop: IsOpening);
}
