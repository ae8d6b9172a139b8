/*
 * Drives a content update in two stages on one popup. Check fills a task manager that OnUpdate
 * advances, and ShowResult offers what is to be fetched; Download then hands over to
 * ContentVersionManager, whose callbacks report back here. One button serves both stages, with the
 * manager's IsCompleted and the failed flag choosing what a press does. Callbacks may come after
 * the screen is gone, so they reach the panel only behind a check of Alive.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>For developers: runs a whole content update, from the question for the version to the last file.</summary>
public sealed class TestDownload : UIPopup
{
    const string DemoScene = "Scenes/town";

    public DownloadPanel panel;
    public Button btnClose;

    /// <summary>
    /// An empty one stands here because OnUpdate calls it even before the first Check.
    /// </summary>
    TaskManager taskManager = new();
    /// <summary>
    /// The first marks a failed download, not a failed check; the second lets progress through to
    /// the panel.
    /// </summary>
    bool failed, mDownloading;

    static ContentVersionManager Content => ContentVersionManager.Instance;

    [DebugCommand("update", "Fetches the content that the host has published", ClosesConsole = true)]
    public static void Open() => UIManager.Instance.ShowUI<TestDownload>();

    protected override void OnCreated()
    {
        base.OnCreated();
        panel.Opened += Check;
        btnClose.OnClickWithSound(CloseUI);
        panel.btnDownload.OnClickWithSound(Download);
        panel.btnLoad.OnClickWithSound(() => MainThread.StartRoutine(LoadAsset.ShowScene(DemoScene, Object)));
    }

    protected override void OnUpdate() => taskManager.Update();

    void Check()
    {
        failed = false;
        Show("checking ...");
        taskManager = new()
        {
            onCompleted = ShowResult, onFailed = reason => Show("check fail, please retry ! ! !", reason, offersDownload: true),
        };
        taskManager.AddTask(new DownloadServerVersionTask(taskManager));
        taskManager.AddTask(new CheckCompareVersionTask(taskManager));
        taskManager.Run();
    }

    // A download goes on when the screen is closed.
    void Show(string status, string reason = "", bool offersDownload = false)
    {
        mDownloading = false;
        if (!Alive) return;
        panel.Say(status, reason);
        panel.btnDownload.ShowWithFrame(offersDownload);
    }

    void ShowResult()
    {
        var package = Content.DownloadPkg;
        if (package.IsEmpty) Complete("no asset to download !");
        else Show("need download some assets !!!",
            $"{Content.serverVersion!.otaVersion}\nFiles: {package.fileNums}, {package.GetSize():F2} MB", offersDownload: true);
    }

    void Download()
    {
        Show("");
        // Read before the reset below, or a retry would look like a first start. Show has to come
        // earlier too, since it clears mDownloading.
        var again = failed;
        (failed, mDownloading) = (false, taskManager.IsCompleted);
        if (!taskManager.IsCompleted) taskManager.Run();
        else if (again) Content.RetryDownloadWhenFailed();
        else
        {
            Content.onDownloadCompleted = () => Complete("download completed !!!");
            Content.onDownloadProgress = ShowProgress;
            Content.onDownloadFail = () =>
            {
                failed = true;
                Show("download fail, please retry ! ! !", Content.LastError, offersDownload: true);
            };
            // The frame of the press has enough to do.
            MainThread.Post(Content.DownLoadInLoading);
        }
    }

    // A queue that has stopped still reports, also after the screen was opened anew, which must not wipe out what it says.
    void ShowProgress(float downloaded, float total, bool completed)
    {
        // 5 of 20 gives 0.25, shown as 25.00%; a total of zero gives 0 instead of a division by
        // zero.
        if (Alive && mDownloading) panel.ShowProgress(total > 0 ? downloaded / total : 0);
    }

    void Complete(string status)
    {
        Assets.DoCompleted();
        Content.DownLoadInBackground();
        Show(status, $"The next start uses {Content.localVersion.otaVersion}.");
        // With nothing to download no progress arrives, so the bar is filled here.
        if (Alive) panel.progress.Value = 1;
    }
}
