namespace OrvGame;

/// <summary>Advances every download queue once a frame, until it has nothing left to fetch.</summary>
public sealed class DownloadFileSystem : ComponentSingleton<DownloadFileSystem>
{
    readonly List<DownloadFileManager> mManagers = new(4);

    /// <summary>A queue without files is not taken, and so never calls back.</summary>
    public void Register(DownloadFileManager manager)
    {
        if (manager.GetTaskCount() > 0 && !mManagers.Contains(manager)) mManagers.Add(manager);
    }

    /// <summary>Joins those who wait for the file of this address; false when no queue holds it.</summary>
    public bool AddCallback(string url, Action<DownLoadFileTask> callback)
    {
        var task = mManagers.Select(manager => manager.GetTask(url)).FirstOrDefault(found => found != null);
        task?.downCompletedCallBack += callback;
        return task != null;
    }

    public void Clear()
    {
        foreach (var manager in mManagers) manager.Clear();
    }

    // A callback may register another queue.
    protected override void OnUpdate()
    {
        for (var i = 0; i < mManagers.Count; i++)
        {
            mManagers[i].Update();
            if (mManagers[i].IsIdle) mManagers.RemoveAt(i--);
        }
    }

    protected override void OnDestroyed()
    {
        Clear();
        base.OnDestroyed();
    }
}
