namespace OrvServer;

/// <summary>The days of the game begin at 04:00 UTC, its weeks on Mondays. All times are milliseconds since 1970.</summary>
static class GameDay
{
    public const long Second = 1000, Hour = 3600 * Second, Day = 24 * Hour;
    const long Dawn = 4 * Hour;
    const int DaysToThursday = 3; // on which 1970 began

    public static long DayOf(long time) => (time - Dawn) / Day;
    public static long WeekOf(long time) => (DayOf(time) + DaysToThursday) / 7;
    public static long StartOfDay(long day) => day * Day + Dawn;
    public static long StartOfWeek(long week) => StartOfDay(week * 7 - DaysToThursday);

    public static long EndOfMonth(long time)
    {
        var today = DateTimeOffset.FromUnixTimeMilliseconds(time - Dawn);
        var month = new DateTimeOffset(today.Year, today.Month, 1, 0, 0, 0, TimeSpan.Zero);
        return month.AddMonths(1).ToUnixTimeMilliseconds() + Dawn;
    }
}
