using OrvEngine;

namespace OrvPacker;

/// <summary>
/// Turns authored content and the templates of the screens into the client's package of bundles, and beside it the loose files
/// that the server takes its rules from. A file's place is the end of the address that code asks for, in lower case.
/// </summary>
public static class Packer
{
    const string StampFile = ".stamp";

    static readonly (string Folder, string Pattern)[] SourceFolders = [("content", "*"), ("src/Client", "*.xml")];
    static readonly NamedWaitHandleOptions AllOfThisUser = new() { CurrentUserOnly = true, CurrentSessionOnly = false };

    // Quick when nothing changed; otherwise writes what differs and removes what is gone.
    public static void Pack(string repository, string packedFolder)
    {
        // Of two games that are started together, the second finds the work done.
        using var gate = new Mutex("Dunmarch.Packer", AllOfThisUser);
        try
        {
            gate.WaitOne();
        }
        catch (AbandonedMutexException)
        {
            // Whoever had it was killed; the stamp tells that there is more to do.
        }
        try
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
            PatientFiles.Do(() => File.WriteAllText(stampPath, "unfinished"));
            var wanted = new HashSet<string> { stampPath };
            foreach (var (place, bytes) in Output(repository, sources))
            {
                var path = Path.GetFullPath(place, packedFolder);
                wanted.Add(path);
                if (File.Exists(path) && bytes.AsSpan().SequenceEqual(File.ReadAllBytes(path))) continue;
                Directory.CreateDirectory(Path.GetDirectoryName(path)!);
                // A game that is running keeps the file that it has opened.
                File.WriteAllBytes(path + ".next", bytes);
                PatientFiles.Move(path + ".next", path, overwrite: true);
            }
            foreach (var path in Directory.EnumerateFiles(packedFolder, "*", SearchOption.AllDirectories))
                if (!wanted.Contains(path)) PatientFiles.Delete(path);
            PatientFiles.Do(() => File.WriteAllText(stampPath, stamp));
        }
        finally
        {
            gate.ReleaseMutex();
        }
    }

    public static string FindRepository(string folder)
    {
        for (var at = new DirectoryInfo(folder); at != null; at = at.Parent)
            if (File.Exists(Path.Combine(at.FullName, "Dunmarch.slnx"))) return at.FullName;
        throw new DirectoryNotFoundException($"Neither packed content nor a repository lies around {folder}.");
    }

    static IEnumerable<(string Place, byte[] Bytes)> Output(string repository, List<string> sources)
    {
        var content = new Content(repository);
        var tables = new TableSet(content);
        var copied = from source in sources
                     let place = PlaceOf(source)
                     where place != null
                     select (Place: place, Bytes: File.ReadAllBytes(Path.Combine(repository, source)));
        var files = new SortedDictionary<string, byte[]>(StringComparer.Ordinal);
        foreach (var (place, bytes) in copied.Concat(PackedFiles.Make(content, tables)))
            if (!files.TryAdd(place, bytes)) throw new ContentException(place, 1, "Two sources make this file.");
        return files.Where(file => IsRule(file.Key)).Select(file => (file.Key, file.Value))
            .Concat(Package.Make(files, tables).Select(file => ($"{ContentStore.PackageFolder}/{file.Name}", file.Bytes)));
    }

    static bool IsRule(string place) => place.StartsWith("text/", StringComparison.Ordinal) || !place.Contains('/');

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

    static List<string> Sources(string repository) =>
    [
        .. SourceFolders.Select(at => (Path: Path.Combine(repository, at.Folder), at.Pattern))
            .Where(folder => Directory.Exists(folder.Path))
            .SelectMany(folder => Directory.EnumerateFiles(folder.Path, folder.Pattern, SearchOption.AllDirectories))
            .Select(path => Path.GetRelativePath(repository, path).Replace('\\', '/'))
            .Where(path => !path.Contains("/obj/") && !path.Contains("/bin/"))
            .Order(StringComparer.Ordinal),
    ];

    // Changes with every source, and with the packer itself.
    static string StampOf(string repository, List<string> sources) =>
        $"{typeof(Packer).Module.ModuleVersionId} {typeof(BundleFile).Module.ModuleVersionId}\n"
        + string.Join('\n', sources.Select(source =>
        {
            var file = new FileInfo(Path.Combine(repository, source));
            return $"{source} {file.Length} {file.LastWriteTimeUtc.Ticks}";
        }));
}
