using OrvEngine;
using OrvSDK;

namespace OrvGame;

/// <summary>Leads out of the game into the system's own programs.</summary>
public static class NativeManager
{
    const string CONTACT_US_EMAIL = "commander@dunmarch.example";

    /// <summary>Opens pages and mails only: an address from outside must not start any other program.</summary>
    public static void OpenUrl(string address)
    {
        if (Uri.TryCreate(address, UriKind.Absolute, out var link) && link.Scheme is "http" or "https" or "mailto")
            GameHost.Current.OpenLink(link.AbsoluteUri);
        else Log.Warn($"Not opened: {address}");
    }

    /// <summary>Begins a mail to the makers of the game, about this player.</summary>
    public static void SendEmail(string userId)
    {
        var subject = I18N.T("feedback_email_title_01", new Dictionary<string, string>
        {
            ["userID"] = userId,
            ["gameVersion"] = GameVersion.MAIN,
            ["device"] = PlatformUtilBase.GetDeviceModel(),
            ["platform"] = PlatformUtilBase.GetPlatform(),
            ["date"] = TimeUtils.GetUtcTimeString(),
        });
        OpenUrl($"mailto:{CONTACT_US_EMAIL}?subject={Uri.EscapeDataString(subject)}");
    }
}
