using System.Collections;
using System.Reflection;
using OrvEngine;
using OrvSDK;

namespace OrvGame;

/// <summary>Marks a static method that asks the server for something after a login, once the player is home.</summary>
/// <remarks>It answers with the pauses that follow it: one after a request, none when there was nothing to ask.</remarks>
public sealed class AfterEnterHomeAttribute(int step) : StagedRequestAttribute(step);

/// <summary>Marks a static method that brings a feature to the new day; it answers like the others.</summary>
public sealed class OnNewDayAttribute(int step) : StagedRequestAttribute(step);

[AttributeUsage(AttributeTargets.Method)]
public abstract class StagedRequestAttribute(int step) : Attribute
{
    public int Step { get; } = step;
}

/// <summary>Sends the requests of all features one after the other, so that they don't meet the server at once.</summary>
public static class StagedRequests
{
    const float Pause = .4f;

    static readonly Dictionary<Type, Func<int>[]> sSteps = [];
    static readonly Dictionary<Type, Routine> sRunning = [];

    /// <summary>Starts from the first step; a run that is still under way ends.</summary>
    public static void Start<T>() where T : StagedRequestAttribute
    {
        if (sRunning.TryGetValue(typeof(T), out var before)) before.Stop();
        if (!sSteps.TryGetValue(typeof(T), out var steps)) sSteps[typeof(T)] = steps = Find<T>();
        sRunning[typeof(T)] = MainContainer.Instance.StartRoutine(Run(steps));
    }

    static IEnumerator Run(Func<int>[] steps)
    {
        foreach (var step in steps)
            for (var pauses = step(); pauses > 0; pauses--) yield return Wait.Seconds(Pause);
    }

    static Func<int>[] Find<T>() where T : StagedRequestAttribute =>
    [
        .. from type in typeof(StagedRequests).Assembly.GetTypes()
           from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
           let mark = method.GetCustomAttribute<T>()
           where mark != null
           orderby mark.Step
           select method.CreateDelegate<Func<int>>()
    ];
}

/// <summary>After each login, when its first questions are answered.</summary>
[CommandFor(Commands.SEND_REQUEST_AFTER_ENTERHOME)]
public sealed class SendSocketRequestCommandAfterEnterMain : SimpleCommand
{
    public override void Execute(Notification notification) => StagedRequests.Start<AfterEnterHomeAttribute>();
}

/// <summary>The game's day has ended: sets the next deadlines and brings every feature to the new day.</summary>
[CommandFor(Commands.NEW_DAY_COME)]
public sealed class NewDayComeCommand : SimpleCommand
{
    public override void Execute(Notification notification)
    {
        PlayerProxy.Instance.CaculateReStartTimeStamp();
        StagedRequests.Start<OnNewDayAttribute>();
    }
}
