namespace OrvGame;

/// <summary>Marks a static method that answers with what a feature adds to all armies of the player.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class PlayerBonusAttribute : Attribute;

/// <summary>What makes the player's armies stronger, wherever they fight.</summary>
public static class PlayerBonuses
{
    static readonly Func<BaseAttributeBuffs>[] sSources =
        [.. MarkedMethods.Find<PlayerBonusAttribute, Func<BaseAttributeBuffs>>().Select(found => found.Call)];

    public static IEnumerable<BaseAttributeBuffs> All() => sSources.Select(source => source());

    [PlayerBonus]
    static BaseAttributeBuffs OfBag() => new MapValueAttributeBuffs(AttributeBuffsDataProxy.Instance.AttributeBuffsMap);

    [PlayerBonus]
    static BaseAttributeBuffs InitVipBuff() => new VipAttributeBuffs(VipProxy.Instance.GetBuffIds());
}
