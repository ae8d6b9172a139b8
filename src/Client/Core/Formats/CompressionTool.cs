using System.IO.Compression;

namespace OrvSDK;

/// <summary>Packs and unpacks files and bytes with gzip.</summary>
public static class CompressionTool
{
    public static void CompressFile(string originFilePath, string outFilePath) =>
        File.WriteAllBytes(outFilePath, Compress(originFilePath));

    public static void DecompressFile(string originFilePath, string outFilePath) =>
        File.WriteAllBytes(outFilePath, DecompressBytes(File.ReadAllBytes(originFilePath)).ToArray());

    /// <summary>The unpacked bytes, to be read from their beginning.</summary>
    public static MemoryStream DecompressBytes(byte[] origin)
    {
        using var packed = new GZipStream(new MemoryStream(origin), CompressionMode.Decompress);
        var bytes = new MemoryStream();
        packed.CopyTo(bytes);
        bytes.Position = 0;
        return bytes;
    }

    public static byte[] Compress(string originFilePath)
    {
        using var packed = new MemoryStream();
        using (var zip = new GZipStream(packed, CompressionMode.Compress, leaveOpen: true))
            zip.Write(File.ReadAllBytes(originFilePath));
        return packed.ToArray();
    }
}
