using System.Collections;
using OrvEngine;

namespace OrvGame;

/// <summary>Routines that fetch one large file. The transfer ends with the object that it is given.</summary>
public static class BreakpointDownloader
{
    /// <summary>Asks how long a file is; one of the two is called.</summary>
    public static IEnumerator GetLength(string url, Action<long> onKnown, Action<string> onFailed)
    {
        var asking = MainThread.AwaitOutside(Task.Run(() => FileTransfer.LengthAsync(url)));
        yield return Wait.For(() => asking.IsCompleted);
        if (asking.IsCompletedSuccessfully) onKnown(asking.Result);
        else onFailed(asking.Exception?.GetBaseException().Message ?? "The host has fallen silent.");
    }

    /// <summary>Goes on where an earlier try ended. A file that has the host's length already is not fetched again.</summary>
    public static IEnumerator DownloadFileSupportBreakPoint(SceneObject owner, string url, string localPath,
        Action<float>? onProgressUpdateCallback, Action? onCompletedCallback, Action<string> onFailed)
    {
        ExpectedFile? expected = null;
        yield return GetLength(url, length => expected = new(length), onFailed);
        if (expected == null) yield break;
        if (expected.HasLength(localPath))
        {
            onCompletedCallback?.Invoke();
            yield break;
        }
        if (File.Exists(localPath)) PatientFiles.Move(localPath, FileTransfer.PartOf(localPath, expected), overwrite: true);
        yield return Follow(owner, new(url, localPath, expected), onProgressUpdateCallback, onCompletedCallback, onFailed);
    }

    /// <summary>Always from the beginning.</summary>
    public static IEnumerator DownloadFile(SceneObject owner, string url, string localPath, Action? onCompletedCallback,
        Action<string> onFailed)
    {
        yield return Follow(owner, new(url, localPath), null, onCompletedCallback, onFailed);
    }

    static IEnumerator Follow(SceneObject owner, FileTransfer transfer, Action<float>? onProgress, Action? onCompleted,
        Action<string> onFailed)
    {
        owner.Bind(R3.Disposable.Create(transfer.Abort));
        for (var done = false; !done;)
        {
            yield return null;
            done = transfer.Done;
            if (transfer.Progress > 0) onProgress?.Invoke(transfer.Progress);
        }
        if (transfer.Error == null) onCompleted?.Invoke();
        else onFailed(transfer.Error);
    }
}
