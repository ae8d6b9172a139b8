using OrvEngine;

namespace OrvGame;

/// <summary>A step of a content update.</summary>
public abstract class UpdateTask(TaskManager manager)
{
    public bool IsCompleted { get; private set; }

    protected static ContentVersionManager Content => ContentVersionManager.Instance;

    public abstract void Run();

    protected void OnSucceed() => IsCompleted = true;

    protected void OnFailed() => OnFailed(Content.LastError);

    protected void OnFailed(string reason) => manager.onFailed(reason);
}

/// <summary>Asks the host which version is published, and the account service which data tables go with it.</summary>
public sealed class DownloadServerVersionTask(TaskManager manager) : UpdateTask(manager)
{
    public override void Run() => Content.DownloadServerVersion(() => LoadingDataProxy.Instance.GetServerList(reply =>
    {
        Content.SetServerTables(reply.TableVersion);
        OnSucceed();
    }, OnFailed), OnFailed);
}

/// <summary>Finds out what of the published version is missing here.</summary>
public sealed class CheckCompareVersionTask(TaskManager manager) : UpdateTask(manager)
{
    public override void Run()
    {
        if (Content.CheckOtaNeedUpdate()) Content.DownloadOtaVersionList(Compare, OnFailed);
        else Compare();
    }

    void Compare() => MainThread.StartRoutine(Content.CheckAssetCompleted(OnSucceed, OnFailed));
}
