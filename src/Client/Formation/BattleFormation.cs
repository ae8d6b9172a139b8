namespace OrvGame;

/// <summary>What one side brings into a battle: troops, heroes, and bonuses for both.</summary>
public sealed class BattleFormation(BattleType battleType)
{
    readonly List<BaseAttributeBuffs> mAttributeBuffsList = [];

    public List<HeroCell> heroCells { get; private set; } = [];

    public FormationBigCell?[,]? formation { get; set; }

    public BattleType battleType { get; } = battleType;

    public void SetHeroList(List<HeroCell> heroes) => heroCells = [.. heroes.Where(hero => hero.IsValid())];

    public void AddBuff(BaseAttributeBuffs buff) => mAttributeBuffsList.Add(buff);

    /// <summary>Everybody who will stand on the field.</summary>
    public int GetUnitCount() => heroCells.Count
        + (formation?.Cast<FormationBigCell?>().Sum(cell => cell?.cells.Count(soldier => soldier.soldierId > 0) ?? 0) ?? 0);

    /// <summary>What is added to each attribute, from all sources.</summary>
    public Dictionary<string, float> GetBuffAddition(AttributeBuffsDataProxy.Target target) =>
        Sum(mAttributeBuffsList.Select(buffs => buffs.GetBuffAddition(battleType, target)));

    /// <summary>The share by which each attribute grows.</summary>
    public Dictionary<string, float> GetBuffRate(AttributeBuffsDataProxy.Target target) =>
        Sum(mAttributeBuffsList.Select(buffs => buffs.GetBuffRate(battleType, target)));

    static Dictionary<string, float> Sum(IEnumerable<Dictionary<string, float>> sources) =>
        sources.SelectMany(source => source).GroupBy(entry => entry.Key)
            .ToDictionary(same => same.Key, same => same.Sum(entry => entry.Value));
}
