namespace OrvGame;

/// <summary>What comes round again. Each is made of whole days, and a season of four whole weeks.</summary>
public enum Period { Day, Week, TwoWeeks, Season, Month }

/// <summary>Numbers and borders of the periods; one ends at the moment at which the next begins.</summary>
public static class Periods
{
    public const int WeeksOfSeason = 4;

    public static long NumberAt(this Period period, long time) => period switch
    {
        Period.Day => GameDay.DayOf(time),
        Period.Month => GameDay.MonthOf(time),
        _ => GameDay.WeekOf(time) / WeeksOf(period),
    };

    public static long StartAt(this Period period, long time) => period.StartOf(period.NumberAt(time));

    public static long EndAt(this Period period, long time) => period.StartOf(period.NumberAt(time) + 1);

    static long StartOf(this Period period, long number) => period switch
    {
        Period.Day => GameDay.StartOfDay(number),
        Period.Month => GameDay.StartOfMonth(number),
        _ => GameDay.StartOfWeek(number * WeeksOf(period)),
    };

    static int WeeksOf(Period period) => period switch { Period.Week => 1, Period.TwoWeeks => 2, _ => WeeksOfSeason };
}
