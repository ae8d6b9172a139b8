using R3;

namespace OrvEngine;

/// <summary>Ties subscriptions and timers to objects.</summary>
public static class Bindings
{
    /// <summary>Does something after so many seconds of game time, unless the owner is destroyed before.</summary>
    public static void After(this Component owner, float seconds, Action action)
    {
        var timer = new SingleAssignmentDisposable();
        owner.Object.Bind(timer);
        timer.Disposable = Observable.Timer(TimeSpan.FromSeconds(seconds)).Subscribe(_ =>
        {
            // Who lives long would keep every timer that it ever had.
            owner.Object.Unbind(timer);
            action();
        });
    }

    /// <summary>Ends the subscription, without calling back, when the owner is destroyed.</summary>
    public static T AddTo<T>(this T subscription, Component owner) where T : IDisposable
    {
        owner.Object.Bind(subscription);
        return subscription;
    }
}
