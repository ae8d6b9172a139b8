using OrvPacker;
using OrvServer;

[assembly: AssemblyFixture(typeof(OrvTests.PackedContent))]

namespace OrvTests;

/// <summary>The game's content as it is now, packaged once for all tests of a run.</summary>
public sealed class PackedContent : IDisposable
{
    public PackedContent()
    {
        Packer.Pack(Repository, Folder);
        ServerTables = ServedTables.Load(Folder);
        // For tests that look something up without starting a client.
        TableManager.LoadTablePackagedAsset(File.ReadAllBytes(Path.Combine(Folder, PackedFiles.TablesOf(0))));
    }

    internal static ServedTables ServerTables { get; private set; } = null!;

    public static string Repository { get; } = Packer.FindRepository(AppContext.BaseDirectory);

    public static string Folder { get; } = Directory.CreateTempSubdirectory("dunmarch-content-").FullName;

    public void Dispose() => Directory.Delete(Folder, recursive: true);
}
