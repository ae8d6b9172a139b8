using Target = OrvGame.AttributeBuffsDataProxy.Target;

namespace OrvGame;

/// <summary>The one number that the game shows for the strength of an army.</summary>
public static class FormationPower
{
    /// <summary>Soldiers and heroes, without bonuses.</summary>
    public static (int Soldiers, int Heroes) GetFormationPower(FormationBigCell?[,]? formation, IEnumerable<HeroCell> heroes) => (
        formation?.OfType<FormationBigCell>().Sum(troop => RankIds.PowerOf(troop.GetRankDataId())) ?? 0,
        heroes.Sum(hero => RankIds.PowerOf(RankIds.Of(hero.heroId, hero.level))));

    /// <summary>Each part grows by the mean of its bonuses on hit points, attack and defence.</summary>
    public static int GetFormationShowingPower(CampFormation formation, BattleType battleType)
    {
        var bonuses = BonusesOf(formation);
        var (soldiers, heroes) = GetFormationPower(formation.Data, formation.HeroCellList);
        var power = (1 + Mean(bonuses, battleType, Target.Soldier)) * soldiers
            + (1 + Mean(bonuses, battleType, Target.Hero)) * heroes;
        return (int)MathF.Round(power, MidpointRounding.AwayFromZero);
    }

    /// <summary>By which shares hit points, attack and defence of these units grow.</summary>
    public static (float Hp, float Attack, float Defence) GetPowerRateAdd(CampFormation formation, BattleType battleType,
        Target target) => Rates(BonusesOf(formation), battleType, target);

    public static float Mean(IEnumerable<BaseAttributeBuffs> bonuses, BattleType battleType, Target target)
    {
        var (hp, attack, defence) = Rates(bonuses, battleType, target);
        return (hp + attack + defence) / 3;
    }

    static (float Hp, float Attack, float Defence) Rates(IEnumerable<BaseAttributeBuffs> bonuses, BattleType battleType,
        Target target)
    {
        var (hp, attack, defence) = (0f, 0f, 0f);
        foreach (var bonus in bonuses)
        {
            var rates = bonus.GetPowerBuffPercentage(battleType, target);
            (hp, attack, defence) = (hp + rates.Hp, attack + rates.Attack, defence + rates.Defence);
        }
        return (hp, attack, defence);
    }

    static List<BaseAttributeBuffs> BonusesOf(CampFormation formation) =>
        [new NTFAttributeBuffs(formation.HeroItems), .. PlayerBonuses.All()];
}
