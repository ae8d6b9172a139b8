using OrvSDK;

namespace OrvGame;

/// <summary>
/// Marks a static method that asks for something that loading waits for after each login. It is given what to call when the
/// answer has come, or the request has failed.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class AwaitedAtLoginAttribute : Attribute;

/// <summary>
/// Marks a static method that runs when loading gives way to the main screens, to register what serves them all.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class WithMainScreensAttribute : Attribute;

/// <summary>Marks a static method that runs once a second of real time while the player is logged in.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class EverySecondAttribute(int order) : Attribute
{
    public int Order { get; } = order;
}

/// <summary>Calls what features have marked for the moments of the game's frame.</summary>
static class FeatureHooks
{
    static readonly Action[] sEverySecond =
        [.. MarkedMethods.Find<EverySecondAttribute, Action>().OrderBy(found => found.Mark.Order).Select(found => found.Call)];

    /// <summary>Calls back when all have their answers: at once if none has anything to ask.</summary>
    public static void AskAtLogin(Action answered)
    {
        var questions = MarkedMethods.Find<AwaitedAtLoginAttribute, Action<Action>>().ToArray();
        var open = questions.Length + 1;
        foreach (var (_, ask) in questions) ask(CountAnswer);
        CountAnswer();

        void CountAnswer()
        {
            if (--open == 0) answered();
        }
    }

    public static void EnterMainScreens()
    {
        foreach (var (_, call) in MarkedMethods.Find<WithMainScreensAttribute, Action>()) call();
    }

    public static void Tick()
    {
        foreach (var tick in sEverySecond) tick();
    }
}
