/*
 * Answers HTTP requests on a loopback port with whatever a test's function returns for them. The
 * constructor starts a background loop that takes one connection at a time, reads its request,
 * notes it in Asked and writes the reply by hand. Each connection carries a single request and is
 * then closed.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace OrvTests;

/// <summary>A web server whose answers are made by hand, so that they can be cut off or plainly wrong.</summary>
sealed class FaultyHost : IDisposable
{
    readonly TcpListener mListener = new(IPAddress.Loopback, 0);

    /// <param name="answer">For a path and the first byte that is asked for.</param>
    public FaultyHost(Func<string, long, Reply> answer)
    {
        mListener.Start();
        // Port 0 lets the system pick a free port, so the address is known only once the listener
        // has started.
        Address = $"http://{mListener.LocalEndpoint}";
        _ = Task.Run(() => Serve(answer));
    }

    public sealed record Reply(int Status, byte[] Body, string? Range = null)
    {
        /// <summary>The connection ends after so many bytes of the body.</summary>
        public int CutAfter { get; init; } = int.MaxValue;

        /// <summary>
        /// With a file of 10 bytes and first = 4 this gives status 206, six bytes and "bytes
        /// 4-9/10".
        /// </summary>
        public static Reply From(byte[] file, long first) => first == 0 ? new(200, file)
            : new(206, file[(int)first..], $"bytes {first}-{file.Length - 1}/{file.Length}");
    }

    public string Address { get; }

    /// <summary>
    /// The background loop adds to this while the test reads it, hence a concurrent queue.
    /// </summary>
    public ConcurrentQueue<(string Path, long From)> Asked { get; } = [];

    /// <summary>What a sound server answers.</summary>
    public static Reply Ask(string url, long from = 0)
    {
        using var http = WebAccess.NewClient();
        using var request = new HttpRequestMessage(HttpMethod.Get, url);
        if (from > 0) request.Headers.Range = new(from, null);
        using var reply = http.Send(request);
        var body = new MemoryStream();
        reply.Content.ReadAsStream().CopyTo(body);
        return new((int)reply.StatusCode, body.ToArray(), reply.Content.Headers.ContentRange?.ToString());
    }

    public void Dispose() => mListener.Dispose();

    async Task Serve(Func<string, long, Reply> answer)
    {
        while (true)
        {
            // Accepting stands outside the try, so disposing the listener ends the loop, while a
            // broken connection does not.
            using var visit = await mListener.AcceptTcpClientAsync();
            try
            {
                await Answer(visit.GetStream(), answer);
            }
            catch (IOException)
            {
                // The visitor has lost interest.
            }
        }
    }

    async Task Answer(NetworkStream line, Func<string, long, Reply> answer)
    {
        var reader = new StreamReader(line);
        if ((await reader.ReadLineAsync())?.Split(' ') is not [_, var path, _]) return;
        var from = 0L;
        // "Range: bytes=100-" splits into "Range: bytes", "100" and an empty rest. Without such a
        // header the request counts from byte 0.
        while (await reader.ReadLineAsync() is { Length: > 0 } header)
            if (header.Split('=', '-') is ["Range: bytes", var first, _]) from = long.Parse(first);
        Asked.Enqueue((path, from));
        var reply = answer(path, from);
        var range = reply.Range != null ? $"Content-Range: {reply.Range}\r\n" : "";
        // The length announced is that of the whole body even if CutAfter sends less, which lets
        // the client notice the cut.
        await line.WriteAsync(Encoding.ASCII.GetBytes(
            $"HTTP/1.1 {reply.Status} So\r\nConnection: close\r\nContent-Length: {reply.Body.Length}\r\n{range}\r\n"));
        await line.WriteAsync(reply.Body.AsMemory(0, Math.Min(reply.CutAfter, reply.Body.Length)));
    }
}
