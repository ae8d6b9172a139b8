using Logic;
using OrvSDK;
using OrvTable;
using Target = OrvGame.AttributeBuffsDataProxy.Target;

namespace OrvGame;

/// <summary>One source of what makes the members of an army stronger.</summary>
public abstract class BaseAttributeBuffs
{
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
            if (attribute?.AddType == Flat) Raise(AttributeBaseValue, count * value);
            else if (attribute?.AddType == Rate) Raise(AttributeBaseRate, count * value / 10000f);

            void Raise(Dictionary<(int, int), Dictionary<string, float>> all, float more)
            {
                if (!all.TryGetValue(scope, out var values)) all[scope] = values = [];
                values[attribute.Attribute] = values.GetValueOrDefault(attribute.Attribute) + more;
            }
        }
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
        foreach (var (id, count) in attributeIdsMap)
            if (TableManager.GetAttributeBuffByID(id) is { } buff) Add(buff, count);
    }
}

/// <summary>Counts the buffs that lie in the player's bag.</summary>
[RegisteredProxy(21)]
public sealed class AttributeBuffsDataProxy() : Proxy(NAME)
{
    const string NAME = "AttributeBuffsDataProxy";

    [Flags]
    public enum Target { Soldier = 1, Hero = 2, ALL = 3 }

    readonly Dictionary<int, int> mAttributeBuffsMap = [];

    public static AttributeBuffsDataProxy Instance => ApplicationFacade.Proxy<AttributeBuffsDataProxy>(NAME);

    /// <summary>How often each buff counts.</summary>
    public IReadOnlyDictionary<int, int> AttributeBuffsMap => mAttributeBuffsMap;

    public override void OnRegister() => PlayerProxy.Instance.ReadLogin(_ => mAttributeBuffsMap.Clear());

    public void AddAttributeBuffsItem(Item buffItem)
    {
        if (TableManager.GetItemByID(buffItem.TempID) is not { } row) return;
        mAttributeBuffsMap[row.MappingId] = mAttributeBuffsMap.GetValueOrDefault(row.MappingId) + (int)buffItem.Count;
    }
}
