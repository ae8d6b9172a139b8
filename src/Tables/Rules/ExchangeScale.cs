using OrvTable;

namespace OrvGame;

/// <summary>The amounts of Tarnstone that the exchange deals in: the least one, and those that follow it in steps.</summary>
public sealed class ExchangeScale(int least, int step)
{
    /// <summary>For Tarnstone that the player gives, and for Tarnstone that he receives.</summary>
    public static ExchangeScale Given => new(Config.TRSToTRTExchangeLimit, Config.TRSToTRTExchangeUp);
    public static ExchangeScale Received => new(Config.TRTToTRSExchangeLimit, Config.TRTToTRSExchangeUp);

    public int Least => least;

    public int Step { get; } = Math.Max(1, step);

    static Tab_Config Config => TableManager.GetConfig();

    public bool Has(decimal stones) => stones > 0 && stones >= Least && (stones - Least) % Step == 0;

    /// <summary>The highest amount that so many stones cover, if they cover the least.</summary>
    public int Reachable(decimal stones)
    {
        var held = (int)Math.Min(stones, int.MaxValue - Step);
        return held - (held - Least) % Step;
    }
}
