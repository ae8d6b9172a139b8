namespace OrvGame;

/// <summary>What the game is doing.</summary>
public enum GlobalState { Loading, Other, LineUp, Battling }

/// <summary>Puts a proxy into the facade at every start, in the order of the numbers; without one it comes last.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class RegisteredProxyAttribute(int order = int.MaxValue) : Attribute
{
    public int Order { get; } = order;
}

/// <summary>Runs a command whenever this notification is sent.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class CommandForAttribute(string notification) : Attribute
{
    public string Notification { get; } = notification;
}

/// <summary>The game's one facade: proxies by name, mediators by name, notifications, and the state of the whole.</summary>
public sealed partial class ApplicationFacade : Facade
{
    static readonly Type[] sProxies =
        [.. MarkedTypes.Find<RegisteredProxyAttribute>().OrderBy(found => found.Mark.Order).Select(found => found.Type)];

    public GlobalState State;

    ApplicationFacade() => RegisterProxy(new LoadingDataProxy());

    /// <summary>The facade; made anew at the first use and after each restart.</summary>
    public static ApplicationFacade Instance => (ApplicationFacade?)Current ?? new ApplicationFacade();

    /// <summary>None before the proxies are registered.</summary>
    public PlayerProxy? PlayerProxy => Model.Retrieve<PlayerProxy>();

    public T? RetrieveMediator<T>(string mediatorName) where T : Mediator => RetrieveMediator(mediatorName) as T;

    /// <summary>Starts the game behind the loading screen.</summary>
    public void RunLoadingScene(LoadingContainer loadingContainer)
    {
        State = GlobalState.Loading;
        RegisterMediator(new LoadingMediator(loadingContainer));
        SendNotification(Commands.START_UP);
    }

    /// <summary>Registers the features' proxies; each may already hear pushes when the next one comes.</summary>
    public void RegisterFeatureProxies()
    {
        foreach (var type in sProxies) RegisterProxy((Proxy)Activator.CreateInstance(type)!);
    }

    /// <summary>Removes all mediators and proxies, then forgets the facade.</summary>
    public static void Clear()
    {
        GameView.Destroy();
        GameModel.Destroy();
        GameController.Destroy();
        Current = null;
    }

    protected override Controller InitializeController()
    {
        var controller = new Controller();
        foreach (var (command, type) in MarkedTypes.Find<CommandForAttribute>())
            controller.Register(command.Notification, () => (SimpleCommand)Activator.CreateInstance(type)!);
        return controller;
    }
}

/// <summary>Drops the process-wide holder of proxies.</summary>
public sealed class GameModel : Model
{
    public static void Destroy()
    {
        Instance?.RemoveAll();
        Instance = null;
    }
}

/// <summary>Drops the process-wide holder of mediators.</summary>
public sealed class GameView : View
{
    public static void Destroy()
    {
        Instance?.RemoveAll();
        Instance = null;
    }
}

/// <summary>Drops the process-wide holder of commands.</summary>
public sealed class GameController : Controller
{
    public static void Destroy() => Instance = null;
}
