/*
 * Runs one web socket on background tasks and reports to the main thread. Connect starts RunAsync,
 * which connects, starts the sender beside itself and then receives until the connection ends.
 * Send only puts frames into a channel, which the sender empties in order. The three events are
 * raised through MainThread.Post, and Closed comes last, also when connecting failed.
 */
using System.Net.WebSockets;
using System.Threading.Channels;
using OrvEngine;

namespace OrvGame;

/// <summary>The connection over the network.</summary>
sealed class WebSocketClient(string address) : IWebSocket
{
    static readonly TimeSpan sClosePatience = TimeSpan.FromSeconds(2);

    readonly ClientWebSocket mSocket = new() { Options = { Proxy = WebAccess.Proxy } };
    readonly CancellationTokenSource mEnd = new();
    readonly Channel<byte[]> mFrames = Channel.CreateUnbounded<byte[]>(new() { SingleReader = true });
    IDisposable? mAwaited;

    public event Action? Opened;
    public event Action<byte[]>? Received;
    public event Action<string>? Closed;

    public void Connect()
    {
        mAwaited = MainThread.AwaitOutside();
        _ = Task.Run(RunAsync);
    }

    /// <summary>
    /// Frames sent before the connection is open wait in the channel; after Close they are dropped,
    /// as TryWrite then returns false.
    /// </summary>
    public void Send(byte[] frame) => mFrames.Writer.TryWrite(frame);

    // What was sent before still leaves; a server that doesn't answer the farewell is not waited for long.
    public void Close()
    {
        // False means that the channel is complete already, by an earlier Close or because the
        // connection ended, so nothing new is awaited that no event would release.
        if (!mFrames.Writer.TryComplete()) return;
        mAwaited ??= MainThread.AwaitOutside();
        mEnd.CancelAfter(sClosePatience);
    }

    public IDisposable AwaitAnswer() => MainThread.AwaitOutside();

    async Task RunAsync()
    {
        string reason;
        try
        {
            // The linked source limits only the connecting; mEnd stays uncancelled, so the open
            // connection has no such limit.
            using (var patience = CancellationTokenSource.CreateLinkedTokenSource(mEnd.Token))
            {
                patience.CancelAfter(WebAccess.Patience);
                await mSocket.ConnectAsync(new Uri(address), patience.Token);
            }
            Tell(() => Opened?.Invoke());
            // Not awaited, since receiving has to go on while frames leave.
            _ = SendAllAsync();
            reason = await ReceiveAllAsync();
        }
        catch (Exception lost) when (lost is WebSocketException or OperationCanceledException or IOException)
        {
            reason = lost.Message;
        }
        // Ends the sender's loop, which would otherwise wait for more frames.
        mFrames.Writer.TryComplete();
        mSocket.Dispose();
        Tell(() => Closed?.Invoke(reason));
    }

    async Task SendAllAsync()
    {
        try
        {
            await foreach (var frame in mFrames.Reader.ReadAllAsync(mEnd.Token))
                await mSocket.SendAsync(frame, WebSocketMessageType.Binary, endOfMessage: true, mEnd.Token);
            // Reached once the channel is complete and empty. It closes only our direction, so
            // ReceiveAllAsync can still read the server's answer.
            await mSocket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, "", mEnd.Token);
        }
        catch (Exception lost) when (lost is WebSocketException or OperationCanceledException or IOException
            or ObjectDisposedException)
        {
            // The receiving side notices the same loss and tells of it.
        }
    }

    async Task<string> ReceiveAllAsync()
    {
        var part = new byte[16 << 10];
        using var frame = new MemoryStream();
        while (true)
        {
            var read = await mSocket.ReceiveAsync(part, mEnd.Token);
            if (read.MessageType == WebSocketMessageType.Close) return mSocket.CloseStatusDescription ?? "";
            frame.Write(part, 0, read.Count);
            if (!read.EndOfMessage) continue;
            if (read.MessageType == WebSocketMessageType.Binary)
            {
                // A copy, because the stream is emptied and refilled before the main thread may
                // get to this frame.
                var whole = frame.ToArray();
                MainThread.Post(() => Received?.Invoke(whole));
            }
            frame.SetLength(0);
        }
    }

    /// <summary>
    /// Runs on the main thread and releases what Connect or Close awaits before the listeners hear
    /// the news.
    /// </summary>
    void Tell(Action news) => MainThread.Post(() =>
    {
        mAwaited?.Dispose();
        mAwaited = null;
        news();
    });
}
