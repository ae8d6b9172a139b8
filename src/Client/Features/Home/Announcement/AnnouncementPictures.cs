using OrvEngine;

namespace OrvGame;

/// <summary>Pictures of announcements, each in a file named after its address.</summary>
public static class AnnouncementPictures
{
    internal const string Folder = "Announcement";

    /// <summary>Where the picture of an address lies once it has come.</summary>
    public static string FileOf(string address) => TextureLoadUtils.FileOf(Folder, NameOf(address));

    /// <summary>Gives the picture to the callback, who owns it.</summary>
    public static void Load(string address, Action<string, Picture> callback) =>
        TextureLoadUtils.Instance.LoadTexture2D(address, Folder, NameOf(address), callback);

    /// <summary>Brings in a picture that has not come yet, and tells when it is there.</summary>
    public static void Fetch(string address)
    {
        if (File.Exists(FileOf(address))) return;
        Load(address, (_, picture) =>
        {
            picture.Dispose();
            Notify(ApplicationFacade.ANNOUNCEMENT_PIC_DOWNLOADED, CommonUtils.GetMD5Hash(address) + ".ab");
        });
    }

    static string NameOf(string address) => CommonUtils.GetMD5Hash(address) + "-hash.ab";
}
