using System.Collections.Concurrent;

namespace OrvEngine;

/// <summary>The packaged files. Code asks by full address; a file answers for the address that ends like its place.</summary>
public sealed class ContentStore : IDisposable
{
    /// <summary>Where the client's share of packed content lies. A folder without it is read as it is.</summary>
    public const string PackageFolder = "AssetBundles";

    // Addresses may begin with the place that content had when it was packaged.
    static readonly string[] sBeginnings = ["assets/dunmarch/ota/", "assets/dunmarch/res/", "assets/dunmarch/"];

    // The same addresses are asked for in frame after frame.
    static readonly ConcurrentDictionary<string, string> sPlaces = new();

    readonly Dictionary<string, string> mLoose = [];
    readonly Dictionary<string, BundleFile> mBundled = [], mOpened = [];
    BundleFile[] mMounted = [];

    public ContentStore(string folder)
    {
        var package = Path.Combine(folder, PackageFolder);
        Folder = Directory.Exists(package) ? package : folder;
        if (!Directory.Exists(Folder)) return;
        var files = Directory.EnumerateFiles(Folder, "*", SearchOption.AllDirectories)
            .ToLookup(file => Folder == package && file.EndsWith(BundleFile.Extension, StringComparison.Ordinal));
        foreach (var file in files[false]) mLoose[Place(Path.GetRelativePath(Folder, file).Replace('\\', '/'))] = file;
        Mount(files[true]);
    }

    public string Folder { get; }

    /// <summary>Rises when other bundles answer than before: what was made of the old ones is out of date.</summary>
    public int Revision { get; private set; }

    public bool Exists(string address) => mBundled.ContainsKey(Place(address)) || mLoose.ContainsKey(Place(address));

    public byte[]? ReadBytes(string address) => mBundled.TryGetValue(Place(address), out var bundle) ? bundle.Read(address)
        : mLoose.TryGetValue(Place(address), out var path) ? File.ReadAllBytes(path) : null;

    public string? ReadText(string address) => mBundled.TryGetValue(Place(address), out var bundle) ? bundle.ReadText(address)
        : mLoose.TryGetValue(Place(address), out var path) ? File.ReadAllText(path) : null;

    /// <summary>The name, with its extension, of the file at a place that is listed.</summary>
    public string NameOf(string place) => Path.GetFileName(mBundled.GetValueOrDefault(place)?.NameOf(place) ?? mLoose[place]);

    /// <summary>Places below a folder, without extension, in order.</summary>
    public IEnumerable<string> List(string folder) => mBundled.Keys.Union(mLoose.Keys)
        .Where(place => place.StartsWith(folder + "/", StringComparison.Ordinal)).Order(StringComparer.Ordinal);

    /// <summary>The bundle in a file, open as long as the store; null when it can't be read. From any thread.</summary>
    public BundleFile? Open(string path)
    {
        path = Path.GetFullPath(path);
        try
        {
            lock (mOpened) return mOpened.TryGetValue(path, out var known) ? known : mOpened[path] = new(path);
        }
        catch (Exception problem) when (problem is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Log.Error(problem.Message);
            return null;
        }
    }

    /// <summary>From now on these bundles answer, and no others; of two that hold a place, the later one.</summary>
    public void Mount(IEnumerable<string> bundlePaths)
    {
        var bundles = bundlePaths.Select(Open).OfType<BundleFile>().ToArray();
        if (bundles.ToHashSet().SetEquals(mMounted)) return;
        mMounted = bundles;
        Revision++;
        mBundled.Clear();
        foreach (var bundle in bundles)
            foreach (var place in bundle.Places) mBundled[place] = bundle;
    }

    public void Dispose()
    {
        lock (mOpened)
            foreach (var bundle in mOpened.Values) bundle.Dispose();
    }

    /// <summary>The one spelling of an address: lower case, no beginning, no extension.</summary>
    public static string Place(string address) => sPlaces.GetOrAdd(address, Spell);

    static string Spell(string address)
    {
        var place = address.ToLowerInvariant();
        foreach (var beginning in sBeginnings)
            if (place.StartsWith(beginning, StringComparison.Ordinal))
            {
                place = place[beginning.Length..];
                break;
            }
        var dot = place.LastIndexOf('.');
        return dot > place.LastIndexOf('/') ? place[..dot] : place;
    }
}
