namespace OrvGame;

/// <summary>Who plays, as the account service knows them.</summary>
public static class Global
{
    public static string UserId { get; set; } = "";

    public static string Session { get; set; } = "";

    /// <summary>Player group: chooses the data tables.</summary>
    public static int ABTestID { get; set; }

    /// <summary>Player group: chooses the level files.</summary>
    public static int ABLevelGroup { get; set; }

    /// <summary>The log viewer; only developers have one.</summary>
    public static Reporter? Reporter { get; set; }

    public static string Env => GameVersion.Env;

    public static void CloseReporter()
    {
        Reporter?.Dispose();
        Reporter = null;
    }

    public static bool IsProduction() => Env == "production" || IsVerifiedVersion();

    public static bool IsVerifiedVersion() => Env == "verified";

    /// <summary>Nothing can be bought; it never is so.</summary>
    public static bool IsClosePurchase() => false;

    public static bool IsWebSiteChannel() => GameVersion.CHANNEL == GameVersion.CHANNEL_WEBSITE;
}
