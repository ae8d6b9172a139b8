using Logic;

namespace OrvGame;

/// <summary>A rival of the Triad Ring, with heroes and power.</summary>
public sealed class ArenaNFTChallengeListItem : OpponentRow
{
    public List<ArenaNFTHeroItem> heroItemList;

    public void SetData(NFTArenaTarget target, Action challenge)
    {
        Show(ArenaNFTRankListItem.EntryOf(target) with { Score = $"{target.CombatEFT}" }, challenge);
        ArenaNFTHeroItem.ShowAll(heroItemList, target.HeroItems, PlayerCard.IsDeleted(target.Base));
    }
}
