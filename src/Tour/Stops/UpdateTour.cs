/*
 * Tries the download forms and the restart prompt against a server whose content changes during
 * the walk. Content looks before anything is published, publishes, spoils the bundle to see the
 * download fail, and restores it to see the same button succeed. Publishing and file work pass
 * through AtTheHost, so a walk goes on only when they are done.
 */
using OrvEngine;

namespace OrvTour;

/// <summary>The developers' trials of downloads, and what a player sees of new content.</summary>
sealed class UpdateTour : Tour
{
    const int News = 2_500_000;

    public void Content()
    {
        AtHome(clearedLevels: 4);
        TestDownload.Open();
        this.UntilDownloadSays("no asset");
        See<TestDownload>("Nothing");
        Press("btnLoad");
        Play(4);
        Press("btnClose");

        Publish();
        TestDownload.Open();
        this.UntilDownloadSays("need download");
        See<TestDownload>("Found");

        var file = Path.Combine(Folder, "server/published", "V" + PreparedUpdate.Version, PreparedUpdate.Bundle);
        byte[] whole = [];
        AtTheHost(() =>
        {
            whole = File.ReadAllBytes(file);
            // The zeros keep the file's length, so a check of the size alone would not notice
            // them. The true bytes stay in `whole` for the repair.
            File.WriteAllBytes(file, new byte[whole.Length]);
        });
        Expect("Its digest is wrong");
        Press("btnDownload");
        this.UntilDownloadSays("download fail");
        See<TestDownload>("Failed");
        AtTheHost(() => File.WriteAllBytes(file, whole));
        Press("btnDownload");
        this.UntilDownloadSays("download completed");
        See<TestDownload>("Completed");
    }

    public void Package()
    {
        AtHome(clearedLevels: 4);
        TestBreakpointDownload.Open();
        this.UntilDownloadSays("download completed");
        See<TestBreakpointDownload>();
    }

    public void RestartPrompt()
    {
        AtHome(clearedLevels: 4);
        Publish();
        NetworkConnectionManager.Instance.CloseWebSocket();
        See<ConfirmationUI>();
        Press("rightBtn");
        Until<LoadingContainer>();
        UntilHome();
    }

    void Publish() =>
        AtTheHost(() => Server.Publish(PreparedUpdate.Make(Venue.ContentFolder, Path.Combine(Folder, "newer"), News)));

    // What the publisher does is no work of the game's thread.
    void AtTheHost(Action work)
    {
        var working = MainThread.AwaitOutside(Task.Run(work));
        // A task that has failed is completed too, so work that throws ends this loop as well and
        // cannot hold the walk here.
        Until(() => working.IsCompleted);
        Wait(() => working);
    }
}
