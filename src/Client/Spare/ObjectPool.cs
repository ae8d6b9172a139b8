namespace OrvGame;

/// <summary>A plain object that is used again and again.</summary>
public abstract class PoolBaseObj
{
    /// <summary>It has been given back and waits.</summary>
    public bool InPool { get; internal set; }

    public abstract void OnInit();

    /// <summary>Lets go of whatever the object holds.</summary>
    public abstract void OnRelease();
}

/// <summary>Lends plain objects of one class. Nothing is reset but by the two hooks.</summary>
public sealed class ObjectPool<T>(Action<T>? actionOnGet, Action<T>? actionOnRelease, int capacity) where T : PoolBaseObj, new()
{
    readonly Stack<T> m_Stack = [];

    public int countAll { get; private set; }

    public int countInactive => m_Stack.Count;

    public int countActive => countAll - countInactive;

    public T Get()
    {
        if (!m_Stack.TryPop(out var element))
        {
            element = new();
            countAll++;
        }
        element.InPool = false;
        actionOnGet?.Invoke(element);
        return element;
    }

    /// <summary>Giving the same object back twice does nothing.</summary>
    public void Release(T element)
    {
        if (element.InPool) return;
        actionOnRelease?.Invoke(element);
        element.InPool = true;
        if (countInactive < capacity) m_Stack.Push(element);
    }
}
