namespace OrvGame;

/// <summary>What is known of a file before it has come.</summary>
/// <param name="Digest">Of the whole file; empty when only its length is known.</param>
public sealed record ExpectedFile(long Length, string Digest = "")
{
    /// <summary>Bundles go by their SHA-256, which is twice as long as any MD5 text.</summary>
    const int Sha256Digits = 64;

    public bool IsMetBy(string path)
    {
        if (!HasLength(path)) return false;
        if (Digest == "") return true;
        if (Digest.Length != Sha256Digits) return CommonUtils.GetFileMd5(path) == Digest;
        using var file = File.OpenRead(path);
        return Convert.ToHexStringLower(System.Security.Cryptography.SHA256.HashData(file)) == Digest;
    }

    public bool HasLength(string path) => new FileInfo(path) is { Exists: true } file && file.Length == Length;
}
