using OrvEngine;

namespace OrvGame;

/// <summary>Brings the pictures of social networks, each once for this machine.</summary>
public static class SocialAvatarLoader
{
    internal const string AVATAR_PATH = "SocialAvatars";
    const int LongestName = 64;

    /// <summary>The callback owns the picture. One that can't be had is white, and is asked for again the next time.</summary>
    public static void GetAvatarSpriteAsync(string picUrl, Action<string, Picture> callback) =>
        TextureLoadUtils.Instance.LoadTexture2D(picUrl, AVATAR_PATH, GetLocationAvatarName(picUrl), callback,
            failed: () => callback(picUrl, Picture.White()));

    public static void GetManyAvatarSpriteAsync(IEnumerable<string> picUrls, Action<string, Picture> callback)
    {
        foreach (var url in picUrls) GetAvatarSpriteAsync(url, callback);
    }

    public static void ClearCache()
    {
        var folder = Path.Combine(GameHost.Current.DataFolder, AVATAR_PATH);
        if (Directory.Exists(folder)) PatientFiles.Do(() => Directory.Delete(folder, recursive: true));
    }

    /// <summary>Addresses come from other players too, so their "hash" names the file only where it is a plain word.</summary>
    public static string GetLocationAvatarName(string url) =>
        url.Split("hash=", StringSplitOptions.RemoveEmptyEntries) is [_, var rest, ..]
        && rest.Split('&')[0] is { Length: > 0 and <= LongestName } hash
        && hash.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '-' or '_') ? hash : CommonUtils.GetMD5Hash(url);
}
