using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>A place of the Triad Ring: who holds it, and with which heroes.</summary>
public sealed class ArenaNFTRankListItem : RankRow
{
    // What the heroes take from the card, beyond the room of a score.
    const float HeroesTake = 130;

    public List<ArenaNFTHeroItem> heroItemList;

    public static RankEntry EntryOf(NFTArenaTarget target) => new(target.Rank, target.Base, Score: "")
    {
        Rules = CardRules.GuildCode,
        IsTopName = target.Rank <= TableManager.GetConfig().ArenaTopNameNumber,
    };

    /// <summary>In the running season the player's row shows the present defence. Only it may lack a record.</summary>
    public void Init(NFTArenaTarget? target, bool isPreRank, bool isSelf)
    {
        var rules = isSelf ? CardRules.GuildCode | CardRules.Own : CardRules.GuildCode;
        var isDeleted = PlayerCard.IsDeleted(target?.Base, rules);
        var (power, heroes) = ((long?)target?.CombatEFT, target?.HeroItems.AsEnumerable() ?? []);
        if (target != null && !isPreRank && PlayerCard.IsOwn(target.Base, rules))
        {
            power = CampManager.Instance.GetFormationShowingPower((int)FormationType.NftDefense);
            heroes = CampManager.Instance.GetFormation((int)FormationType.NftDefense).HeroItems;
        }
        var entry = target == null
            ? new RankEntry(0, null, "") { PlaceText = "-", Note = I18N.T("ui_nft_arena_last_title1") }
            : EntryOf(target) with
            {
                PlaceText = target.Rank > ArenaNFTProxy.GetMaxRank() && !isDeleted ? ArenaNFTProxy.RankText(target.Rank) : null,
            };
        Show(entry with { Power = power, Rules = rules });
        itemBtn.GetComponent<Image>()!.Colour = PlayerCard.IsOwn(entry.Player, rules) ? Colour.White : RankPlace.MetalOf(entry.Place);
        ArenaNFTHeroItem.ShowAll(heroItemList, heroes, isDeleted);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        card.playerName.MakeSmall();
        var rect = card.Object.Rect;
        rect.OffsetMax = rect.OffsetMax with { X = rect.OffsetMax.X - HeroesTake };
    }
}
