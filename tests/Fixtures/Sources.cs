namespace OrvTests;

/// <summary>The repository's own files, for tests that read code.</summary>
static class Sources
{
    /// <summary>Paths from the repository's root, written with "/" on every system.</summary>
    public static IEnumerable<string> Files(string folder, string pattern) => Directory
        .EnumerateFiles(Path.Combine(PackedContent.Repository, folder), pattern, SearchOption.AllDirectories)
        .Select(path => Path.GetRelativePath(PackedContent.Repository, path).Replace('\\', '/'))
        .Where(path => !path.Contains("/bin/") && !path.Contains("/obj/"));

    /// <summary>Every line of those files, with its place as "file:line".</summary>
    public static IEnumerable<(string Place, string Line)> Lines(string folder, string pattern) =>
        from file in Files(folder, pattern)
        from line in File.ReadLines(Path.Combine(PackedContent.Repository, file)).Index()
        select ($"{file}:{line.Index + 1}", line.Item);
}
