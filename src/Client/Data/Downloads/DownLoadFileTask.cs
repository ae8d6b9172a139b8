namespace OrvGame;

/// <summary>One file of a download queue.</summary>
/// <param name="bundleName">The name by which its state is looked up.</param>
/// <param name="hash">For whoever hears of its arrival.</param>
public sealed class DownLoadFileTask(string bundleName, string url, string targetPath, string hash = "")
{
    public string bundleName { get; } = bundleName;
    public string url { get; } = url;
    public string targetPath { get; } = targetPath;
    public string hash { get; } = hash;

    /// <summary>Lets the file be checked, and continued after a cut.</summary>
    public ExpectedFile? Expected { get; init; }

    /// <summary>The limit for a file of which nothing is expected.</summary>
    public long MostBytes { get; init; } = long.MaxValue;

    /// <summary>Called for each try that comes to nothing.</summary>
    public Action? downFailCallBack { get; set; }

    public Action<DownLoadFileTask>? downCompletedCallBack { get; set; }

    /// <summary>The farthest that any try has come, from 0 to 1.</summary>
    public float downloadProgress { get; internal set; }
}

public enum AssetDownloadState { Pending, Downloading, DownloadCompleted }
