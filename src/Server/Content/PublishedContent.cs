using System.Text.Json;
using System.Text.RegularExpressions;

namespace OrvServer;

/// <summary>A folder of bundles, lists and tables as the packer has written it, and the versions that it names.</summary>
/// <param name="Tables">By A/B group, each as the client finds it in the name of the group's table file.</param>
sealed partial record PublishedContent(string Folder, string Version, IReadOnlyDictionary<int, string> Tables)
{
    /// <summary>Below a packed folder.</summary>
    public const string PackageFolder = "AssetBundles";

    const int Groups = 3;

    public static bool IsDamage(Exception fault) => fault is IOException or UnauthorizedAccessException or InvalidDataException
        or JsonException or KeyNotFoundException or InvalidOperationException or ArgumentException;

    /// <summary>A name that stays in the folder that it is joined to.</summary>
    public static bool IsPlain(string name) => PlainPattern().IsMatch(name);

    /// <summary>Throws what <see cref="IsDamage"/> knows.</summary>
    public static PublishedContent Read(string folder)
    {
        using var versions = JsonDocument.Parse(File.ReadAllBytes(Path.Combine(folder, "versions.txt")));
        using var tables = JsonDocument.Parse(File.ReadAllBytes(Path.Combine(folder, "tableVersion.txt")));
        return new(Path.GetFullPath(folder), Name(versions, "otaVersion"),
            Enumerable.Range(0, Groups).ToDictionary(group => group, group => Name(tables, $"group{group}Md5")));

        static string Name(JsonDocument file, string field) =>
            file.RootElement.GetProperty(field).GetString() is { } name && IsPlain(name) ? name
                : throw new InvalidDataException($"{field} is no version");
    }

    [GeneratedRegex(@"\A[A-Za-z0-9_][A-Za-z0-9_.-]*\z")]
    private static partial Regex PlainPattern();
}
