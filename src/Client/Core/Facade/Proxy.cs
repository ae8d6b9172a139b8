namespace OrvSDK;

/// <summary>Holds data and the requests that change it; registered once, under its class's name unless it has another.</summary>
public abstract class Proxy
{
    public virtual string ProxyName => GetType().Name;

    public virtual void OnRegister() { }

    public virtual void OnRemove() { }

    protected static T Registered<T>() where T : Proxy =>
        Model.Instance?.Retrieve<T>() ?? throw new InvalidOperationException($"{typeof(T).Name} is not registered.");
}

/// <summary>A proxy that everybody reaches by its class.</summary>
public abstract class Proxy<TSelf> : Proxy where TSelf : Proxy<TSelf>
{
    /// <summary>The registered one; fails when there is none.</summary>
    public static TSelf Instance => Registered<TSelf>();
}
