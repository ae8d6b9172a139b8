using System.Net;
using OrvEngine;

namespace OrvGame;

/// <summary>
/// Brings one file, away from the game's thread, which only looks how far it is. The file gets its name when it is whole and
/// checked. One that is expected goes on where an earlier try ended; any other begins anew.
/// </summary>
public sealed class FileTransfer : IAsyncWork
{
    const int BufferSize = 64 << 10;

    static readonly TimeSpan sLongestSilence = TimeSpan.FromSeconds(90);

    // Made by the first transfer on its own thread, since that takes longer than a frame may.
    static readonly Lazy<HttpClient> sHttp = new(() => WebAccess.NewClient());

    // One that was aborted may still hold the file that the next one wants.
    static readonly List<FileTransfer> sRunning = [];

    readonly CancellationTokenSource mStop = new();
    readonly string mUrl, mPath, mPart;
    readonly ExpectedFile? mExpected;
    readonly long mMostBytes;
    readonly Task mWork;
    long mReceived, mTotal;

    /// <param name="mostBytes">The limit for a file of which nothing is expected.</param>
    public FileTransfer(string url, string path, ExpectedFile? expected = null, long mostBytes = long.MaxValue)
    {
        (mUrl, mPath, mPart, mExpected) = (url, path, PartOf(path, expected), expected);
        mMostBytes = expected?.Length ?? mostBytes;
        sRunning.RemoveAll(transfer => transfer.Done);
        var before = sRunning.FindLast(transfer => transfer.mPart == mPart)?.mWork ?? Task.CompletedTask;
        mWork = MainThread.AwaitOutside(Task.Run(() => RunAsync(before)));
        sRunning.Add(this);
    }

    public bool Done => mWork.IsCompleted;

    /// <summary>Once it is done: why the file is not there, or null.</summary>
    public string? Error { get; private set; } = "It broke off.";

    /// <summary>Bytes that lie on the disk, those of earlier tries included.</summary>
    public long Received => Volatile.Read(ref mReceived);

    public float Progress => Volatile.Read(ref mTotal) is > 0 and var total ? (float)Received / total : 0;

    /// <summary>Where a file lies until it is whole. Halves of different files never meet.</summary>
    public static string PartOf(string path, ExpectedFile? expected) =>
        expected == null ? path + ".part" : $"{path}.{expected.Length}{expected.Digest}.part";

    /// <summary>The length that the host names for a file, whose body is not read.</summary>
    /// <exception cref="HttpRequestException">It names none.</exception>
    public static async Task<long> LengthAsync(string url)
    {
        using var reply = await AskAsync(url, 0, CancellationToken.None);
        return reply.EnsureSuccessStatusCode().Content.Headers.ContentLength
            ?? throw new HttpRequestException("The host does not tell the file's length.");
    }

    public void Abort() => mStop.Cancel();

    static async Task<HttpResponseMessage> AskAsync(string url, long from, CancellationToken stop)
    {
        if (!WebAssetRequest.IsWebAddress(url) || !Uri.TryCreate(url, UriKind.Absolute, out var uri))
            throw new HttpRequestException("That is no web address.");
        using var request = new HttpRequestMessage(HttpMethod.Get, uri);
        if (from > 0) request.Headers.Range = new(from, null);
        return await sHttp.Value.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, stop);
    }

    async Task RunAsync(Task before)
    {
        await before;
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(mPath)!);
            await FetchAsync();
            if (mExpected?.IsMetBy(mPart) == false) throw new InvalidDataException("Its digest is wrong.");
            PatientFiles.Move(mPart, mPath, overwrite: true);
            Error = null;
        }
        catch (Exception failure) when (failure is HttpRequestException or IOException or InvalidDataException
            or OperationCanceledException or UnauthorizedAccessException)
        {
            Error = failure switch
            {
                OperationCanceledException => "The host has fallen silent.",
                HttpIOException => "It was cut off.",
                _ => failure.Message,
            };
            if ((mExpected == null || failure is InvalidDataException) && File.Exists(mPart)) PatientFiles.Delete(mPart);
        }
    }

    async Task FetchAsync()
    {
        var held = new FileInfo(mPart) is { Exists: true } part && part.Length <= mExpected?.Length ? part.Length : 0;
        mReceived = held;
        if (held > 0 && held == mExpected!.Length) return;
        using var reply = await AskAsync(mUrl, held, mStop.Token);
        var isRest = reply.StatusCode == HttpStatusCode.PartialContent;
        if (held > 0 && (reply.StatusCode == HttpStatusCode.RequestedRangeNotSatisfiable
            || (isRest && reply.Content.Headers.ContentRange?.From != held)))
        {
            PatientFiles.Delete(mPart);
            await FetchAsync();
            return;
        }
        reply.EnsureSuccessStatusCode();
        if (isRest && held == 0) throw new InvalidDataException("The host sends only a piece of it.");
        await WriteAsync(reply.Content, from: isRest ? held : 0);
    }

    async Task WriteAsync(HttpContent content, long from)
    {
        await using var body = await content.ReadAsStreamAsync(mStop.Token);
        using var file = PatientFiles.Do(() =>
            new FileStream(mPart, from > 0 ? FileMode.Append : FileMode.Create, FileAccess.Write, FileShare.Read, 0));
        (mReceived, mTotal) = (from, mExpected?.Length ?? content.Headers.ContentLength ?? 0);
        var buffer = new byte[BufferSize];
        while (true)
        {
            mStop.CancelAfter(sLongestSilence);
            var count = await body.ReadAsync(buffer, mStop.Token);
            if (count == 0) break;
            if (mReceived + count > mMostBytes) throw new InvalidDataException("It is too long.");
            file.Write(buffer, 0, count);
            Interlocked.Add(ref mReceived, count);
        }
        if (mReceived < mTotal) throw new IOException("It was cut off.");
        file.Flush(flushToDisk: true);
    }
}
