using System.Security.Cryptography;
using System.Text;
using OrvEngine;
using OrvSDK;
using R3;

namespace OrvGame;

/// <summary>Pictures of announcements. Each address is fetched once; from then on its file answers.</summary>
public sealed class AnnouncementPictures : Singleton<AnnouncementPictures>
{
    const int MostBytes = 4 << 20, MostTries = 5;

    static readonly TimeSpan sBetweenTries = TimeSpan.FromSeconds(3);
    static readonly HttpClient sHttp = new() { Timeout = TimeSpan.FromSeconds(20), MaxResponseContentBufferSize = MostBytes };

    readonly Dictionary<string, List<Action<string, Picture>>> mWaiting = [];

    AnnouncementPictures() { }

    /// <summary>Where the picture of an address lies once it has come.</summary>
    public static string FileOf(string address) => Path.Combine(GameHost.Current.DataFolder, "Announcement",
        Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(address))) + "-hash.ab");

    /// <summary>Gives the picture to the callback, who owns it: at once, or when it has come.</summary>
    public void Load(string address, Action<string, Picture> callback)
    {
        if (File.Exists(FileOf(address)) && Picture.Decode(File.ReadAllBytes(FileOf(address))) is { } known)
            callback(address, known);
        else
        {
            Fetch(address);
            if (mWaiting.TryGetValue(address, out var waiting)) waiting.Add(callback);
        }
    }

    /// <summary>Brings the picture in, unless it is there or on its way. Only web addresses are asked.</summary>
    public void Fetch(string address)
    {
        if (File.Exists(FileOf(address)) || mWaiting.ContainsKey(address)) return;
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https"))
        {
            Log.Warn($"{address} is no address of a picture.");
            return;
        }
        mWaiting[address] = [];
        Try(uri, address, MostTries);
    }

    async void Try(Uri uri, string address, int triesLeft)
    {
        var awaited = MainThread.AwaitOutside();
        byte[]? bytes = null;
        try
        {
            bytes = await sHttp.GetByteArrayAsync(uri).ConfigureAwait(false);
        }
        catch (Exception failure) when (failure is HttpRequestException or OperationCanceledException)
        {
            Log.Warn($"{address}: {failure.Message}");
        }
        MainThread.Post(() =>
        {
            awaited.Dispose();
            if (bytes != null) Take(address, bytes);
            else if (triesLeft > 1) Observable.Timer(sBetweenTries).Subscribe(_ => Try(uri, address, triesLeft - 1));
            else mWaiting.Remove(address);
        });
    }

    // What is no picture is not kept, and not asked for again until somebody wants it.
    void Take(string address, byte[] bytes)
    {
        mWaiting.Remove(address, out var waiting);
        if (Picture.Decode(bytes) is not { } picture)
        {
            Log.Warn($"{address} brought no picture.");
            return;
        }
        picture.Dispose();
        var file = FileOf(address);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file + ".new", bytes);
        File.Move(file + ".new", file, overwrite: true);
        foreach (var callback in waiting ?? []) Load(address, callback);
    }
}
