namespace OrvPacker;

/// <summary>
/// Turns authored content and the templates of the screens into the folder that the client reads. There, a file's place is the
/// end of the address that code asks for, in lower case.
/// </summary>
public static class Packer
{
    const string StampFile = ".stamp";

    static readonly Lock Gate = new();

    // Quick when nothing changed; otherwise writes what differs and removes what is gone.
    public static void Pack(string repository, string packedFolder)
    {
        lock (Gate)
        {
            packedFolder = Path.GetFullPath(packedFolder);
            var sources = Sources(repository);
            var stamp = StampOf(repository, sources);
            var stampPath = Path.Combine(packedFolder, StampFile);
            if (File.Exists(stampPath) && File.ReadAllText(stampPath) == stamp) return;

            // Whatever else lies in the folder is deleted below, so it has to be one of ours.
            Directory.CreateDirectory(packedFolder);
            if (!File.Exists(stampPath) && Directory.EnumerateFileSystemEntries(packedFolder).Any())
                throw new IOException($"{packedFolder} holds other files. Name an empty folder.");
            File.WriteAllText(stampPath, "unfinished");
            var wanted = new HashSet<string> { stampPath };
            var bundles = new BundleList();
            foreach (var (place, bytes) in Files(repository, sources).Concat(bundles.Write()))
            {
                bundles.Add(place, bytes);
                var path = Path.GetFullPath(place, packedFolder);
                if (!wanted.Add(path)) throw new ContentException(place, 1, "Two sources make this file.");
                if (File.Exists(path) && bytes.AsSpan().SequenceEqual(File.ReadAllBytes(path))) continue;
                Directory.CreateDirectory(Path.GetDirectoryName(path)!);
                File.WriteAllBytes(path, bytes);
            }
            foreach (var path in Directory.EnumerateFiles(packedFolder, "*", SearchOption.AllDirectories))
                if (!wanted.Contains(path)) File.Delete(path);
            File.WriteAllText(stampPath, stamp);
        }
    }

    public static string FindRepository(string folder)
    {
        for (var at = new DirectoryInfo(folder); at != null; at = at.Parent)
            if (File.Exists(Path.Combine(at.FullName, "Dunmarch.slnx"))) return at.FullName;
        throw new DirectoryNotFoundException($"Neither packed content nor a repository lies around {folder}.");
    }

    static IEnumerable<(string Place, byte[] Bytes)> Files(string repository, List<string> sources)
    {
        foreach (var source in sources)
            if (PlaceOf(source) is { } place) yield return (place, File.ReadAllBytes(Path.Combine(repository, source)));
        foreach (var file in PackedFiles.Make(new Content(repository))) yield return file;
    }

    // Where a source is copied to as it is; null when something else is made of it.
    static string? PlaceOf(string source)
    {
        var parts = source.ToLowerInvariant().Split('/');
        return parts switch
        {
            ["content", "tables" or "texts" or "levels" or "units", ..] => null,
            ["content", "abilities", var file] => "text/abilities/" + file,
            ["content", .. var rest] => string.Join('/', rest),
            [.., "pieces", var file] => "pieces/" + file,
            [.., var file] => "ui/" + file,
            _ => null,
        };
    }

    static List<string> Sources(string repository)
    {
        var files = new[] { ("content", "*"), ("src/Client", "*.xml") }
            .Where(at => Directory.Exists(Path.Combine(repository, at.Item1)))
            .SelectMany(at => Directory.EnumerateFiles(Path.Combine(repository, at.Item1), at.Item2, SearchOption.AllDirectories))
            .Select(path => Path.GetRelativePath(repository, path).Replace('\\', '/'))
            .Where(path => !path.Contains("/obj/") && !path.Contains("/bin/"))
            .ToList();
        files.Sort(StringComparer.Ordinal);
        return files;
    }

    // Changes with every source, and with the packer itself.
    static string StampOf(string repository, List<string> sources) =>
        typeof(Packer).Module.ModuleVersionId + "\n" + string.Join('\n', sources.Select(source =>
        {
            var file = new FileInfo(Path.Combine(repository, source));
            return $"{source} {file.Length} {file.LastWriteTimeUtc.Ticks}";
        }));
}
