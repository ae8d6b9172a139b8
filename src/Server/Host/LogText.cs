namespace OrvServer;

/// <summary>Words from outside, made fit for the log.</summary>
static class LogText
{
    const int Longest = 80;

    /// <summary>Cut short, and with everything but plain characters spelled out, so that nobody forges a line.</summary>
    public static string Of(string words) =>
        string.Concat(words.Take(Longest).Select(letter => letter is >= ' ' and <= '~' ? $"{letter}" : $"\\u{(int)letter:x4}"))
        + (words.Length > Longest ? "..." : "");
}
