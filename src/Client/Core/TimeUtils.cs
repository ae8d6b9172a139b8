using OrvGame;

namespace OrvSDK;

/// <summary>Durations, given in whole seconds, as screens show them.</summary>
public static class TimeUtils
{
    const int SECS_PER_DAY = 86400;

    public static (long Days, int Hours, int Minutes, int Seconds) ParseToDHMS(long seconds) =>
        (seconds / SECS_PER_DAY, (int)(seconds % SECS_PER_DAY / 3600), (int)(seconds % 3600 / 60), (int)(seconds % 60));

    /// <summary>"25:00:07": days count as hours.</summary>
    public static string SecToHmsFormat(long duration)
    {
        var (days, hours, minutes, seconds) = ParseToDHMS(Math.Max(0, duration));
        return $"{days * 24 + hours:00}:{minutes:00}:{seconds:00}";
    }

    /// <summary>"01:07": for what takes less than an hour.</summary>
    public static string SecTommssFormat(long duration)
    {
        var (_, _, minutes, seconds) = ParseToDHMS(Math.Max(0, duration));
        return $"{minutes:00}:{seconds:00}";
    }

    /// <summary>The two largest units in the player's language.</summary>
    public static string FormatDynamicDHM(long leftTime)
    {
        var (days, hours, minutes, _) = ParseToDHMS(Math.Max(0, leftTime));
        if (days > 0) return Two("ui_common_end_05", days, hours);
        if (hours > 0) return Two("ui_common_end_06", hours, minutes);
        return I18N.T("ui_common_end_07", "num", minutes.ToString());

        static string Two(string key, long first, int second) =>
            I18N.T(key, new Dictionary<string, string> { ["num1"] = first.ToString(), ["num2"] = second.ToString() });
    }
}
