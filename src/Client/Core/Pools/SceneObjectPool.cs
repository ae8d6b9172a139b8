using OrvEngine;

namespace OrvGame;

/// <summary>Idle objects of one template, the last one given back on top.</summary>
public sealed class SceneObjectPool(string assetPath, int capacity, Transform home)
{
    readonly Stack<SceneObject> m_Stack = [];

    public int countInactive => m_Stack.Count;

    public SceneObject? Get()
    {
        while (m_Stack.TryPop(out var idle))
            if (idle.Alive)
            {
                idle.Active = true;
                return idle;
            }
        return Make();
    }

    public SceneObject? Make() => AssetLoader.LoadAsset<Template>(assetPath)?.Instantiate();

    /// <summary>Keeps the object for the next one who asks, or ends it when enough are waiting.</summary>
    public void Release(SceneObject instance)
    {
        if (m_Stack.Contains(instance)) return;
        if (countInactive >= capacity)
        {
            instance.Destroy();
            return;
        }
        instance.Active = false;
        instance.Transform.SetParent(home);
        m_Stack.Push(instance);
    }

    public void Clear()
    {
        while (m_Stack.TryPop(out var idle)) idle.Destroy();
    }
}
