using OrvEngine;

namespace OrvGame;

/// <summary>
/// Marks a static method that runs when loading gives way to the main screens, to register what serves them all.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class WithMainScreensAttribute : Attribute;

/// <summary>
/// Marks a static method that runs once a second of real time while the player is logged in, in the order of the numbers; one
/// without comes last.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class EverySecondAttribute(int order = int.MaxValue) : Attribute
{
    public int Order { get; } = order;
}

/// <summary>
/// Marks <c>static IEnumerator Method()</c>: what a feature does after each stage that the console's "finishLevels" has won.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class AfterFinishedLevelAttribute : Attribute;

/// <summary>Calls what features have marked for the moments of the game's frame.</summary>
static class FeatureHooks
{
    static readonly Action[] sEverySecond =
        [.. MarkedMethods.Find<EverySecondAttribute, Action>().OrderBy(found => found.Mark.Order).Select(found => found.Call)];

    public static void EnterMainScreens()
    {
        foreach (var (_, call) in MarkedMethods.Find<WithMainScreensAttribute, Action>())
            Faults.Guard(call, static enter => enter());
    }

    public static void Tick()
    {
        foreach (var tick in sEverySecond) Faults.Guard(tick, static due => due());
    }
}
