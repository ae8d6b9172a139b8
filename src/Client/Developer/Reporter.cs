using OrvEngine;

namespace OrvGame;

/// <summary>A line of the console or of the log. Its kind is "info", "warn" or "error" as in the log, or "typed".</summary>
public sealed record ConsoleLine(string Kind, string Text);

/// <summary>The latest lines of something. Any thread may add to them: the server logs from its own.</summary>
public class ConsoleLines
{
    const int MostLines = 500, LongestLine = 1000;

    readonly Queue<ConsoleLine> mLines = new();

    /// <summary>Grows with every change.</summary>
    public int Version { get; private set; }

    public void Add(string kind, string text)
    {
        lock (mLines)
        {
            if (mLines.Count == MostLines) mLines.Dequeue();
            mLines.Enqueue(new(kind, text.Length > LongestLine ? text[..LongestLine] + "..." : text));
            Version++;
        }
    }

    public List<ConsoleLine> ToList()
    {
        lock (mLines) return [.. mLines];
    }
}

/// <summary>Keeps the game's log for the console to show, through restarts too.</summary>
public sealed class Reporter : ConsoleLines, IDisposable
{
    public Reporter() => Log.Written += Add;

    public void Dispose() => Log.Written -= Add;
}
