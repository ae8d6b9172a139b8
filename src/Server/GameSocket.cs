/*
 * Reads a player's requests from a web socket, hands each complete one to the game and sends back
 * the frames it answers with, until the client closes or a request is too large or unreadable.
 * SendAsync and EndAsync share one semaphore, so a frame or a close from elsewhere can wait its
 * turn while RunAsync is receiving.
 */
using System.Buffers;
using System.Net.WebSockets;
using Google.Protobuf;

namespace OrvServer;

/// <summary>A player's connection: takes one request after the other, so replies keep the order of the requests.</summary>
sealed class GameSocket(WebSocket socket, Game game, long userId)
{
    const int MaxRequest = 1 << 20;

    readonly SemaphoreSlim mSending = new(1);

    public async Task RunAsync(CancellationToken stop)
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
            // Parts of one message pile up in the buffer; without this the next part would
            // overwrite the last.
            request.Advance(part.Count);
            if (request.WrittenCount > MaxRequest)
            {
                await EndAsync("The request is too large");
                return;
            }
            if (!part.EndOfMessage) continue;

            IReadOnlyList<byte[]> answers;
            try
            {
                // The game answers unreadable bodies itself, so what is caught below comes from
                // reading the header. An UnsavedException passes through and ends the loop without
                // a reply.
                answers = game.Answer(userId, request.WrittenMemory);
            }
            catch (InvalidProtocolBufferException)
            {
                await EndAsync("Unreadable request");
                return;
            }
            foreach (var answer in answers) await SendAsync(answer);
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

    // The client reads the reason as the code of what ended its session.
    public async Task EndAsync(string reason)
    {
        await mSending.WaitAsync();
        try
        {
            // This sends the close without waiting for the client's own, and a second call finds
            // the state changed and does nothing.
            if (socket.State is WebSocketState.Open or WebSocketState.CloseReceived)
                await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, reason, CancellationToken.None);
        }
        finally
        {
            mSending.Release();
        }
    }
}
