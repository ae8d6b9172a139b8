/*
 * Compares the end of an address with a fixed list of paths, so whatever host stands before the
 * path doesn't matter.
 */
namespace OrvSDK;

/// <summary>Addresses that are asked without a session.</summary>
public static class SessionHelper
{
    static readonly string[] ignoreSessionUrl =
    [
        "/api/login", "/api/login_all", "/api/native_login", "/api/bi/log_event", "/api/log_error", "/api/version",
        "/api/ranking/submit", "/api/ranking/fetch",
    ];

    /// <summary>
    /// Case counts, and "/api/version?x=1" doesn't match, because the address has to end with the
    /// path.
    /// </summary>
    public static bool IsIgnoreSessionUrl(string url) =>
        Array.Exists(ignoreSessionUrl, path => url.EndsWith(path, StringComparison.Ordinal));
}
