using System.Globalization;

namespace OrvEngine;

/// <summary>Something in a template or a recipe that cannot be used, with its place.</summary>
public sealed class TemplateException(string file, int line, string problem) : Exception($"{file}:{line}: {problem}");

/// <summary>One element of a template after all pieces have been put in.</summary>
public sealed class TemplateNode(string element, string file, int line)
{
    public string Element { get; } = element;

    /// <summary>What the template calls it: a piece has a name of its own, though it is a box.</summary>
    public string Called { get; init; } = element;

    public string File { get; } = file;
    public int Line { get; } = line;
    public Dictionary<string, string> Attributes { get; } = [];
    public List<TemplateNode> Children { get; } = [];

    /// <summary>The box that a piece was drawn in, which its own children are measured by.</summary>
    public string? PieceBox { get; set; }

    /// <summary>0 for what stands in the template itself, 1 in a piece that it uses, 2 in a piece of that piece.</summary>
    public int Depth { get; init; }

    public TemplateException Error(string problem) => new(File, Line, problem);

    /// <summary>The numbers of an attribute's text, at least one.</summary>
    public float[] Numbers(string text)
    {
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var numbers = new float[words.Length];
        for (var i = 0; i < words.Length; i++)
            if (!float.TryParse(words[i], NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[i]))
                throw Error($"{words[i]} is no number");
        return numbers.Length > 0 ? numbers : throw Error("a number is missing");
    }
}
