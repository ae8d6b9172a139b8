using System.Text.Json;
using OrvEngine;

namespace OrvGame;

/// <summary>What bundles need of each other, their hashes, and which of them exist in variants.</summary>
public sealed record BundleManifest
{
    public Dictionary<string, string> hashes { get; init; } = [];

    /// <summary>Direct and indirect ones.</summary>
    public Dictionary<string, string[]> dependencies { get; init; } = [];

    /// <summary>Bundles named "base.variant".</summary>
    public string[] variants { get; init; } = [];

    /// <summary>Null when it can't be read; bundles then load without what they need.</summary>
    public static BundleManifest? Load(string path)
    {
        try
        {
            // Not kept open: an update puts another file in its place.
            using var bundle = new BundleFile(path);
            return JsonSerializer.Deserialize<BundleManifest>(bundle.Read("AssetBundleManifest"), ContentVersionManager.Strict);
        }
        catch (Exception problem) when (problem is IOException or InvalidDataException or JsonException)
        {
            Log.Error("[Assets] Failed to load manifest bundle from: " + path);
            return null;
        }
    }

    /// <summary>The sprites of an atlas bring the atlas itself with them.</summary>
    public IEnumerable<string> GetAllDependencies(string bundleName)
    {
        const string Sprites = "_sprites.ab";
        foreach (var name in dependencies.GetValueOrDefault(bundleName) ?? [])
        {
            if (name.StartsWith("spriteatlas/", StringComparison.Ordinal) && name.EndsWith(Sprites, StringComparison.Ordinal))
                yield return name[..^Sprites.Length] + BundleFile.Extension;
            yield return name;
        }
    }

    /// <summary>The variant of a bundle that is most wanted; its own name if it has none.</summary>
    public string RemapVariantName(string bundleName, IEnumerable<string> activeVariants)
    {
        if (variants.Length == 0) return bundleName;
        var stem = bundleName.Split('.')[0] + ".";
        if (activeVariants.Select(variant => stem + variant).FirstOrDefault(variants.Contains) is { } best) return best;
        if (variants.FirstOrDefault(name => name.StartsWith(stem, StringComparison.Ordinal)) is not { } any) return bundleName;
        Log.Warn("Ambiguous asset bundle variant chosen because there was no matching active variant: " + any);
        return any;
    }
}
