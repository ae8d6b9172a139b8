using System.Buffers.Binary;
using System.Reflection;
using System.Security.Cryptography;
using System.Text;
using Microsoft.Win32.SafeHandles;

namespace OrvEngine;

/// <summary>
/// An archive of content: a mark, the length of the index, the index, the files. Index and files are sealed one by one, so
/// each is read without the others, and damage shows. The key comes with the program: it keeps nothing from a player.
/// </summary>
public sealed class BundleFile : IDisposable
{
    public const string Extension = ".ab";

    const int HeadSize = 8, NonceSize = 12, TagSize = 16, SealSize = NonceSize + TagSize;

    readonly Dictionary<string, (string Name, long Start, int Length)> mEntries = [];
    readonly SafeFileHandle mFile;
    readonly AesGcm mCipher = NewCipher();

    /// <exception cref="InvalidDataException">It is no bundle, or one of another build.</exception>
    public BundleFile(string path)
    {
        Path = path;
        // The packer may put a new file in its place while a game reads this one.
        mFile = File.OpenHandle(path, share: FileShare.Read | FileShare.Delete);
        try
        {
            ReadIndex();
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    /// <summary>Sixteen letters and digits: the build's property "BundleKey".</summary>
    public static string EncryptKey { get; } = typeof(BundleFile).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>()
        .Single(setting => setting.Key == "BundleKey").Value!;

    public string Path { get; }

    /// <summary>Of its files, in the spelling of <see cref="ContentStore.Place"/>.</summary>
    public IEnumerable<string> Places => mEntries.Keys;

    static ReadOnlySpan<byte> Mark => "DMB1"u8;

    /// <summary>The same files always make the same bytes.</summary>
    public static byte[] Write(IReadOnlyList<(string Name, byte[] Bytes)> files)
    {
        using var cipher = NewCipher();
        var index = Encoding.UTF8.GetBytes(string.Join('\n', files.Select(file => $"{file.Bytes.Length} {file.Name}")));
        byte[][] blocks = [index, .. files.Select(file => file.Bytes)];
        var bundle = new byte[HeadSize + blocks.Sum(block => SealSize + block.Length)];
        Mark.CopyTo(bundle);
        BinaryPrimitives.WriteInt32LittleEndian(bundle.AsSpan(Mark.Length), index.Length);
        var rest = bundle.AsSpan(HeadSize);
        foreach (var block in blocks)
        {
            // Taken from the content, a nonce comes again only with the same content.
            SHA256.HashData(block).AsSpan(0, NonceSize).CopyTo(rest);
            cipher.Encrypt(rest[..NonceSize], block, rest.Slice(SealSize, block.Length), rest[NonceSize..SealSize]);
            rest = rest[(SealSize + block.Length)..];
        }
        return bundle;
    }

    /// <summary>The file's name as it was packed, with folder and extension.</summary>
    public string NameOf(string place) => mEntries[place].Name;

    /// <summary>The file at this place, or else one of the same name in any folder; null if missing or damaged.</summary>
    public byte[]? Read(string address)
    {
        var place = ContentStore.Place(address);
        if (!mEntries.TryGetValue(place, out var entry))
        {
            var name = System.IO.Path.GetFileName(place);
            if (Places.FirstOrDefault(known => System.IO.Path.GetFileName(known) == name) is not { } other) return null;
            entry = mEntries[other];
        }
        try
        {
            return Unseal(entry.Start, entry.Length);
        }
        catch (InvalidDataException damage)
        {
            Log.Error($"{entry.Name}: {damage.Message}");
            return null;
        }
    }

    public string? ReadText(string address) =>
        Read(address) is { } bytes ? Encoding.UTF8.GetString(bytes).TrimStart('\uFEFF') : null;

    public void Dispose()
    {
        mFile.Dispose();
        mCipher.Dispose();
    }

    static AesGcm NewCipher() => new(Encoding.ASCII.GetBytes(EncryptKey), TagSize);

    void ReadIndex()
    {
        Span<byte> head = stackalloc byte[HeadSize];
        if (RandomAccess.Read(mFile, head, 0) < HeadSize || !head.StartsWith(Mark)) throw Damaged();
        var indexLength = BinaryPrimitives.ReadInt32LittleEndian(head[Mark.Length..]);
        var index = Encoding.UTF8.GetString(Unseal(HeadSize, indexLength));
        long start = HeadSize + SealSize + indexLength;
        foreach (var line in index.Split('\n', StringSplitOptions.RemoveEmptyEntries))
        {
            if (line.Split(' ', 2) is not [var size, var name] || !int.TryParse(size, out var length) || length < 0)
                throw Damaged();
            mEntries[ContentStore.Place(name)] = (name, start, length);
            start += (long)SealSize + length;
        }
        if (start != RandomAccess.GetLength(mFile)) throw Damaged();
    }

    byte[] Unseal(long start, int length)
    {
        if (length < 0 || start + SealSize + length > RandomAccess.GetLength(mFile)) throw Damaged();
        Span<byte> seal = stackalloc byte[SealSize];
        var bytes = new byte[length];
        RandomAccess.Read(mFile, seal, start);
        RandomAccess.Read(mFile, bytes, start + SealSize);
        try
        {
            lock (mCipher) mCipher.Decrypt(seal[..NonceSize], bytes, seal[NonceSize..], bytes);
            return bytes;
        }
        catch (AuthenticationTagMismatchException)
        {
            throw Damaged();
        }
    }

    InvalidDataException Damaged() => new($"{Path} is damaged.");
}
