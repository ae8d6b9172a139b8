namespace OrvGame;

/// <summary>The days of the game begin at 04:00 UTC, its weeks on Mondays. All times are milliseconds since 1970.</summary>
public static class GameDay
{
    public const long Second = 1000, Minute = 60 * Second, Hour = 60 * Minute, Day = 24 * Hour;

    public const int HourOfDawn = 4;

    const long Dawn = HourOfDawn * Hour;
    const long CoolDown = 30 * Minute; // between the contests of two weeks
    const int DaysToThursday = 3; // on which 1970 began

    public static long DayOf(long time) => (time - Dawn) / Day;

    /// <summary>The day of something that began then; its first is 1.</summary>
    public static int DaySince(long beganAt, long time) => (int)(DayOf(time) - DayOf(beganAt)) + 1;

    public static long WeekOf(long time) => (DayOf(time) + DaysToThursday) / 7;

    public static long MonthOf(long time)
    {
        var date = DateTimeOffset.FromUnixTimeMilliseconds(time - Dawn);
        return date.Year * 12 + date.Month - 1;
    }

    public static long StartOfDay(long day) => day * Day + Dawn;

    public static long StartOfWeek(long week) => StartOfDay(week * 7 - DaysToThursday);

    public static long StartOfMonth(long month) =>
        new DateTimeOffset((int)(month / 12), (int)(month % 12) + 1, 1, 0, 0, 0, TimeSpan.Zero).ToUnixTimeMilliseconds() + Dawn;

    /// <summary>The end of something that lasts so many days, of which the first is the one that it began on.</summary>
    public static long EndOfDays(long beganAt, int days) => StartOfDay(DayOf(beganAt) + days);

    /// <summary>When the contests of this time's week stop: on Monday at 03:30.</summary>
    public static long EndOfContests(long time) => Period.Week.EndAt(time) - CoolDown;

    /// <summary>How much of the week's contests has gone by, from 0 to 1.</summary>
    public static double ShareOfWeek(long time)
    {
        var start = Period.Week.StartAt(time);
        return Math.Min(1, (time - start) / (double)(EndOfContests(time) - start));
    }
}
