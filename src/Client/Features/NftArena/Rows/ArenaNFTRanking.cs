using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>A ladder of the Triad Ring over the player's own row.</summary>
public sealed class ArenaNFTRanking : Component
{
    public PagedList rows;
    public ArenaNFTRankListItem selfRank;

    public void Show(RankPages<NFTArenaTarget> pages, NFTArenaTarget? own, bool isPreRank, bool fromTop)
    {
        rows.Show<ArenaNFTRankListItem>(() => pages.Rows.Count,
            (row, index) => row.Init(pages.Rows[index], isPreRank, isSelf: false), pages.LoadMore, fromTop: fromTop);
        selfRank.Init(own, isPreRank, isSelf: true);
    }
}
