using System.Globalization;

namespace OrvEngine;

/// <summary>One line of a recipe or a list of drawings, cut into words.</summary>
readonly record struct RecipeLine(string File, int Number, string[] Words)
{
    /// <summary>All lines that say something; "//" begins a remark, "#" a line that is one.</summary>
    public static IEnumerable<RecipeLine> Of(string file, string text)
    {
        var number = 0;
        foreach (var line in text.Split('\n'))
        {
            number++;
            var words = line.Split("//")[0].Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words.Length > 0 && words[0][0] != '#') yield return new(file, number, words);
        }
    }

    /// <summary>The lines of all files in a folder, to which each feature adds a file of its own.</summary>
    public static IEnumerable<RecipeLine> In(ContentStore content, string folder) =>
        content.List(folder).SelectMany(file => Of(file, content.ReadText(file)!));

    /// <summary>Files don't know of each other, so a name that is taken is a mistake.</summary>
    public static void AddOnce<T>(Dictionary<string, T> known, string name, T value)
    {
        if (!known.TryAdd(name, value)) throw new FormatException($"{name} is there twice");
    }

    public static float ToNumber(string word) =>
        float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw new FormatException($"{word} is no number");

    /// <summary>
    /// What is wrong with the line is told with its place. A running game goes on without it; then it is false.
    /// </summary>
    public bool Read(Action<string[]> read)
    {
        try
        {
            read(Words);
            return true;
        }
        catch (Exception error) when (error is FormatException or IndexOutOfRangeException or KeyNotFoundException
            or ArgumentException)
        {
            var said = error is IndexOutOfRangeException ? "words are missing" : error.Message;
            var problem = new TemplateException(File, Number, said);
            if (!Templates.Tell(problem)) throw problem;
            return false;
        }
    }
}
