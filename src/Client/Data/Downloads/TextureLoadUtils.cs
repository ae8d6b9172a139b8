using OrvEngine;
using OrvGame;

namespace OrvSDK;

/// <summary>Brings pictures from web addresses. Each is fetched once; from then on its file answers.</summary>
public sealed class TextureLoadUtils : Singleton<TextureLoadUtils>
{
    const int MostBytes = 4 << 20;

    // The queue of each file that is on its way.
    readonly Dictionary<string, DownloadFileManager> mQueues = [];

    TextureLoadUtils() { }

    /// <summary>Where the picture lies once it has come.</summary>
    public static string FileOf(string localPath, string fileName) =>
        Path.Combine(GameHost.Current.DataFolder, localPath, fileName);

    /// <summary>
    /// Gives the picture to the callback, who owns it: at once, or when it has come. Without a callback it is only brought in.
    /// </summary>
    public void LoadTexture2D(string url, string localPath, string fileName, Action<string, Picture>? callBack,
        Action? failed = null)
    {
        var file = FileOf(localPath, fileName);
        if (callBack == null ? File.Exists(file) : LoadPicFromLocation(url, file, callBack)) return;
        if (!WebAssetRequest.IsWebAddress(url))
        {
            Log.Warn($"{url} is no address of a picture.");
            failed?.Invoke();
            return;
        }
        var queue = mQueues.GetValueOrDefault(file) ?? Download(url, file);
        queue.onDownloadFail += failed;
        queue.onDownloadCompleted += () =>
        {
            if (!LoadPicFromLocation(url, file, callBack)) failed?.Invoke();
        };
    }

    // What has not come, or is no picture, is not asked for again until somebody wants it.
    DownloadFileManager Download(string url, string file)
    {
        var queue = mQueues[file] = new();
        queue.AddTask(new(Path.GetFileName(file), url, file) { MostBytes = MostBytes });
        queue.onDownloadFail = () =>
        {
            mQueues.Remove(file);
            queue.Clear();
        };
        queue.onDownloadCompleted = () =>
        {
            mQueues.Remove(file);
            if (LoadPicFromLocation(url, file, null)) return;
            Log.Warn($"{url} brought no picture.");
            PatientFiles.Delete(file);
        };
        DownloadFileSystem.Instance.Register(queue);
        return queue;
    }

    // False when the file holds no picture.
    static bool LoadPicFromLocation(string url, string file, Action<string, Picture>? callBack)
    {
        if (!File.Exists(file) || Picture.Decode(File.ReadAllBytes(file)) is not { } picture) return false;
        if (callBack != null) callBack(url, picture);
        else picture.Dispose();
        return true;
    }
}
