namespace OrvSDK;

/// <summary>A named message with an optional body. It is delivered before the sending call returns.</summary>
public sealed record Notification(string Name, object? Body);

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

/// <summary>
/// Decides what a view shows and what its controls do. It says in <see cref="OnRegister"/> what it wants to hear.
/// </summary>
public abstract class Mediator
{
    readonly Dictionary<string, Action<object?>> mHandlers = [];

    public virtual string MediatorName => GetType().Name;

    /// <summary>While this is false, only what was asked for with <c>OnAlways</c> is heard.</summary>
    protected virtual bool IsListening => true;

    public virtual void OnRegister() { }

    public virtual void OnRemove() { }

    public void HandleNotification(Notification notification) =>
        mHandlers.GetValueOrDefault(notification.Name)?.Invoke(notification.Body);

    protected void On(string notification, Action handler) => On<object?>(notification, _ => handler());

    protected void On<TBody>(string notification, Action<TBody> handler) => OnAlways<object?>(notification, body =>
    {
        if (IsListening) handler((TBody)body!);
    });

    protected void OnAlways(string notification, Action handler) => OnAlways<object?>(notification, _ => handler());

    protected void OnAlways<TBody>(string notification, Action<TBody> handler)
    {
        mHandlers[notification] = mHandlers.GetValueOrDefault(notification) + (body => handler((TBody)body!));
        View.Instance!.AddInterest(notification, this);
    }
}

/// <summary>One step that a notification triggers; a new object each time.</summary>
public abstract class SimpleCommand
{
    public abstract void Execute(Notification notification);
}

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
        foreach (var name in mProxies.Keys.Reverse().ToArray()) Remove(name);
    }
}

/// <summary>The registered mediators and what each of them listens to.</summary>
public class View
{
    readonly Dictionary<string, Mediator> mMediators = [];
    readonly Dictionary<string, List<Mediator>> mInterests = [];

    public static View? Instance { get; protected set; }

    public View() => Instance = this;

    public void Register(Mediator mediator)
    {
        if (mMediators.TryAdd(mediator.MediatorName, mediator)) mediator.OnRegister();
    }

    public void AddInterest(string notification, Mediator mediator)
    {
        if (!mInterests.TryGetValue(notification, out var listeners)) mInterests[notification] = listeners = [];
        if (!listeners.Contains(mediator)) listeners.Add(mediator);
    }

    public Mediator? Retrieve(string name) => mMediators.GetValueOrDefault(name);

    public Mediator? Remove(string name)
    {
        if (!mMediators.Remove(name, out var mediator)) return null;
        foreach (var listeners in mInterests.Values) listeners.Remove(mediator);
        mediator.OnRemove();
        return mediator;
    }

    public void RemoveAll()
    {
        foreach (var name in mMediators.Keys.Reverse().ToArray()) Remove(name);
    }

    // Mediators may come and go while they are told, so the list is copied; who has gone meanwhile is passed over.
    public void Notify(Notification notification)
    {
        if (!mInterests.TryGetValue(notification.Name, out var listeners) || listeners.Count == 0) return;
        foreach (var mediator in listeners.ToArray())
            if (mMediators.GetValueOrDefault(mediator.MediatorName) == mediator) mediator.HandleNotification(notification);
    }
}

/// <summary>The commands that notifications trigger.</summary>
public class Controller
{
    readonly Dictionary<string, Func<SimpleCommand>> mCommands = [];

    public static Controller? Instance { get; protected set; }

    public Controller() => Instance = this;

    public void Register(string notification, Func<SimpleCommand> make) => mCommands[notification] = make;

    public void Remove(string notification) => mCommands.Remove(notification);

    public void Execute(Notification notification)
    {
        if (mCommands.TryGetValue(notification.Name, out var make)) make().Execute(notification);
    }
}

/// <summary>The one way from any part of the game to any other.</summary>
public class Facade
{
    protected static Facade? Current { get; set; }

    protected Model Model { get; }
    protected Controller Controller { get; }
    protected View View { get; }

    protected Facade()
    {
        Current = this;
        Model = InitializeModel();
        Controller = InitializeController();
        View = InitializeView();
    }

    protected virtual Model InitializeModel() => new();

    protected virtual Controller InitializeController() => new();

    protected virtual View InitializeView() => new();

    public void RegisterProxy(Proxy proxy) => Model.Register(proxy);

    public Proxy? RetrieveProxy(string name) => Model.Retrieve(name);

    public Proxy? RemoveProxy(string name) => Model.Remove(name);

    public void RegisterMediator(Mediator mediator) => View.Register(mediator);

    public Mediator? RetrieveMediator(string name) => View.Retrieve(name);

    public Mediator? RemoveMediator(string name) => View.Remove(name);

    public void RegisterCommand(string notification, Func<SimpleCommand> make) => Controller.Register(notification, make);

    /// <summary>Runs the command of that name first, then tells the mediators that listen, in the order of registering.</summary>
    public void SendNotification(string name, object? body = null)
    {
        var notification = new Notification(name, body);
        Controller.Execute(notification);
        View.Notify(notification);
    }
}
