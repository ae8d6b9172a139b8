using OrvEngine;
using R3;

namespace OrvGame;

/// <summary>Timers that belong to no object and go by real time, so that neither a pause nor a fast fight moves them.</summary>
public static class RealTimer
{
    public static IDisposable After(float seconds, Action action) =>
        Observable.Timer(TimeSpan.FromSeconds(seconds), GameTimeProvider.Unscaled).Subscribe(_ => action());

    public static IDisposable Every(float seconds, Action action) =>
        Observable.Interval(TimeSpan.FromSeconds(seconds), GameTimeProvider.Unscaled).Subscribe(_ => action());
}
