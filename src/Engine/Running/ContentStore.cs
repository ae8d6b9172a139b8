using System.Collections.Concurrent;

namespace OrvEngine;

/// <summary>The packaged files. Code asks by full address; a file answers for the address that ends like its place.</summary>
public sealed class ContentStore
{
    // Addresses may begin with the place that content had when it was packaged.
    static readonly string[] sBeginnings = ["assets/dunmarch/ota/", "assets/dunmarch/res/", "assets/dunmarch/"];

    // The same addresses are asked for in every moment of a fight.
    static readonly ConcurrentDictionary<string, string> sPlaces = new();

    readonly Dictionary<string, string> mFiles = [];

    public ContentStore(string folder)
    {
        Folder = folder;
        if (!Directory.Exists(folder)) return;
        foreach (var file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories))
            mFiles[Place(Path.GetRelativePath(folder, file).Replace('\\', '/'))] = file;
    }

    public string Folder { get; }

    public bool Exists(string address) => mFiles.ContainsKey(Place(address));

    public byte[]? ReadBytes(string address) => PathOf(address) is { } path ? File.ReadAllBytes(path) : null;

    public string? ReadText(string address) => PathOf(address) is { } path ? File.ReadAllText(path) : null;

    /// <summary>The file on disk that answers for an address.</summary>
    public string? PathOf(string address) => mFiles.GetValueOrDefault(Place(address));

    /// <summary>Places below a folder, without extension, in order.</summary>
    public IEnumerable<string> List(string folder) =>
        mFiles.Keys.Where(place => place.StartsWith(folder + "/", StringComparison.Ordinal)).Order(StringComparer.Ordinal);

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
