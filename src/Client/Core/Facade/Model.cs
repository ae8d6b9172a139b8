/*
 * Keeps proxies under both their name and their exact class, so the two dictionaries must change
 * together; Instance points to the model built last.
 */
namespace OrvSDK;

/// <summary>The registered proxies.</summary>
public class Model
{
    readonly Dictionary<string, Proxy> mProxies = [];
    readonly Dictionary<Type, Proxy> mProxyOfClass = [];

    public static Model? Instance { get; protected set; }

    public Model() => Instance = this;

    public void Register(Proxy proxy)
    {
        mProxies[proxy.ProxyName] = mProxyOfClass[proxy.GetType()] = proxy;
        // Both entries exist by now, so the proxy can be retrieved from within its own OnRegister.
        proxy.OnRegister();
    }

    public Proxy? Retrieve(string name) => mProxies.GetValueOrDefault(name);

    public T? Retrieve<T>() where T : Proxy => (T?)mProxyOfClass.GetValueOrDefault(typeof(T));

    public Proxy? Remove(string name)
    {
        if (!mProxies.Remove(name, out var proxy)) return null;
        mProxyOfClass.Remove(proxy.GetType());
        proxy.OnRemove();
        return proxy;
    }

    public void RemoveAll()
    {
        // The names are copied first, because Remove changes the dictionary.
        foreach (var name in mProxies.Keys.Reverse().ToArray()) Remove(name);
    }
}
