namespace OrvGame;

/// <summary>Marks a static method as what the add button of a currency's counter does; without one it has no button.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class CoinAddAttribute(int currency) : Attribute
{
    public int Currency { get; } = currency;
}
