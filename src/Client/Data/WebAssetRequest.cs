/*
 * Sends a GET as soon as it is constructed, then ends in Take, which turns the bytes into an asset
 * by the requested type, or in Miss, which records the reason, and both hand the request to the
 * store through LookAt.
 */
using System.Text;
using OrvEngine;

namespace OrvGame;

/// <summary>A text, a picture or bytes behind a web address.</summary>
public sealed class WebAssetRequest : AssetRequest
{
    // What becomes of the bytes that came, by the type that was asked for.
    static readonly Dictionary<Type, Func<byte[], object?>> sReaders = new()
    {
        [typeof(string)] = Encoding.UTF8.GetString, [typeof(Picture)] = Picture.Decode, [typeof(byte[])] = bytes => bytes,
    };

    public WebAssetRequest(AssetStore store, string url, Type assetType) : base(store, url, assetType) =>
        Network.Exchange(HttpMethod.Get, url, null, Take, Miss);

    public override bool isDone => asset != null || error != "";

    internal override bool Waiting => !isDone;

    public static bool IsWebAddress(string path) =>
        path.StartsWith("http://", StringComparison.Ordinal) || path.StartsWith("https://", StringComparison.Ordinal);

    internal override void Unload()
    {
        (asset as IDisposable)?.Dispose();
        base.Unload();
    }

    void Take(byte[] bytes)
    {
        // A type without a reader gives null and so ends as a failure, while an empty body read as
        // text still counts, since the string is not null.
        asset = sReaders.GetValueOrDefault(assetType)?.Invoke(bytes);
        if (asset == null) Fail($"No {assetType.Name} is at {url}");
        Store.LookAt(this);
    }

    void Miss(string reason)
    {
        Fail($"{reason} {url}");
        Store.LookAt(this);
    }
}
