namespace OrvGame;

/// <summary>A file of newer content. Without an address of its own it lies where all bundles do.</summary>
public sealed record DownloadPkg(string asset, string hashValue, ExpectedFile File, string downloadURL = "");

/// <summary>Files that are fetched together.</summary>
public sealed class DownloadPkgInfo
{
    public List<DownloadPkg> AssetsList { get; } = [];

    public int fileNums => AssetsList.Count;

    /// <summary>Bytes of all files.</summary>
    public long length { get; private set; }

    public bool IsEmpty => fileNums == 0;

    public void AddOneAsset(string asset, string hashValue, ExpectedFile file, string downloadURL = "")
    {
        AssetsList.Add(new(asset, hashValue, file, downloadURL));
        length += file.Length;
    }

    /// <summary>In megabytes.</summary>
    public float GetSize() => length / 1024f / 1024f;
}
