using System.Text.Json;
using System.Text.RegularExpressions;
using OrvEngine;

namespace OrvGame;

/// <summary>Names of files. What a host says becomes part of a path only if it can't lead out of the folder.</summary>
public static partial class ContentNames
{
    /// <summary>"hero_1.ab" of the hash 9f3c is "hero_1-9f3c.ab", so that versions can lie side by side.</summary>
    public static string Downloaded(string bundle, string hash) =>
        (Path.GetExtension(bundle) == BundleFile.Extension ? Path.ChangeExtension(bundle, null) : bundle)
        + $"-{hash}{BundleFile.Extension}";

    /// <summary>Name, length and digest of a group's data tables; null for a version that is not "digest_size".</summary>
    public static (string Name, ExpectedFile File)? Tables(int group, string? version) =>
        TableVersionPattern().Match(version ?? "").Groups is [{ Success: true }, var digest, var size]
            ? ($"DMTableConfig{group}_{version}.bytes", new(long.Parse(size.Value), digest.Value))
            : null;

    public static bool IsPlain(string? name) => name != null && PlainPattern().IsMatch(name);

    public static void CheckBundle(string name) => Check(name.Split('/').All(IsPlain), name);

    public static void CheckDigest(string digest) => Check(digest != "" && digest.All(char.IsAsciiHexDigit), digest);

    public static void CheckVersion(string? version) => Check(IsPlain(version), version);

    static void Check(bool isSafe, string? name)
    {
        if (!isSafe) throw new JsonException($"No file may be named after \"{name}\".");
    }

    [GeneratedRegex(@"\A[A-Za-z0-9_][A-Za-z0-9_.-]{0,99}\z")]
    private static partial Regex PlainPattern();

    [GeneratedRegex(@"\A([0-9A-F]{16,32})_([0-9]{1,10})\z")]
    private static partial Regex TableVersionPattern();
}
