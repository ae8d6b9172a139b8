using OrvEngine;

namespace OrvGame;

/// <summary>Objects to make before they are needed, and how many of them stay ready.</summary>
public sealed record PoolItem(string assetPath, int initialCount);

/// <summary>Lends objects that come and go often, by the address of their template.</summary>
public sealed class PoolSystem : ComponentSingleton<PoolSystem>
{
    readonly Dictionary<string, SceneObjectPool> poolDict = [];

    readonly List<PoolItem> poolItems =
    [
        new(Res.MAINCONTAINER, 1),
        new(Res.PREFAB_COMMON_SCREENLOADING, 1),
        new(Res.VFX_UI_CLICK, 4),
    ];

    /// <summary>The objects for entering the game stand ready.</summary>
    public bool isInited { get; private set; }

    /// <summary>An object of this template, active and with whatever place it had; null when there is no such template.</summary>
    public SceneObject? Spawn(string path, int initSize = 1) => PoolOf(path, initSize).Get();

    /// <summary>The same in a later frame, unless the pool exists already.</summary>
    public void SpawnAsync(string path, Action<SceneObject?> callback, int defaultNum = 1)
    {
        if (CheckHasAsset(path)) callback(Spawn(path));
        else AssetLoader.LoadAssetAsync<Template>(path, _ => callback(Spawn(path, defaultNum)));
    }

    /// <summary>Takes an object back; false when it came from no pool, and it is ended.</summary>
    public bool Recycle(string path, SceneObject item)
    {
        if (poolDict.TryGetValue(path, out var pool)) pool.Release(item);
        else item.Destroy();
        return pool != null;
    }

    /// <summary>Takes back what is still seen of a battle that has been left.</summary>
    public void RecycleActiveVfx()
    {
        foreach (var effect in Scenes.FindAll<VFXActionHelper>(inactive: true)) effect.Recycle();
    }

    public bool CheckHasAsset(string path) => poolDict.ContainsKey(path);

    /// <summary>Something else to make before the main screens open.</summary>
    public void AddPoolItem(PoolItem item) => poolItems.Add(item);

    /// <summary>Makes what the main screens need at once, one template a frame.</summary>
    public void LoadAsyncWhenEnterGame(Action onLoadCompleted) => Load(poolItems, () =>
    {
        isInited = true;
        onLoadCompleted();
    });

    /// <summary>The same for a battle; what has a pool already is left out, and taken off the given list.</summary>
    public void LoadAsyncWhenStartBattle(List<PoolItem> willLoadList, Action? onLoadCompleted)
    {
        willLoadList.RemoveAll(item => CheckHasAsset(item.assetPath));
        if (willLoadList.Count == 0) onLoadCompleted?.Invoke();
        else Load(willLoadList, onLoadCompleted);
    }

    /// <summary>Ends every idle object and forgets the pools.</summary>
    public void Clear()
    {
        isInited = false;
        foreach (var pool in poolDict.Values) pool.Clear();
        poolDict.Clear();
    }

    void Load(IEnumerable<PoolItem> items, Action? onLoadCompleted)
    {
        var counts = items.DistinctBy(item => item.assetPath).ToDictionary(item => item.assetPath, item => item.initialCount);
        new BatchAssetLoader().LoadAsync(counts.Keys)
            .SetAssetLoadComplete((path, _) => Fill(PoolOf(path, counts[path]), counts[path]))
            .SetOnComplete(() => onLoadCompleted?.Invoke());
    }

    static void Fill(SceneObjectPool pool, int count)
    {
        while (pool.countInactive < count && pool.Make() is { } made) pool.Release(made);
    }

    SceneObjectPool PoolOf(string path, int capacity)
    {
        if (!poolDict.TryGetValue(path, out var pool)) poolDict[path] = pool = new(path, capacity, Transform);
        return pool;
    }
}
