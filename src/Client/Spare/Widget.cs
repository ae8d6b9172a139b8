using OrvEngine;

namespace OrvGame;

/// <summary>An object whose template comes later. What it loads by itself goes with it.</summary>
public sealed class Widget : IAsyncWork
{
    readonly Dictionary<string, AssetRequest> mAssets = [];

    public Widget(string assetPath)
    {
        if (LoadAssetAsync<Template>(assetPath) is { } template) template.completed += done => Build(done.asset as Template);
        else CurrentState = State.Destroyed;
    }

    public enum State { Loading, Loaded, Destroyed }

    /// <summary>Called when the object stands.</summary>
    public Action<Widget>? Onloaded { get; set; }

    public State CurrentState { get; private set; }

    /// <summary>None until it is loaded, and when there is no such template.</summary>
    public SceneObject? Instance { get; private set; }

    bool IAsyncWork.Done => CurrentState != State.Loading;

    /// <summary>Loads something for this widget. The same path is loaded, and held, once.</summary>
    public AssetRequest? LoadAsset<T>(string path) where T : class => Hold(path, typeof(T), Assets.LoadAsset);

    public AssetRequest? LoadAssetAsync<T>(string path) where T : class => Hold(path, typeof(T), Assets.LoadAssetAsync);

    /// <summary>False when this widget doesn't hold it.</summary>
    public bool UnloadAsset(AssetRequest? request)
    {
        if (request == null || !mAssets.Remove(request.url)) return false;
        request.Release();
        return true;
    }

    /// <summary>A component of the object itself, or of the child at this path.</summary>
    public T? GetComponent<T>(string path = "") where T : class =>
        (path == "" ? Instance : Instance?.Transform.Find(path)?.Object)?.GetComponent<T>();

    public void Destroy()
    {
        CurrentState = State.Destroyed;
        Instance?.Destroy();
        Instance = null;
        foreach (var request in mAssets.Values) request.Release();
        mAssets.Clear();
    }

    AssetRequest? Hold(string path, Type type, Func<string, Type, AssetRequest?> load)
    {
        if (mAssets.TryGetValue(path, out var known)) return known;
        var request = load(path, type);
        if (request != null) mAssets[path] = request;
        return request;
    }

    void Build(Template? template)
    {
        if (CurrentState == State.Destroyed) return;
        if (template == null)
        {
            Destroy();
            return;
        }
        Instance = template.Instantiate();
        CurrentState = State.Loaded;
        Onloaded?.Invoke(this);
    }
}
