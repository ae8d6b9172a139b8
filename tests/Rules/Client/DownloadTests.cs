/*
 * Downloads a file of 1000 bytes from hosts that answer wrongly on purpose and checks what lies on
 * disk afterwards. A FaultyHost takes a function that turns a request into a reply, and records in
 * Asked the offsets at which the requests began, so a test can tell a resumed download from one
 * that began anew. Transfers, queues and downloaders do their work while mStage.Until waits for a
 * condition. The collection keeps these tests from running beside others that use the same static
 * instances, such as DownloadFileSystem.Instance.
 */
using System.Security.Cryptography;
using OrvEngine;
using static OrvTests.FaultyHost;

namespace OrvTests;

/// <summary>Single files and queues of them, from hosts that misbehave.</summary>
[Collection("host")]
public sealed class DownloadTests : IDisposable
{
    const int Held = 400;

    /// <summary>
    /// The values repeat after 251 bytes, and 200, 400 and 600 are no multiples of 251, so bytes
    /// that land at a wrong offset change the content and its digest.
    /// </summary>
    static readonly byte[] sFile = [.. Enumerable.Range(0, 1000).Select(number => (byte)(number % 251))];
    static readonly ExpectedFile sExpected = new(sFile.Length, Convert.ToHexStringLower(SHA256.HashData(sFile)));

    readonly EngineStage mStage = new();

    string Target => Path.Combine(mStage.Folder, "file");

    public void Dispose() => mStage.Dispose();

    /// <summary>
    /// Columns are the host, the bytes already held, the offsets asked for, a part of the error,
    /// and the bytes still held at the end. "wrong offset" is asked for 400, answers from 200 and
    /// is asked again from 0, where half of 0 is right; "cuts" adds 100 bytes to 400 and keeps 500
    /// for a later try. A wrong length or digest leaves nothing to resume from, while a 404 leaves
    /// the 400 bytes alone.
    /// </summary>
    [Theory]
    [InlineData("sound", Held, "400", null, 0)]
    [InlineData("sound", 1000, "", "digest", 0)] // what is held of that length is not the file
    [InlineData("sound", 1200, "0", null, 0)]
    [InlineData("knows no ranges", Held, "400", null, 0)]
    [InlineData("wrong offset", Held, "400 0", null, 0)]
    [InlineData("refuses ranges", Held, "400 0", null, 0)]
    [InlineData("cuts", Held, "400", "cut off", 500)]
    [InlineData("too long", 0, "0", "too long", 0)]
    [InlineData("other bytes", Held, "400", "digest", 0)]
    [InlineData("has none", Held, "400", "404", Held)]
    public void A_file_gets_its_name_only_when_it_is_whole(string host, int held, string askedFrom, string? error, int kept)
    {
        using var web = new FaultyHost((_, from) => host switch
        {
            "knows no ranges" => Reply.From(sFile, 0),
            "wrong offset" => Reply.From(sFile, from / 2),
            "refuses ranges" when from > 0 => new(416, []),
            "cuts" => Reply.From(sFile, from) with { CutAfter = 100 },
            "too long" => Reply.From([.. sFile, 0], from),
            "other bytes" => Reply.From(new byte[sFile.Length], from),
            "has none" => new(404, []),
            _ => Reply.From(sFile, from),
        });
        var part = FileTransfer.PartOf(Target, sExpected);
        // Only 400 held bytes are a true beginning of the file; the other lengths are zeros, so
        // 1000 of them have the right length and the wrong digest, which is found without a
        // request.
        File.WriteAllBytes(part, held == Held ? sFile[..held] : new byte[held]);
        var transfer = new FileTransfer(web.Address + "/file", Target, sExpected);
        Assert.True(mStage.Until(() => transfer.Done));

        Assert.Equal(askedFrom, string.Join(' ', web.Asked.Select(asked => asked.From)));
        if (error == null) Assert.Equal(sFile, File.ReadAllBytes(Target));
        else Assert.Contains(error, transfer.Error);
        Assert.Equal((error == null, kept), (File.Exists(Target), File.Exists(part) ? new FileInfo(part).Length : 0));
    }

    /// <summary>
    /// A failing host or disk is tried FAIL_COUNT times, but a callback that throws counts as one
    /// failure and stops the queue at once.
    /// </summary>
    [Theory]
    [InlineData("host", DownloadFileManager.FAIL_COUNT)]
    [InlineData("disk", DownloadFileManager.FAIL_COUNT)]
    [InlineData("callback", 1)]
    public void A_queue_stops_says_so_once_and_goes_on_when_it_is_told(string? faulty, int tries)
    {
        // The reply reads the parameter anew at each request, so setting it to null further down
        // heals the host and the callback.
        using var web = new FaultyHost((_, _) => new(faulty == "host" ? 500 : 200, sFile));
        if (faulty == "disk") File.WriteAllText(Target, "lies where the folder should be");
        var (failures, log) = (new List<double>(), new List<string>());
        var queue = new DownloadFileManager
        {
            onDownloadFail = () => log.Add("stopped"),
            onDownloadCompleted = () => log.Add("completed"),
            onDownloadProgress = (megabytes, _, last) => log.AddRange(last ? [$"{megabytes * (1 << 20)}"] : []),
        };
        queue.AddTask(new("a", web.Address + "/a", Path.Combine(Target, "a"))
        {
            downFailCallBack = () => failures.Add(Time.RealNow),
            downCompletedCallBack = _ => ArgumentOutOfRangeException.ThrowIfEqual(faulty, "callback"),
        });
        DownloadFileSystem.Instance.Register(queue);
        Assert.True(mStage.Until(() => log.Count > 0, 30));
        // The queue is given more time after it stopped, to show that it neither tries again nor
        // reports a second stop.
        mStage.Play(3);
        Assert.Equal((tries, AssetDownloadState.Pending), (failures.Count, queue.CheckAssetDownloadCompleted("a")));
        // Neighbouring failures are compared in pairs: a new try comes no sooner than one second
        // after the last.
        Assert.All(failures.Zip(failures.Skip(1)), pair => Assert.True(pair.Second - pair.First >= 1));

        if (faulty == "disk") File.Delete(Target);
        faulty = null;
        queue.RetryWhenFailed();
        Assert.True(mStage.Until(() => queue.Completed));
        Assert.Equal(["stopped", "completed", "1000"], log);
    }

    [Fact]
    public void A_step_fills_half_of_the_free_places_and_others_may_wait_for_a_file()
    {
        // While the gate is shut no reply is sent, so running downloads keep their places and the
        // counts below depend on Update alone.
        using var gate = new ManualResetEventSlim();
        using var web = new FaultyHost((_, _) => new(gate.Wait(Timeout.Infinite) ? 200 : 500, sFile));
        var queue = new DownloadFileManager();
        for (var i = 0; i < 10; i++) queue.AddTask(new($"{i}", $"{web.Address}/{i}", Target + i));
        // Ten tasks wait; the steps take three, two, one and then none, which leaves 7, 5, 4 and 4
        // waiting.
        foreach (var waiting in new[] { 7, 5, 4, 4 })
        {
            queue.Update();
            Assert.Equal(waiting, queue.GetTaskCount());
        }
        DownloadFileSystem.Instance.Register(queue);
        var heard = new List<string>();
        // By now "0" is running and "9" still waits, and both are heard; "none" belongs to no task
        // and its callback stays silent. The names are sorted below because the order of arrival
        // is not fixed.
        foreach (var name in new[] { "0", "9", "none" })
            DownloadFileSystem.Instance.AddCallback($"{web.Address}/{name}", task => heard.Add(task.bundleName));
        gate.Set();
        Assert.True(mStage.Until(() => queue.Completed));
        Assert.Equal(["0", "9"], heard.Order());
    }

    [Fact]
    public void A_plain_download_begins_anew_and_keeps_the_old_file_until_it_is_whole()
    {
        // The host reads this variable at each reply, so the loop's step to int.MaxValue lets the
        // second try through uncut.
        var cut = 600;
        using var web = new FaultyHost((_, from) => Reply.From(sFile, from) with { CutAfter = cut });
        File.WriteAllText(Target, "old");
        var log = new List<(string, long)>();
        for (var tries = 1; tries <= 2; tries++, cut = int.MaxValue)
        {
            MainThread.StartRoutine(
                BreakpointDownloader.DownloadFile(new("owner"), web.Address, Target, () => Note("whole"), Note));
            Assert.True(mStage.Until(() => log.Count == tries));
        }
        Assert.Equal([("It was cut off.", 3), ("whole", sFile.Length)], log);
        Assert.Equal([0, 0], web.Asked.Select(asked => asked.From));

        // The length is taken at the moment of the callback: 3 after the cut means that "old" is
        // still in place.
        void Note(string end) => log.Add((end, new FileInfo(Target).Length));
    }

    [Fact]
    public void A_large_download_goes_on_after_a_cut_and_is_not_repeated()
    {
        using var web = new FaultyHost((_, from) => Reply.From(sFile, from) with { CutAfter = 600 });
        var log = new List<string>();
        for (var tries = 1; tries <= 3; tries++)
        {
            MainThread.StartRoutine(BreakpointDownloader.DownloadFileSupportBreakPoint(
                new("owner"), web.Address + "/file", Target, null, () => log.Add("whole"), log.Add));
            Assert.True(mStage.Until(() => log.Count == tries));
        }
        Assert.Equal(["It was cut off.", "whole", "whole"], log);
        // The request from 600 fetches the last 400 bytes, which is less than the cut of 600, so
        // it can finish. The third try reports "whole" without asking from 600 again.
        Assert.Equal([0, 0, 0, 600, 0], web.Asked.Select(asked => asked.From));
        Assert.Equal(sFile, File.ReadAllBytes(Target));
    }
}
