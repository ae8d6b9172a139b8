using OrvEngine;

namespace OrvGame;

/// <summary>Marks a static method that takes the links of a path of the game's site ("/terms") or a scheme ("mailto:").</summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class OpensLinkAttribute(string address) : Attribute
{
    public string Address { get; } = address;
}

/// <summary>Where the game would lead into other programs. Every link ends on a practice page, none in a browser.</summary>
public static class NativeManager
{
    const string Site = "dunmarch.example", HomePage = $"https://{Site}/";
    const string StorePage = HomePage + "store", CommunityPage = HomePage + "community";
    const string CONTACT_US_EMAIL = "commander@" + Site;
    const string PRIVATE_POLICY_FLAG = "PRIVATE_POLICY_FLAG";

    static readonly Dictionary<string, Action<Uri>> sPages =
        MarkedMethods.Find<OpensLinkAttribute, Action<Uri>>().ToDictionary(found => found.Mark.Address, found => found.Call);

    public static void OpenURL(string address)
    {
        Uri.TryCreate(address, UriKind.Absolute, out var link);
        var isWebPage = link?.Scheme is "http" or "https";
        var key = isWebPage && link!.Host == Site ? link.AbsolutePath : $"{link?.Scheme}:";
        if (sPages.TryGetValue(key, out var open)) open(link!);
        else if (isWebPage)
            new PracticePage(I18N.T("practice_link_title"), I18N.T("practice_link_text", "host", link!.Host)).Show();
        else Log.Warn($"Not opened: {address}");
    }

    public static bool IsAcceptPrivatePolicy() => GameHost.Current.Save.Get(PRIVATE_POLICY_FLAG, false);

    public static void SavePrivatePolicyAccepted() => GameHost.Current.Save.Set(PRIVATE_POLICY_FLAG, true);

    /// <summary>Whether consent is being asked for. The game collects nothing, so it never is.</summary>
    public static bool ShowPrivatePolicyPopup() => false;

    /// <summary>Lets the machine rumble for so many milliseconds, if it can and the player likes it.</summary>
    public static void Shake(long time)
    {
        if (PlayerProxy.Instance.VibrateOn) GameHost.Current.Vibrate(TimeSpan.FromMilliseconds(time));
    }

    /// <summary>The server's page of the identity check, which is always asked for by the secure scheme.</summary>
    public static void OpenIdentityVerify(string userId) => OpenURL(
        $"{NetworkConnectionManager.Instance.server_main_address}/admin/identity?id={Uri.EscapeDataString(userId)}"
            .Replace("http://", "https://"));

    public static void OpenNativeRate() => OpenURL(StorePage);

    public static void OpenNativeCommunity() => OpenURL(CommunityPage);

    /// <summary>Only the game from the web site is renewed from an address; all others are by their store.</summary>
    public static void GotoShopToUpgrade(string? url) =>
        OpenURL(!Global.IsWebSiteChannel() ? StorePage : string.IsNullOrEmpty(url) ? HomePage : url);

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
        OpenURL($"mailto:{CONTACT_US_EMAIL}?subject={Uri.EscapeDataString(subject)}");
    }
}
