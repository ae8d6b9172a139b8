using OrvEngine;
using OrvSDK;

namespace OrvGame;

/// <summary>Pictures of announcements, each in a file named after its address.</summary>
public static class AnnouncementPictures
{
    const string Folder = "Announcement";

    /// <summary>Where the picture of an address lies once it has come.</summary>
    public static string FileOf(string address) => TextureLoadUtils.FileOf(Folder, NameOf(address));

    /// <summary>Gives the picture to the callback, who owns it, or without one only brings it in.</summary>
    public static void Load(string address, Action<string, Picture>? callback) =>
        TextureLoadUtils.Instance.LoadTexture2D(address, Folder, NameOf(address), callback);

    static string NameOf(string address) => CommonUtils.GetMD5Hash(address) + "-hash.ab";
}
