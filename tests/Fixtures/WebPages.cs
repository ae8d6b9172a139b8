using System.Collections.Concurrent;
using System.Net;

namespace OrvTests;

/// <summary>A web server of this machine: what it answers to each path, and what it was asked for.</summary>
sealed class WebPages : IDisposable
{
    readonly HttpListener mListener;
    readonly Func<string, byte[]?> mPages;

    /// <param name="pages">What stands at a path; null when nothing does.</param>
    /// <param name="address">Host and port, when somebody asks there already.</param>
    public WebPages(Func<string, byte[]?> pages, string? address = null)
    {
        (mPages, Address) = (pages, $"http://{address ?? $"127.0.0.1:{Ports.Free()}"}/");
        mListener = new() { Prefixes = { Address } };
        mListener.Start();
        _ = Task.Run(Serve);
    }

    public string Address { get; }

    public ConcurrentQueue<string> Asked { get; } = [];

    public void Dispose() => mListener.Close();

    async Task Serve()
    {
        try
        {
            while (true)
            {
                var visit = await mListener.GetContextAsync();
                var path = visit.Request.Url!.AbsolutePath;
                var page = mPages(path);
                if (page == null) visit.Response.StatusCode = 404;
                Asked.Enqueue(path);
                visit.Response.Close(page ?? [], willBlock: true);
            }
        }
        catch (Exception closed) when (closed is HttpListenerException or ObjectDisposedException)
        {
            // The test is over.
        }
    }
}
