using Logic;
using Target = OrvGame.AttributeBuffsDataProxy.Target;

namespace OrvGame;

/// <summary>What one side brings into a battle: troops, heroes, and bonuses for both.</summary>
public sealed class BattleFormation(BattleType battleType)
{
    public List<HeroCell> heroCells { get; private set; } = [];

    public FormationBigCell?[,]? formation { get; set; }

    public BattleType battleType { get; } = battleType;

    /// <summary>Cards of another player's army that no table knows as units.</summary>
    public List<int> UnknownCards { get; } = [];

    /// <summary>Where the bonuses come from.</summary>
    public List<BaseAttributeBuffs> AttributeBuffsList { get; private set; } = [];

    /// <summary>Takes those places that hold a hero; heroes from a wallet make the whole side stronger.</summary>
    public void SetHeroList(List<HeroCell> heroes)
    {
        heroCells = [.. heroes.Where(hero => hero.IsValid())];
        FreshCurrentHeroBuff();
    }

    void FreshCurrentHeroBuff() => FreshNewNtfHeroBuff(heroCells.Where(hero => hero.itemId != 0)
        .Select(hero => new Item { TempID = hero.itemId, Level = hero.level }));

    public void FreshNewNtfHeroBuff(IEnumerable<Item> heroItems)
    {
        if (AttributeBuffsList.Find(buffs => buffs is NTFAttributeBuffs) is NTFAttributeBuffs known)
            known.UpdateHeroList(heroItems);
        else AddBuff(new NTFAttributeBuffs(heroItems));
    }

    public void AddBuff(BaseAttributeBuffs buff) => AttributeBuffsList.Add(buff);

    /// <summary>Fights with another army's bonuses.</summary>
    public void InitAttributeBuffsList(List<BaseAttributeBuffs> buffs) => AttributeBuffsList = buffs;

    /// <summary>Takes over what the player's own armies fight with.</summary>
    public void InitPlayerFormationAttributeBuff() => AttributeBuffsList.AddRange(PlayerBonuses.All());

    /// <summary>Takes over what another player's army fights with.</summary>
    public void InitFormationAttributeBuff(IReadOnlyDictionary<int, int> buffData, IEnumerable<Item> heroes,
        BattleHallBase? hall)
    {
        AddBuff(new MapValueAttributeBuffs(buffData));
        FreshNewNtfHeroBuff(heroes);
        AddBuff(new BattleHallAttributeBuffs(new BattleHallAttribute(hall)));
    }

    /// <summary>What is added to each attribute, from all sources.</summary>
    public Dictionary<string, float> GetBuffAddition(Target target) =>
        Sum(AttributeBuffsList.Select(buffs => buffs.GetBuffAddition(battleType, target)));

    /// <summary>The share by which each attribute grows.</summary>
    public Dictionary<string, float> GetBuffRate(Target target) =>
        Sum(AttributeBuffsList.Select(buffs => buffs.GetBuffRate(battleType, target)));

    /// <summary>By how much the shown power of these units grows.</summary>
    public float GetPowerBuffPercentage(Target target) => FormationPower.Mean(AttributeBuffsList, battleType, target);

    /// <summary>The hindmost row with a troop that fights hand to hand; the front where there is none.</summary>
    public int LastMeleeRow()
    {
        if (formation is not { } grid) return 0;
        var (rows, columns) = (grid.GetLength(0), grid.GetLength(1));
        for (var row = 0; row < rows; row++)
            for (var column = 0; column < columns; column++)
                if (grid[row, column] is { } troop && TableManager.GetSoldiersByID(troop.GetSoldierId()) is { IsBack: 0 })
                    return row;
        return rows - 1;
    }

    static Dictionary<string, float> Sum(IEnumerable<Dictionary<string, float>> sources)
    {
        var sum = new Dictionary<string, float>();
        foreach (var source in sources)
            foreach (var (key, value) in source) sum[key] = sum.GetValueOrDefault(key) + value;
        return sum;
    }
}
