namespace OrvGame;

/// <summary>What the units of one kind and rank have done in a fight, all together.</summary>
public sealed class SoldierBattleLog(Member first)
{
    public int templateId { get; } = first.TemplateId;
    public int level { get; } = first.Level;
    public EntityType type { get; } = first.Type;

    /// <summary>Their card; an enemy of the road has that of its kind at rank 1.</summary>
    public int itemId => CampManager.Instance.GetItemIdByRankId(CardRank);

    /// <summary>How many different units.</summary>
    public int troopNum { get; set; }

    public float damage { get; set; }
    public float damaged { get; set; }
    public float healHp { get; set; }
    public float healedHp { get; set; }
    public int attackedCount { get; set; }
    public int attackCount { get; set; }
    public int castAbilityCount { get; set; }

    /// <summary>Seconds in the fight.</summary>
    public float liveDuration { get; set; }

    int CardRank { get; } = first switch
    {
        { unitType: MemberUnitType.Hero } => RankIds.Of(first.TemplateId, 1),
        { Type: EntityType.Blue } or { IsPvp: true } => first.RankDataId,
        _ => RankIds.Of(UnitForms.ToPlayer(first.TemplateId), 1),
    };
}
