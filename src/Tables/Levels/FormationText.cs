using System.Globalization;

namespace OrvGame;

/// <summary>
/// The text form of troops that level files hold: "style*" and nine places, each ended by "|"; a soldier is
/// "id,level,place,attack,hp,defence,skill level", of which the last four may be missing.
/// </summary>
public partial class FormationBigCell
{
    const int Places = 9;

    /// <summary>"" for a troop without soldiers. Setting adds the soldiers of the text.</summary>
    public string StringValue
    {
        get
        {
            var places = Enumerable.Range(0, Places).Select(place => cells.Find(cell => cell.index == place)).ToArray();
            if (places.All(cell => cell == null)) return "";
            return $"{(int)style}*{string.Concat(places.Select(cell => (cell == null ? "" : Write(cell)) + "|"))}";
        }
        set
        {
            if (string.IsNullOrEmpty(value)) return;
            var parts = value.Split('*');
            if (parts.Length < 2) throw new FormatException($"\"{value}\" is no troop: the \"*\" after its style is missing.");
            style = (FormationCellStyle)int.Parse(parts[0], CultureInfo.InvariantCulture);
            cells.AddRange(parts[1].Split('|', StringSplitOptions.RemoveEmptyEntries).Select(Read));
        }
    }

    public static string[][]? WriteGrid(FormationBigCell?[,]? grid) => grid == null ? null :
        [.. Enumerable.Range(0, grid.GetLength(0)).Select(row =>
            Enumerable.Range(0, grid.GetLength(1)).Select(column => grid[row, column]?.StringValue ?? "").ToArray())];

    /// <summary>A grid as large as the text; rows that are shorter than the first end with empty places.</summary>
    public static FormationBigCell?[,]? ReadGrid(string[][]? text)
    {
        if (text == null) return null;
        var grid = new FormationBigCell?[text.Length, text.Length == 0 ? 0 : text[0].Length];
        for (var row = 0; row < grid.GetLength(0); row++)
            for (var column = 0; column < grid.GetLength(1); column++)
                if (text[row].ElementAtOrDefault(column) is { Length: > 0 } troop)
                    grid[row, column] = new() { StringValue = troop };
        return grid;
    }

    static string Write(FormationSmallCell cell) => FormattableString.Invariant(
        $"{cell.soldierId},{cell.level},{cell.index},{cell.atkScale},{cell.hpScale},{cell.defScale},{cell.skillLv}");

    static FormationSmallCell Read(string text)
    {
        var parts = text.Split(',');
        if (parts.Length < 3) throw new FormatException($"\"{text}\" is no soldier: it has no unit, level and place.");
        return new()
        {
            soldierId = Whole(0), level = Whole(1), index = Whole(2),
            atkScale = Number(3), hpScale = Number(4), defScale = Number(5), skillLv = parts.Length > 6 ? Whole(6) : 1,
        };

        int Whole(int part) => int.Parse(parts[part], CultureInfo.InvariantCulture);
        float Number(int part) => part < parts.Length ? float.Parse(parts[part], CultureInfo.InvariantCulture) : 1;
    }
}
