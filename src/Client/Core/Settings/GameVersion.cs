using System.Globalization;

namespace OrvGame;

/// <summary>Which program this is, and which world it plays in.</summary>
public static class GameVersion
{
    public const string CHANNEL_SECOND_STORE = "second_store";
    public const string CHANNEL_STORE = "store";
    public const string CHANNEL_WEBSITE = "website";
    public const string MAIN = "1.0.0";
    public const string OTA_VERSION = "1.0.0";

    /// <summary>When the client's library was written, in UTC.</summary>
    public static string BUILDTIME { get; } = File.GetLastWriteTimeUtc(typeof(GameVersion).Assembly.Location)
        .ToString("yyyy-MM-dd-HH-mm-ss", CultureInfo.InvariantCulture);

    /// <summary>The game was started for developers. The environment can't tell: it is "local" for everybody.</summary>
    public static bool openConsole { get; set; }

    /// <summary>Names the entry of the server list. A server may send the client to another environment.</summary>
    public static string Env { get; set; } = "production";

    /// <summary>Environment of the host that publishes content.</summary>
    public static string ENV_OTA { get; set; } = "beta";

    public static string CHANNEL { get; set; } = CHANNEL_STORE;

    public static int GetCurrentVersionCode() => GetVersionCode(MAIN, 0);

    /// <summary>"1.2.3" is 1230. A part above 9 carries into the next place.</summary>
    public static int GetVersionCode(string? versionName, int offset)
    {
        if (string.IsNullOrEmpty(versionName)) return offset;
        var (sum, place) = (offset, 10);
        foreach (var part in versionName.Split('.').Reverse())
        {
            sum += int.Parse(part) * place;
            place *= 10;
        }
        return sum;
    }
}
