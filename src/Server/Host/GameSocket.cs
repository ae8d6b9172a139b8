using System.Buffers;
using System.Net.WebSockets;
using Google.Protobuf;

namespace OrvServer;

/// <summary>A player's connection: takes one request after the other, so replies keep the order of the requests.</summary>
sealed class GameSocket(WebSocket socket, Game game, long userId, TimeProvider clock)
{
    const int MaxRequest = 1 << 20;

    readonly SemaphoreSlim mSending = new(1);
    readonly SemaphoreSlim mTurn = new(1); // what the game says is sent in the order in which it was said
    volatile bool mEnded;
    volatile bool mHasAsked; // a client's first request is its login

    /// <summary>As the client names it.</summary>
    public string GameVersion { get; init; } = "";

    public async Task RunAsync(CancellationToken stop)
    {
        using var seconds = new PeriodicTimer(TimeSpan.FromSeconds(1), clock);
        var ticking = TickAsync(seconds);
        try
        {
            await ReceiveAsync(stop);
        }
        finally
        {
            seconds.Dispose();
            await ticking;
        }
    }

    async Task TickAsync(PeriodicTimer seconds)
    {
        while (await seconds.WaitForNextTickAsync())
            if (mHasAsked && !mEnded) await TellAsync(() => game.Tick(userId));
    }

    async Task TellAsync(Func<IReadOnlyList<byte[]>> frames)
    {
        await mTurn.WaitAsync();
        try
        {
            foreach (var frame in frames()) await SendAsync(frame);
            if (game.IsOutOfStep(userId)) await EndAsync("The clock has jumped");
        }
        catch (UnsavedException)
        {
            // For the client, what it has asked is lost with the connection, and can be sent again once there is room.
            await EndAsync(AccountService.CannotSave);
        }
        finally
        {
            mTurn.Release();
        }
    }

    async Task ReceiveAsync(CancellationToken stop)
    {
        var request = new ArrayBufferWriter<byte>();
        while (true)
        {
            var part = await socket.ReceiveAsync(request.GetMemory(4096), stop);
            if (part.MessageType == WebSocketMessageType.Close)
            {
                await EndAsync("");
                return;
            }
            request.Advance(part.Count);
            if (request.WrittenCount > MaxRequest)
            {
                await EndAsync("The request is too large");
                return;
            }
            if (!part.EndOfMessage) continue;

            // What still arrives after the session has ended is not heard.
            if (!mEnded && !await AnswerAsync(request.WrittenMemory)) return;
            request.ResetWrittenCount();
        }
    }

    public async Task SendAsync(byte[] frame)
    {
        await mSending.WaitAsync();
        try
        {
            await socket.SendAsync(frame, WebSocketMessageType.Binary, endOfMessage: true, CancellationToken.None);
        }
        finally
        {
            mSending.Release();
        }
    }

    async Task<bool> AnswerAsync(ReadOnlyMemory<byte> request)
    {
        try
        {
            await TellAsync(() =>
            {
                mHasAsked = true;
                return game.Answer(userId, request);
            });
            return true;
        }
        catch (InvalidProtocolBufferException)
        {
            await EndAsync("Unreadable request");
            return false;
        }
    }

    // The client reads the reason as the code of what ended its session.
    public async Task EndAsync(string reason)
    {
        mEnded = true;
        await mSending.WaitAsync();
        try
        {
            if (socket.State is WebSocketState.Open or WebSocketState.CloseReceived)
                await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, reason, CancellationToken.None);
        }
        finally
        {
            mSending.Release();
        }
    }
}
