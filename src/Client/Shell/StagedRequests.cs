using System.Collections;
using OrvEngine;

namespace OrvGame;

/// <summary>Marks a static method that asks the server for something after a login, once the player is home.</summary>
/// <remarks>
/// It answers with the pauses that follow it. Steps of the same ten belong together; without a step it comes last.
/// </remarks>
public sealed class AfterEnterHomeAttribute(int step = int.MaxValue) : StagedRequestAttribute(step)
{
    /// <summary>
    /// The home page waits for the answer: it decides which buttons stand there, and one that came late would push the others
    /// down. Or the first fight needs it, which may begin at once.
    /// </summary>
    public bool ShapesHome { get; set; }
}

/// <summary>Marks a static method that brings a feature to the new day; it answers like the others.</summary>
public sealed class OnNewDayAttribute(int step = int.MaxValue) : StagedRequestAttribute(step);

[AttributeUsage(AttributeTargets.Method)]
public abstract class StagedRequestAttribute(int step) : Attribute
{
    public int Step { get; } = step;
}

/// <summary>Sends the requests of all features one after the other, so that they don't meet the server at once.</summary>
public static class StagedRequests
{
    const float Pause = .4f;

    static readonly Dictionary<Type, Routine> sRunning = [];

    /// <summary>Whoever asks now was not asked to by the player, so what shows is drawn anew with the answer.</summary>
    public static bool IsAsking { get; private set; }

    /// <summary>Starts from the first step; a run that is still under way ends.</summary>
    public static void Start<T>() where T : StagedRequestAttribute
    {
        if (sRunning.TryGetValue(typeof(T), out var before)) before.Stop();
        var isAskedAhead = ApplicationFacade.Instance.State == GlobalState.Loading;
        var steps = MarkedMethods.Find<T, Func<int>>()
            .Where(found => !(isAskedAhead && found.Mark is AfterEnterHomeAttribute { ShapesHome: true }))
            .OrderBy(found => found.Mark.Step).Select(found => found.Call);
        sRunning[typeof(T)] = MainContainer.Instance.StartRoutine(Run(steps));
    }

    /// <summary>Asks ahead, while the game still loads, for what the home page waits for.</summary>
    public static void AskForHome()
    {
        foreach (var (mark, call) in MarkedMethods.Find<AfterEnterHomeAttribute, Func<int>>())
            if (mark.ShapesHome) Faults.Guard(call, static ask => ask());
    }

    /// <summary>Sends what these questions ask; with each answer the forms that show are drawn anew.</summary>
    public static void Send(Action questions)
    {
        var before = IsAsking;
        IsAsking = true;
        try
        {
            questions();
        }
        finally
        {
            IsAsking = before;
        }
    }

    static IEnumerator Run(IEnumerable<Func<int>> steps)
    {
        foreach (var step in steps)
        {
            var pauses = 0;
            Send(() => Faults.Guard(step, ask => pauses = ask()));
            for (; pauses > 0; pauses--) yield return Wait.Seconds(Pause);
        }
    }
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
        UIManager.Instance.Renew();
        StagedRequests.Start<OnNewDayAttribute>();
    }
}
