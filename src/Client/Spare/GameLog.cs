/*
 * Builds a line of text, in colour where asked, and hands it to the engine's log as info, warning
 * or error. The logging methods pass through Line, which adds the context. The text builders are
 * not conditional: a call to them vanishes only as an argument of a logging call.
 */
using System.Diagnostics;
using OrvEngine;

namespace OrvSDK;

/// <summary>Coloured lines for developers. Without the build switch LOG_ENABLE all calls vanish, arguments included.</summary>
public static class GameLog
{
    const string Switch = "LOG_ENABLE";

    /// <summary>
    /// The switch counts where the caller is compiled, so an argument must not do work that the
    /// game needs. Inside this class Log means this method, hence the full name of the engine's.
    /// </summary>
    [Conditional(Switch)]
    public static void Log(object message, SceneObject? context = null) => OrvEngine.Log.Info(Line(message, context));

    [Conditional(Switch)]
    public static void LogError(object message, SceneObject? context = null) =>
        OrvEngine.Log.Error(Line(MakeRedMessage(message), context));

    [Conditional(Switch)]
    public static void LogWarning(object message, SceneObject? context = null) =>
        OrvEngine.Log.Warn(Line(MakeYellowMessage(message), context));

    [Conditional(Switch)]
    public static void GreenLog(object message, SceneObject? ctx = null) =>
        OrvEngine.Log.Info(Line($"<color=#00ff00ff> {message} </color>", ctx));

    /// <summary>
    /// Red, but logged as info, unlike LogError.
    /// </summary>
    [Conditional(Switch)]
    public static void RedLog(object message, SceneObject? ctx = null) => OrvEngine.Log.Info(Line(MakeRedMessage(message), ctx));

    [Conditional(Switch)]
    public static void YellowLog(object message, SceneObject? ctx = null) =>
        OrvEngine.Log.Info(Line(MakeYellowMessage(message), ctx));

    public static string MakeRedMessage(object message) => $"<color=#ff0000d0> {message} </color>";

    public static string MakeYellowMessage(object message) => $"<color=#ffff00ff> {message} </color>";

    /// <summary>Each part followed by a blank.</summary>
    public static string BuildString(params object?[] msg) => string.Concat(msg.Select(part => part + " "));

    /// <summary>
    /// Without a context the message stands alone, with no empty brackets.
    /// </summary>
    static string Line(object message, SceneObject? context) => context == null ? $"{message}" : $"{message} ({context})";
}
