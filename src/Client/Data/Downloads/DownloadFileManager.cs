using OrvEngine;

namespace OrvGame;

/// <summary>A queue of files, of which a few come at a time. Its sixth failure, of whichever file, stops it.</summary>
public sealed class DownloadFileManager
{
    public const int FAIL_COUNT = 6;

    const int MaxParallelQuantity = 6;
    const float SecondsBetweenTries = 1, Megabyte = 1 << 20;

    readonly List<(DownLoadFileTask Task, FileTransfer Request)> downLoadWorkers = new(MaxParallelQuantity);
    Queue<DownLoadFileTask> taskQueues = [];
    int failCount;
    bool interrupted;
    long downloadedBytes, downloadedBytesShow;
    double mNextTry;

    public Action? onDownloadCompleted { get; set; }

    /// <summary>In every step: megabytes that have come, megabytes of all, and whether that was the last step.</summary>
    public Action<float, float, bool>? onDownloadProgress { get; set; }

    /// <summary>The queue has stopped, and none of its requests runs any more.</summary>
    public Action? onDownloadFail { get; set; }

    /// <summary>In megabytes; the owner knows it.</summary>
    public float TotalSize { get; set; }

    public bool SwitchOn { get; set; } = true;

    public bool Completed { get; private set; }

    /// <summary>The file that failed last, and why.</summary>
    public string LastError { get; private set; } = "";

    /// <summary>Nothing waits and nothing runs.</summary>
    public bool IsIdle => taskQueues.Count == 0 && downLoadWorkers.Count == 0;

    public void AddTask(DownLoadFileTask task) => taskQueues.Enqueue(task);

    public void InitTaskQueue(Queue<DownLoadFileTask> tasks) => taskQueues = tasks;

    /// <summary>Of those that wait.</summary>
    public int GetTaskCount() => taskQueues.Count;

    public DownLoadFileTask? GetTask(string url) =>
        taskQueues.Concat(downLoadWorkers.Select(worker => worker.Task)).FirstOrDefault(task => task.url == url);

    public AssetDownloadState CheckAssetDownloadCompleted(string bundleName) =>
        taskQueues.Any(task => task.bundleName == bundleName) ? AssetDownloadState.Pending
        : downLoadWorkers.Exists(worker => worker.Task.bundleName == bundleName) ? AssetDownloadState.Downloading
        : AssetDownloadState.DownloadCompleted;

    /// <summary>Requests that run are not touched.</summary>
    public void Reset()
    {
        RetryWhenFailed();
        (Completed, TotalSize, downloadedBytes, downloadedBytesShow) = (false, 0, 0, 0);
        taskQueues.Clear();
    }

    public void RetryWhenFailed() => (interrupted, failCount) = (false, 0);

    public void Pause() => interrupted = true;

    /// <summary>Gives up all files, without a word to the owner.</summary>
    public void Clear()
    {
        PutBackRunning();
        taskQueues.Clear();
        (onDownloadProgress, onDownloadFail) = (null, null);
    }

    public void Update()
    {
        if (!SwitchOn || Completed) return;
        var (running, anyEnded) = (0L, false);
        for (var i = 0; i < downLoadWorkers.Count; i++)
        {
            var (task, request) = downLoadWorkers[i];
            var done = request.Done;
            task.downloadProgress = Math.Max(task.downloadProgress, request.Progress);
            if (!done)
            {
                running += request.Received;
                continue;
            }
            downLoadWorkers.RemoveAt(i--);
            anyEnded = true;
            if (request.Error != null) Fail(task, request.Error);
            else if (!Arrive(task, request.Received)) return;
        }
        downloadedBytesShow = Math.Max(downloadedBytesShow, downloadedBytes + running);
        if (anyEnded) CheckDownloadOver();
        onDownloadProgress?.Invoke(downloadedBytesShow / Megabyte, TotalSize, Completed);
        if (!interrupted && Time.RealNow >= mNextTry) StartRequests();
    }

    void Fail(DownLoadFileTask task, string reason)
    {
        LastError = $"{task.bundleName}: {reason}";
        Log.Warn($"{task.url}: {reason}");
        PutBack(task);
        interrupted |= ++failCount >= FAIL_COUNT;
        mNextTry = Time.RealNow + SecondsBetweenTries;
    }

    // False when the queue turns out to be stopped; everything waits again then.
    bool Arrive(DownLoadFileTask task, long bytes)
    {
        try
        {
            task.downCompletedCallBack?.Invoke(task);
        }
        catch (Exception fault)
        {
            Log.Error(fault);
            (LastError, interrupted) = ($"{task.bundleName}: {fault.Message}", true);
        }
        if (!interrupted)
        {
            downloadedBytes += bytes;
            return true;
        }
        PutBack(task);
        PutBackRunning();
        onDownloadFail?.Invoke();
        return false;
    }

    void PutBack(DownLoadFileTask task)
    {
        taskQueues.Enqueue(task);
        task.downFailCallBack?.Invoke();
    }

    void PutBackRunning()
    {
        foreach (var (task, request) in downLoadWorkers)
        {
            request.Abort();
            taskQueues.Enqueue(task);
        }
        downLoadWorkers.Clear();
    }

    void CheckDownloadOver()
    {
        if (downLoadWorkers.Count > 0) return;
        if (interrupted) onDownloadFail?.Invoke();
        else if (taskQueues.Count == 0)
        {
            Completed = true;
            onDownloadCompleted?.Invoke();
        }
    }

    // The bound shrinks with every start, so a step fills half of the free places.
    void StartRequests()
    {
        for (var started = 0; started < Math.Min(taskQueues.Count, MaxParallelQuantity - downLoadWorkers.Count); started++)
        {
            var task = taskQueues.Dequeue();
            downLoadWorkers.Add((task, new(task.url, task.targetPath, task.Expected, task.MostBytes)));
        }
    }
}
