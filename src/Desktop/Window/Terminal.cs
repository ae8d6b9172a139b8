namespace OrvDesktop;

/// <summary>Where the game's lines go: what it was started from, or a file.</summary>
static class Terminal
{
    /// <summary>What a full disk or a closed terminal does not take is lost, and the game goes on.</summary>
    public static void Tell(string line)
    {
        try
        {
            Console.Error.WriteLine(line);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException) { }
    }
}
