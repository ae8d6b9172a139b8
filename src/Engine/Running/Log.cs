namespace OrvEngine;

/// <summary>Lines for people: what happened, and what went wrong.</summary>
public static class Log
{
    /// <summary>Where lines go; tests and hosts may listen.</summary>
    public static event Action<string, string>? Written;

    public static void Info(string line) => Written?.Invoke("info", line);

    public static void Warn(string line) => Written?.Invoke("warn", line);

    public static void Error(string line) => Written?.Invoke("error", line);

    public static void Error(Exception error) => Error(error.ToString());
}
