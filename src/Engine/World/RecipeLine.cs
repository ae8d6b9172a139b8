namespace OrvEngine;

/// <summary>One line of a recipe, cut into words.</summary>
readonly record struct RecipeLine(string File, int Number, string[] Words)
{
    /// <summary>All lines that say something; "//" begins a remark.</summary>
    public static IEnumerable<RecipeLine> Of(string file, string text)
    {
        var number = 0;
        foreach (var line in text.Split('\n'))
        {
            number++;
            var words = line.Split("//")[0].Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words.Length > 0) yield return new(file, number, words);
        }
    }

    /// <summary>What is wrong with the line is told with its place. A running game goes on without it.</summary>
    public void Read(Action<string[]> read)
    {
        try
        {
            read(Words);
        }
        catch (Exception error) when (error is FormatException or IndexOutOfRangeException or KeyNotFoundException
            or ArgumentException)
        {
            if (Templates.Tell(new(File, Number, error.Message))) return;
            throw new FormatException($"{File}:{Number}: {error.Message}", error);
        }
    }
}
