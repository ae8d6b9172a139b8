using Logic;
using OrvTable;
using Target = OrvGame.AttributeBuffsDataProxy.Target;

namespace OrvGame;

/// <summary>One source of what makes the members of an army stronger.</summary>
public abstract class BaseAttributeBuffs
{
    const int EveryBattle = (1 << 30) - 1;

    // Values by attribute, for each set of battle types and targets (bit masks) that they hold for.
    readonly Dictionary<(int Scene, int Target), Dictionary<string, float>> AttributeBaseValue = [], AttributeBaseRate = [];

    /// <summary>What is added to the plain attributes.</summary>
    public Dictionary<string, float> GetBuffAddition(BattleType battleType, Target target) =>
        Sum(AttributeBaseValue, battleType, target);

    /// <summary>Shares by which attributes grow: .05 is five in a hundred.</summary>
    public Dictionary<string, float> GetBuffRate(BattleType battleType, Target target) =>
        Sum(AttributeBaseRate, battleType, target);

    public float GetAttributeBuffByKey(string key, BattleType battleType, Target target) =>
        GetBuffRate(battleType, target).GetValueOrDefault(key);

    /// <summary>Shares of hit points, attack and defence, which the shown power counts.</summary>
    public (float Hp, float Attack, float Defence) GetPowerBuffPercentage(BattleType battleType, Target target)
    {
        var rates = GetBuffRate(battleType, target);
        return (rates.GetValueOrDefault(GameConstant.ATTRIBUTE_BUFF_HP_RATE),
            rates.GetValueOrDefault(GameConstant.ATTRIBUTE_BUFF_ATK_RATE),
            rates.GetValueOrDefault(GameConstant.ATTRIBUTE_BUFF_DEF_RATE));
    }

    protected void Clear()
    {
        AttributeBaseValue.Clear();
        AttributeBaseRate.Clear();
    }

    /// <summary>Takes a row of the buff table, which may count several times.</summary>
    protected void Add(Tab_AttributeBuff buff, int count)
    {
        const int Flat = 1, Rate = 2;
        var scope = (buff.UseScene, buff.UseTarget);
        foreach (var (attributeId, value) in buff.AttributeId.Zip(buff.ModifyValue))
        {
            var attribute = TableManager.GetAttributeEnumByID(attributeId);
            if (attribute?.AddType == Flat) Raise(AttributeBaseValue, scope, attribute.Attribute, count * value);
            else if (attribute?.AddType == Rate) Raise(AttributeBaseRate, scope, attribute.Attribute, Share(count * value));
        }
    }

    protected void Add(int buffId, int count)
    {
        if (TableManager.GetAttributeBuffByID(buffId) is { } buff) Add(buff, count);
    }

    /// <summary>Takes a share that holds in every battle, for everybody.</summary>
    protected void AddEverywhere(int attributeId, float rate)
    {
        if (TableManager.GetAttributeEnumByID(attributeId) is { } attribute)
            Raise(AttributeBaseRate, (EveryBattle, (int)Target.ALL), attribute.Attribute, rate);
    }

    /// <summary>The tables and the server write shares in ten thousandths.</summary>
    internal static float Share(int tenThousandths) => tenThousandths / 10000f;

    static void Raise(Dictionary<(int, int), Dictionary<string, float>> all, (int, int) scope, string key, float more)
    {
        if (!all.TryGetValue(scope, out var values)) all[scope] = values = [];
        values[key] = values.GetValueOrDefault(key) + more;
    }

    static Dictionary<string, float> Sum(Dictionary<(int Scene, int Target), Dictionary<string, float>> all,
        BattleType battleType, Target target)
    {
        var sum = new Dictionary<string, float>();
        foreach (var (scope, values) in all)
            if ((scope.Scene & 1 << (int)battleType) != 0 && (scope.Target & (int)target) != 0)
                foreach (var (key, value) in values) sum[key] = sum.GetValueOrDefault(key) + value;
        return sum;
    }
}

/// <summary>Buffs by their id, as the bag gives them.</summary>
public sealed class MapValueAttributeBuffs : BaseAttributeBuffs
{
    public MapValueAttributeBuffs(IReadOnlyDictionary<int, int> attributeIdsMap) => Refresh(attributeIdsMap);

    public void Refresh(IReadOnlyDictionary<int, int> attributeIdsMap)
    {
        Clear();
        foreach (var (id, count) in attributeIdsMap) Add(id, count);
    }
}

/// <summary>What the player's privileges give.</summary>
public sealed class VipAttributeBuffs : BaseAttributeBuffs
{
    public VipAttributeBuffs(IEnumerable<int> buffIds)
    {
        foreach (var id in buffIds) Add(id, 1);
    }
}

/// <summary>What a guild of this level gives its members; level 0 is no guild.</summary>
public sealed class GuildAttributeBuffs : BaseAttributeBuffs
{
    public GuildAttributeBuffs(int guildLevel)
    {
        if (TableManager.GetGuildLevelByID(guildLevel) is { } row) Add(row.GuildBuff, 1);
    }
}

/// <summary>What the heroes of the player's wallet give: the more levels they have in all, the more.</summary>
public sealed class NTFAttributeBuffs : BaseAttributeBuffs
{
    public NTFAttributeBuffs(IEnumerable<Item> heroItems) => UpdateHeroList(heroItems);

    public void UpdateHeroList(IEnumerable<Item> heroItems)
    {
        Clear();
        var levels = heroItems.Where(ClassFunExtension.IsNFTHero).Sum(hero => hero.Level);
        if (TriadRules.BonusAt(levels) is { } bonus) Add(bonus.AddAttribute, 1);
    }
}

/// <summary>Of a battle hall, what counts in a fight: its own rates by attribute, and the flags that hang there.</summary>
public sealed class BattleHallAttribute(BattleHallBase? hall)
{
    public Dictionary<int, float> AttributeRateValues { get; } =
        hall?.AttributeAddition.ToDictionary(rate => rate.Key, rate => BaseAttributeBuffs.Share(rate.Value)) ?? [];

    public List<Item> BattleFlagItems { get; } = [.. hall?.FlagItems ?? []];
}

/// <summary>What a battle hall gives.</summary>
public sealed class BattleHallAttributeBuffs : BaseAttributeBuffs
{
    public BattleHallAttributeBuffs(BattleHallAttribute hall)
    {
        foreach (var (attributeId, rate) in hall.AttributeRateValues) AddEverywhere(attributeId, rate);
        foreach (var flag in hall.BattleFlagItems)
            if (TableManager.GetItemByID(flag.TempID) is { MappingSheet: "attribute_enum" } row)
                AddEverywhere(row.MappingId, Share(flag.IParam));
    }
}
