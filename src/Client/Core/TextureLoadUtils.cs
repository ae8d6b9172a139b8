using OrvEngine;
using R3;

namespace OrvSDK;

/// <summary>Brings pictures from web addresses. Each is fetched once; from then on its file answers.</summary>
public sealed class TextureLoadUtils : Singleton<TextureLoadUtils>
{
    const int MostBytes = 4 << 20;

    static readonly TimeSpan sBetweenTries = TimeSpan.FromSeconds(3);
    static readonly HttpClient sHttp = WebAccess.NewClient(MostBytes);

    // By the file that they wait for.
    readonly Dictionary<string, List<(Action<string, Picture> Take, Action? Failed)>> mWaiting = [];

    TextureLoadUtils() { }

    /// <summary>Where the picture lies once it has come.</summary>
    public static string FileOf(string localPath, string fileName) =>
        Path.Combine(GameHost.Current.DataFolder, localPath, fileName);

    /// <summary>
    /// Gives the picture to the callback, who owns it: at once, or when it has come. Without a callback it is only brought in.
    /// </summary>
    public void LoadTexture2D(string url, string localPath, string fileName, Action<string, Picture>? callBack, int tries = 1,
        Action? failed = null)
    {
        var file = FileOf(localPath, fileName);
        if (File.Exists(file))
        {
            if (callBack == null) return;
            if (Picture.Decode(File.ReadAllBytes(file)) is { } known)
            {
                callBack(url, known);
                return;
            }
        }
        if (!mWaiting.TryGetValue(file, out var waiting))
        {
            // Only web addresses are asked.
            if (!Uri.TryCreate(url, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https"))
            {
                Log.Warn($"{url} is no address of a picture.");
                failed?.Invoke();
                return;
            }
            mWaiting[file] = waiting = [];
            Download(uri, file, tries);
        }
        if (callBack != null) waiting.Add((callBack, failed));
    }

    async void Download(Uri uri, string file, int triesLeft)
    {
        var awaited = MainThread.AwaitOutside();
        byte[]? bytes = null;
        try
        {
            bytes = await sHttp.GetByteArrayAsync(uri).ConfigureAwait(false);
        }
        catch (Exception failure) when (failure is HttpRequestException or OperationCanceledException)
        {
            Log.Warn($"{uri}: {failure.Message}");
        }
        MainThread.Post(() =>
        {
            awaited.Dispose();
            if (bytes != null) Take(uri, file, bytes);
            else if (triesLeft > 1) Observable.Timer(sBetweenTries).Subscribe(_ => Download(uri, file, triesLeft - 1));
            else GiveUp(file);
        });
    }

    void GiveUp(string file)
    {
        mWaiting.Remove(file, out var waiting);
        foreach (var (_, failed) in waiting ?? []) failed?.Invoke();
    }

    // What is no picture is not kept, and not asked for again until somebody wants it.
    void Take(Uri uri, string file, byte[] bytes)
    {
        if (Picture.Decode(bytes) is not { } picture)
        {
            Log.Warn($"{uri} brought no picture.");
            GiveUp(file);
            return;
        }
        mWaiting.Remove(file, out var waiting);
        picture.Dispose();
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file + ".new", bytes);
        File.Move(file + ".new", file, overwrite: true);
        foreach (var (callback, _) in waiting ?? []) callback(uri.OriginalString, Picture.Decode(bytes)!);
    }
}
