namespace OrvEngine;

/// <summary>Ties subscriptions and timers to objects.</summary>
public static class Bindings
{
    /// <summary>Ends the subscription, without calling back, when the owner is destroyed.</summary>
    public static T AddTo<T>(this T subscription, Component owner) where T : IDisposable
    {
        owner.Object.Bind(subscription);
        return subscription;
    }

    public static T AddTo<T>(this T subscription, SceneObject owner) where T : IDisposable
    {
        owner.Bind(subscription);
        return subscription;
    }
}
