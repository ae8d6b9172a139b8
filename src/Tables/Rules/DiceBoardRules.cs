using System.Globalization;
using OrvTable;

namespace OrvGame;

/// <summary>What a square of the board does.</summary>
public enum CheckerboardType { Empty, Start, Reward, Bank, Wheel, Transfer }

/// <summary>What a bank keeps, and its interest in parts of ten thousand.</summary>
public readonly record struct BankTerms(int Currency, int Rate)
{
    const int Whole = 10_000;

    public int Percent => Rate / 100;

    /// <summary>Rounded up, so that the smallest savings grow too.</summary>
    public long InterestOn(long savings) => (savings * Rate + Whole - 1) / Whole;
}

/// <summary>How client and server read the tables of the board.</summary>
public static class DiceBoardRules
{
    public const int StartSquare = 1;

    /// <summary>The lap pass, as the shop sells it.</summary>
    public const string LapPass = "privilege_pay_dice";

    public static int SquareCount => TableManager.GetActivityDice().Count;

    /// <summary>The laps that have a row of their own; the last row also pays all later ones.</summary>
    public static int ListedLaps => TableManager.GetActivityDiceRoundReward().Count;

    /// <summary>So many dice are sold in a day.</summary>
    public static int DiceADay => TableManager.GetActivityDiceBuyDice().Count;

    /// <summary>The stake of a roulette at rate 1.</summary>
    public static (int Item, int Count) Stake =>
        ItemHelper.ParseItemStrToIntList(TableManager.GetConfig().ActivityDiceWheelBet) is [[var item, var count], ..]
            ? (item, count)
            : default;

    /// <summary>What stake and prizes can be multiplied by, the smallest first.</summary>
    public static List<int> Rates => [.. Numbers(TableManager.GetConfig().ActivityDiceWheelBetTimes).Order()];

    /// <summary>The next die after so many were bought today, if one is left.</summary>
    public static Tab_ActivityDiceBuyDice? NextDie(int bought) => TableManager.GetActivityDiceBuyDiceByID(bought + 1);

    public static CheckerboardType Kind(this Tab_ActivityDice square) => (CheckerboardType)square.PlaceType;

    public static BankTerms Terms(this Tab_ActivityDice bank) =>
        Numbers(bank.EventParam) is [var currency, var rate] ? new(currency, rate) : default;

    /// <summary>The square that a ferry carries the piece to.</summary>
    public static int Destination(this Tab_ActivityDice ferry) => Number(ferry.EventParam);

    /// <summary>Clockwise from the pointer.</summary>
    public static List<Tab_ActivityDiceRouletteReward> Sectors(this Tab_ActivityDice roulette) =>
    [
        .. TableManager.GetActivityDiceRouletteReward().Values
            .Where(row => row.RouletteType == roulette.EventParam).OrderBy(row => row.ShowOrder),
    ];

    /// <summary>The reward of a lap on the free or on the purchased track, as "[[item,count],…]".</summary>
    public static string LapReward(int lap, bool isPurchase)
    {
        var row = TableManager.GetActivityDiceRoundReward().Values
            .LastOrDefault(row => Number(row.RoundRange[0]) <= lap && lap <= Number(row.RoundRange[1]));
        return (isPurchase ? row?.AddReward : row?.Reward) ?? "";
    }

    static int[] Numbers(string text) => [.. text.Split('|').Select(Number)];

    static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}
