namespace OrvGame;

/// <summary>The one number that the game shows for the strength of an army.</summary>
public static class FormationPower
{
    /// <summary>Soldiers and heroes, without bonuses.</summary>
    public static (int Soldiers, int Heroes) GetFormationPower(FormationBigCell?[,]? formation, IEnumerable<HeroCell> heroes) => (
        formation?.Cast<FormationBigCell?>().Sum(cell => cell is { cells.Count: > 0 } ? PowerOf(cell.GetRankDataId()) : 0) ?? 0,
        heroes.Sum(hero => PowerOf(hero.heroId * 100 + hero.level)));

    /// <summary>Each part grows by the mean of its bonuses on hit points, attack and defence.</summary>
    public static int GetFormationShowingPower(CampFormation formation, BattleType battleType)
    {
        var buffs = new MapValueAttributeBuffs(AttributeBuffsDataProxy.Instance.AttributeBuffsMap);
        var (soldiers, heroes) = GetFormationPower(formation.Data, formation.HeroCellList);
        var power = Rate(AttributeBuffsDataProxy.Target.Soldier) * soldiers + Rate(AttributeBuffsDataProxy.Target.Hero) * heroes;
        return (int)MathF.Round(power, MidpointRounding.AwayFromZero);

        float Rate(AttributeBuffsDataProxy.Target target)
        {
            var (hp, atk, def) = buffs.GetPowerBuffPercentage(battleType, target);
            return 1 + (hp + atk + def) / 3;
        }
    }

    static int PowerOf(int rankDataId) => TableManager.GetRankDataByID(rankDataId)?.FightingShow ?? 0;
}
