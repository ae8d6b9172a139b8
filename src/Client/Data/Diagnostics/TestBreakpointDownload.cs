/*
 * Runs one resumable download on a popup. The panel's Opened event or the download button starts
 * Download, which asks the host for the length, then hands a path and an owner object to
 * BreakpointDownloader. mTry is that owner: destroying it aborts the transfer, which happens on
 * disabling and before a new try. The button stays hidden while a try runs, and success or Fail
 * brings it back.
 */
using System.Collections;
using OrvEngine;

namespace OrvGame;

/// <summary>For developers: fetches the host's largest file. Closed in the middle, it goes on from there the next time.</summary>
public sealed class TestBreakpointDownload : UIPopup
{
    public DownloadPanel panel;
    public Button btnClose;

    // The transfer ends with it.
    SceneObject? mTry;

    [DebugCommand("bigdownload", "Fetches the host's whole package, going on after a cut", ClosesConsole = true)]
    public static void Open() => UIManager.Instance.ShowUI<TestBreakpointDownload>();

    protected override void OnCreated()
    {
        base.OnCreated();
        panel.btnLoad.ShowWithFrame(false);
        btnClose.OnClickWithSound(CloseUI);
        panel.btnDownload.OnClickWithSound(() => StartRoutine(Download()));
        panel.Opened += () => StartRoutine(Download());
    }

    protected override void OnDisabled() => mTry?.Destroy();

    IEnumerator Download()
    {
        panel.btnDownload.ShowWithFrame(false);
        panel.Say("checking ...");
        var url = ContentVersionManager.Instance.GetPackageURL();
        string? file = null;
        // The length is part of the name: 1000 bytes give Download/Dunmarch_1000.package, so a
        // package of another length gets a file of its own. After Fail the name is still null,
        // which ends the routine.
        yield return BreakpointDownloader.GetLength(url, length => file = $"Download/Dunmarch_{length}.package", Fail);
        if (file == null) yield break;
        mTry?.Destroy();
        mTry = new("transfer");
        mTry.Transform.SetParent(Transform);
        panel.Say("", file);
        var path = Path.Combine(GameHost.Current.DataFolder, file);
        yield return BreakpointDownloader.DownloadFileSupportBreakPoint(mTry, url, path, panel.ShowProgress, () =>
        {
            panel.ShowProgress(1);
            panel.Say("download completed !!!", file);
            panel.btnDownload.ShowWithFrame(true);
        }, Fail);
    }

    void Fail(string reason)
    {
        panel.Say("download fail, please retry ! ! !", reason);
        panel.btnDownload.ShowWithFrame(true);
    }
}
