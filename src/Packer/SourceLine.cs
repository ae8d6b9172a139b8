using System.Globalization;
using OrvTable;

namespace OrvPacker;

/// <summary>A line of authored data that knows where it stands.</summary>
public record SourceLine(string File, int Line, Dictionary<string, string> Cells)
{
    public ContentException Error(string problem) => new(File, Line, problem);

    // Fields that have no cell, or an empty one, keep their defaults. The elements of a list are joined by "|".
    public T Fill<T>(T row) where T : notnull
    {
        var columns = RowLayout.Of(row.GetType()).Columns.ToDictionary(column => column.Name);
        foreach (var (name, text) in Cells)
        {
            if (!columns.TryGetValue(name, out var column)) throw Error($"There is no field {name}.");
            if (text == "") continue;
            foreach (var part in column.IsList ? text.Split('|') : [text])
            {
                try
                {
                    column.Add(row, Convert.ChangeType(part, column.Kind, CultureInfo.InvariantCulture));
                }
                catch (Exception error) when (error is FormatException or OverflowException)
                {
                    throw Error($"{name} cannot be \"{part}\".");
                }
            }
        }
        return row;
    }
}
