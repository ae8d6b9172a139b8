using System.Globalization;
using OrvEngine;
using OrvGame;

namespace OrvSDK;

/// <summary>Points in time, in milliseconds since 1970, and durations, in whole seconds, as screens show them.</summary>
public static class TimeUtils
{
    public const int SECS_PER_DAY = 86400;

    /// <summary>In spite of its name these are milliseconds.</summary>
    public const int MICRO_SECS_PER_DAY = SECS_PER_DAY * 1000;

    /// <summary>The server's time, as the calendar on the player's wall shows it.</summary>
    public static DateTime LocalNow => DateTimeOffset.FromUnixTimeMilliseconds(GetTimeStamp()).LocalDateTime;

    /// <summary>Now, on the server's clock.</summary>
    public static long GetTimeStamp() => PlayerProxy.Instance.GetTimeStamp();

    /// <summary>A stamp for reports, which are also written before the login: by this machine's clock.</summary>
    public static string GetUtcTimeString() => DeviceClock.UtcNow.ToString("s", CultureInfo.InvariantCulture);

    public static string GetUtcTimeStringISO8601() =>
        DeviceClock.UtcNow.ToString("yyyy-MM-dd'T'HH:mm:ss.fff'Z'", CultureInfo.InvariantCulture);

    public static DateTime UnixTimeStampToDateTime(double unixTimeStamp) => DateTime.UnixEpoch.AddMilliseconds(unixTimeStamp);

    /// <summary>In universal time, by a pattern such as "yyyy/MM/dd".</summary>
    public static string Write(long time, string pattern) =>
        UnixTimeStampToDateTime(time).ToString(pattern, CultureInfo.InvariantCulture);

    /// <summary>"+2": whole hours from universal time.</summary>
    public static string GetTimeZone() => DeviceClock.UtcNow.ToLocalTime().ToString("%z", CultureInfo.InvariantCulture);

    public static int GetTotalSecondsToNextDay() => SECS_PER_DAY - (int)LocalNow.TimeOfDay.TotalSeconds;

    public static (long Days, int Hours, int Minutes, int Seconds) ParseToDHMS(long seconds) =>
        (seconds / SECS_PER_DAY, (int)(seconds % SECS_PER_DAY / 3600), (int)(seconds % 3600 / 60), (int)(seconds % 60));

    /// <summary>"25:00:07": days count as hours.</summary>
    public static string SecToHmsFormat(long duration) =>
        CommonUtils.ToHourMinuteAndSecond(TimeSpan.FromSeconds(Math.Max(0, duration)));

    /// <summary>What is left until a point in time.</summary>
    public static string GetRemainingFormat(long unixTimeStamp) => SecToHmsFormat((unixTimeStamp - GetTimeStamp()) / 1000);

    /// <summary>"01:07": for what takes less than an hour.</summary>
    public static string SecTommssFormat(long duration)
    {
        var (_, _, minutes, seconds) = ParseToDHMS(Math.Max(0, duration));
        return $"{minutes:00}:{seconds:00}";
    }

    /// <summary>The two largest units: "1d 1h", "0m 5s".</summary>
    public static string SecTodhmsFormat(long duration) => duration >= 3600 ? FormatDynamicDHM(duration)
        : I18N.T("ui_common_minutes", ("num1", Math.Max(0, duration / 60)), ("num2", Math.Max(0, duration % 60)));

    /// <summary>The same without seconds, and never less than a minute.</summary>
    public static string SecTodhmFormat(long duration) => FormatDynamicDHM(Math.Max(60, duration));

    /// <summary>The same, down to no minute at all.</summary>
    public static string FormatDynamicDHM(long leftTime) => StringHelper.FormatDynamicDHM(TimeSpan.FromSeconds(leftTime));

    /// <summary>Today's messages show their hour, older ones their day.</summary>
    public static string GetGuildMessageTimeShow(long timestamp)
    {
        var isRecent = GetTimeStamp() - timestamp < MICRO_SECS_PER_DAY;
        var time = DateTimeOffset.FromUnixTimeMilliseconds(timestamp).LocalDateTime;
        return isRecent ? time.ToString("HH:mm", CultureInfo.InvariantCulture)
            : I18N.T("ui_month_and_day", ("num1", $"{time:MM}"), ("num2", $"{time:dd}"));
    }
}
