using System.IO.Compression;
using OrvEngine;

namespace OrvServer;

/// <summary>
/// The content that clients may fetch: the server's own package until another is published. Earlier versions stay, for clients
/// that are in the middle of one. The server's rules are not touched by any of them.
/// </summary>
sealed class ContentHost
{
    readonly Lock mGate = new();
    readonly PublishedContent mOwn;
    readonly string mFolder;

    public ContentHost(PublishedContent own, GameServerOptions options)
    {
        Current = mOwn = own;
        mFolder = Path.GetFullPath("published", Path.GetFullPath(options.DataFolder));
        try
        {
            if (File.Exists(Pointer)) Current = PublishedContent.Read(FolderOf(File.ReadAllText(Pointer)));
        }
        catch (Exception damage) when (PublishedContent.IsDamage(damage))
        {
            options.Log($"The published content is damaged, so the server's own is offered: {damage.Message}");
        }
    }

    public PublishedContent Current { get; private set; }

    // What was published on top of another package is older than this one.
    string Pointer => Path.Combine(mFolder, $"current-{mOwn.Version}.txt");

    /// <summary>Takes a copy of a packed folder, which clients see only when it is whole.</summary>
    /// <exception cref="Refusal">The folder holds no packed content.</exception>
    public string Publish(string packedFolder)
    {
        lock (mGate)
            try
            {
                var given = PublishedContent.Read(Path.Combine(packedFolder, PublishedContent.PackageFolder));
                var folder = FolderOf(given.Version);
                Directory.CreateDirectory(mFolder);
                if (!Directory.Exists(folder)) Copy(given.Folder, folder);
                File.WriteAllText(Pointer + ".next", given.Version);
                PatientFiles.Move(Pointer + ".next", Pointer, overwrite: true);
                Current = given with { Folder = folder };
                return given.Version;
            }
            catch (Exception fault) when (PublishedContent.IsDamage(fault))
            {
                throw new Refusal($"Nothing was published: {fault.Message.TrimEnd('.')}");
            }
    }

    /// <summary>The file that answers for the path of a web address; null if none does.</summary>
    public string? FileAt(string path)
    {
        var parts = path.Split('/')[1..];
        if (!parts.All(PublishedContent.IsPlain)) return null;
        var file = parts switch
        {
            ["ota", "p2e", _, _, _, "versions.txt" and var name] => Path.Combine(Current.Folder, name),
            ["p2e", "TableConfigs", _, var name] => Path.Combine(Current.Folder, name),
            ["p2e", "AssetBundles", ['V', .. var version], _, .. var names] => Path.Combine([FolderOf(version), .. names]),
            ["p2e", "package"] => Archive(),
            _ => null,
        };
        return File.Exists(file) ? file : null;
    }

    static void Copy(string from, string to)
    {
        foreach (var file in Directory.GetFiles(from, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(to + ".next", Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy, overwrite: true);
        }
        PatientFiles.Do(() => Directory.Move(to + ".next", to));
    }

    string FolderOf(string version) => version == mOwn.Version ? mOwn.Folder : Path.Combine(mFolder, "V" + version);

    // All of the current version in one file, made when it is first asked for.
    string Archive()
    {
        lock (mGate)
        {
            var archive = Path.Combine(Directory.CreateDirectory(mFolder).FullName, $"{Current.Version}.zip");
            if (File.Exists(archive)) return archive;
            using (var next = File.Create(archive + ".next"))
                ZipFile.CreateFromDirectory(Current.Folder, next, CompressionLevel.NoCompression, includeBaseDirectory: false);
            PatientFiles.Move(archive + ".next", archive);
            return archive;
        }
    }
}
