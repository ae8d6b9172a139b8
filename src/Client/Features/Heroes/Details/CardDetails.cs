using Logic;
using OrvEngine;
using static OrvGame.UICardAppendType;

namespace OrvGame;

/// <summary>The hero who is shown first, and those whom the arrows lead to.</summary>
public sealed record HeroDetailShowParam(Item item, List<Item> itemList)
{
    public HeroDetailShowParam(Item item) : this(item, []) { }
}

/// <summary>The way from a card to all that is known about it.</summary>
public static class CardDetails
{
    /// <summary>A card that was looked at is no longer new.</summary>
    public static void Open(Item card, UICardAppendType type, List<Item> heroes)
    {
        if (type == None) return;
        if (type is SoilderActive or SoilderUnActive)
        {
            TrackingManager.Instance.TrackingClick($"soldier_card_{card.SoldierId()}");
            UserDataManager.Instance.SoilderNotNew(card.SoldierId());
            UIManager.Instance.ShowUI<SoldierDetailUI>(card);
            return;
        }
        if (type is not (HeroUnActive or NFTHeroUnActive))
        {
            TrackingManager.Instance.TrackingClick($"hero_card{card.SoldierId()}");
            UserDataManager.Instance.HeroNotNew(card.ID);
        }
        UIManager.Instance.ShowUI<HeroDetailUI>(new HeroDetailShowParam(card, heroes));
    }

    public static void ExplainSpecies(Component at, int species) =>
        CommonTips.Explain(at, $"ui_hero_species_desc_{species}", ViewHelper.GetRaceText(species), below: true);
}
