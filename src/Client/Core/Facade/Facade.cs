namespace OrvSDK;

/// <summary>A named message with an optional body. It is delivered before the sending call returns.</summary>
public sealed record Notification(string Name, object? Body);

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
