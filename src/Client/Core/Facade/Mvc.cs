namespace OrvSDK;

/// <summary>A named message with an optional body. It is delivered before the sending call returns.</summary>
public sealed record Notification(string Name, object? Body);

/// <summary>Holds data and the requests that change it; registered once under its name.</summary>
public abstract class Proxy(string name)
{
    public string ProxyName { get; } = name;

    public virtual void OnRegister() { }

    public virtual void OnRemove() { }
}

/// <summary>Decides what a view shows and what its controls do; hears the notifications that it lists.</summary>
public abstract class Mediator(string name, object? view = null)
{
    public string MediatorName { get; } = name;

    public object? ViewComponent { get; protected set; } = view;

    public virtual IEnumerable<string> ListNotificationInterests() => [];

    public virtual void HandleNotification(Notification notification) { }

    public virtual void OnRegister() { }

    public virtual void OnRemove() { }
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

    public static Model? Instance { get; protected set; }

    public Model() => Instance = this;

    public void Register(Proxy proxy)
    {
        mProxies[proxy.ProxyName] = proxy;
        proxy.OnRegister();
    }

    public Proxy? Retrieve(string name) => mProxies.GetValueOrDefault(name);

    public Proxy? Remove(string name)
    {
        if (!mProxies.Remove(name, out var proxy)) return null;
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
        if (!mMediators.TryAdd(mediator.MediatorName, mediator)) return;
        foreach (var name in mediator.ListNotificationInterests().Distinct())
        {
            if (!mInterests.TryGetValue(name, out var listeners)) mInterests[name] = listeners = [];
            listeners.Add(mediator);
        }
        mediator.OnRegister();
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
