using OrvEngine;

namespace OrvGame;

/// <summary>A bundle that is in use, with those that it needs. One from a web address is kept by its hash.</summary>
public sealed class BundleRequest(AssetStore store, string name, string url) : AssetRequest(store, url, typeof(BundleFile))
{
    FileTransfer? mTransfer;
    string mFile = url;

    public string name { get; } = name;

    public List<BundleRequest> dependencies { get; } = [];

    public override bool isDone => asset != null || error != "";

    public override float progress => isDone ? 1 : mTransfer?.Progress ?? 0;

    /// <summary>It and all that it needs; a list of dependencies names the indirect ones too.</summary>
    internal IEnumerable<BundleRequest> Family => dependencies.Prepend(this);

    internal override bool Waiting => !isDone;

    internal void Start(string hash)
    {
        if (WebAssetRequest.IsWebAddress(url))
        {
            mFile = Path.Combine(GameHost.Current.DataFolder, "BundleCache", CommonUtils.GetMD5Hash(url + hash));
            if (hash == "" || !File.Exists(mFile)) mTransfer = new(url, mFile);
        }
        Poll();
    }

    internal void Poll()
    {
        if (isDone || mTransfer is { Done: false }) return;
        if (mTransfer?.Error is { } reason) Fail($"unable to load assetBundle:{url} {reason}");
        else if ((asset = Store.Open(mFile)) == null) Fail(url + " LoadFromFile failed.");
        Store.LookAt(this);
    }

    internal override void Unload()
    {
        mTransfer?.Abort();
        base.Unload();
        foreach (var needed in dependencies) needed.Release();
        dependencies.Clear();
    }
}
