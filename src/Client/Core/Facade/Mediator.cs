namespace OrvSDK;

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
