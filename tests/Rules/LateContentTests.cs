/*
 * Checks assets that arrive some frames after the request, from a small local web server and
 * through a Widget that owns what it loads. The host has to run frames before an answer or an
 * instance appears, so the tests first assert that nothing is there and then pump with RunUntil.
 */
using System.Net;
using System.Net.Sockets;
using OrvEngine;
using OrvGame;

namespace OrvTests;

/// <summary>Content that comes later than it is asked for.</summary>
[Collection("host")]
public sealed class LateContentTests : IDisposable
{
    readonly string mFolder = Directory.CreateTempSubdirectory("dunmarch-late-").FullName;
    readonly HeadlessHost mHost;

    public LateContentTests() => mHost = new(new() { ContentFolder = TestServer.Content, DataFolder = mFolder, Seed = 1 });

    /// <summary>
    /// The body "News" is valid text but no picture, so asking for a Picture fails like a missing
    /// page: a null asset and an error text.
    /// </summary>
    [Theory]
    [InlineData("there", typeof(string), "News")]
    [InlineData("there", typeof(Picture), null)]
    [InlineData("missing", typeof(string), null)]
    public void Web_addresses_answer_like_others(string page, Type type, string? content)
    {
        using var web = new HttpListener { Prefixes = { $"http://127.0.0.1:{FreePort()}/" } };
        web.Start();
        _ = Answer(web);
        var request = Assets.LoadAsset(web.Prefixes.First() + page, type)!;
        var answers = new List<object?>();
        request.completed += done => answers.Add(done.asset);
        // The callback must not run inside the subscription; it comes while the host runs below.
        Assert.Empty(answers);
        Assert.True(mHost.RunUntil(() => answers.Count > 0, 5));
        Assert.Equal([content], answers);
        Assert.Equal(content == null, request.error != "");
    }

    [Fact]
    public void A_widget_takes_everything_with_it()
    {
        Templates.Add("pieces/door", () => new SceneObject("door"));
        var widget = new Widget("pieces/door.prefab");
        // Loaded through the widget, so destroying the widget must release this text along with
        // the door.
        var text = widget.LoadAsset<string>("versions.txt")!;
        Assert.Null(widget.Instance);
        Assert.True(mHost.RunUntil(() => widget.Instance != null, 1));
        var door = widget.Instance!;
        widget.Destroy();
        mHost.Frame();
        Assert.Equal((false, true), (door.Alive, text.IsUnused()));
    }

    public void Dispose()
    {
        GameBoot.Stop();
        mHost.Dispose();
        Directory.Delete(mFolder, recursive: true);
    }

    /// <summary>
    /// Serves a single request. A missing page gets the same body with status 404, so only the
    /// status can make the load fail.
    /// </summary>
    static async Task Answer(HttpListener web)
    {
        var visit = await web.GetContextAsync();
        using var response = visit.Response;
        if (visit.Request.Url!.AbsolutePath != "/there") response.StatusCode = 404;
        await response.OutputStream.WriteAsync("News"u8.ToArray());
    }

    /// <summary>
    /// Port 0 lets the system pick an unused port, which is released on return so that the web
    /// server can bind it.
    /// </summary>
    static int FreePort()
    {
        using var any = new TcpListener(IPAddress.Loopback, 0);
        any.Start();
        return ((IPEndPoint)any.LocalEndpoint).Port;
    }
}
