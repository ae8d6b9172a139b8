/*
 * Loads the units, abilities, levels and armies of a repository while the constructor runs. Rows
 * turns a CSV file into cells that know their line, and SourceLine.Fill puts those into objects.
 * Stage.Read calls back into this object for Lines and Units, so the units must be loaded before
 * any level or army.
 */
using CsvHelper;

namespace OrvPacker;

/// <summary>The authored text of a repository, read once for all that is made of it.</summary>
public class Content
{
    static readonly CsvReaderOptions Format = new() { Separator = ',', CommentPrefix = '#', TrackLineNumbers = true };

    readonly string mRepository;

    public Content(string repository)
    {
        mRepository = repository;
        Units = Rows("content/units/units.csv").Select(line => line.Fill(new Unit { Source = line })).ToList();
        Abilities = Rows("content/units/abilities.csv").Select(line => line.Fill(new Ability { Source = line })).ToList();
        // Ids of different modes can meet: Hunts starts 1000 above Toll, so toll level 1001 and
        // hunt 1 would clash and end the run here.
        foreach (var series in LevelSeries.All)
            foreach (var level in Stage.Read(this, series.File))
                if (!Levels.TryAdd(series.IdBase + level.Number, level))
                    throw new ContentException(series.File, 1, $"There are two levels {level.Number}.");
        Armies = Stage.Read(this, "content/levels/armies.txt");
    }

    public List<Unit> Units { get; }
    public List<Ability> Abilities { get; }
    public Dictionary<int, Stage> Levels { get; } = []; // of all modes, by id
    public List<Stage> Armies { get; } // of careful players, several for each stage

    public IEnumerable<string> Files(string folder, string pattern)
    {
        var full = Path.Combine(mRepository, folder);
        if (!Directory.Exists(full)) return [];
        // Ordinal order keeps the result independent of the order in which the file system lists.
        return Directory.EnumerateFiles(full, pattern)
            .Select(path => $"{folder}/{Path.GetFileName(path)}")
            .Order(StringComparer.Ordinal);
    }

    public IEnumerable<(int Number, string Text)> Lines(string file)
    {
        var path = Path.Combine(mRepository, file);
        // Lines are numbered before Stage.Read drops blank ones and remarks, so its errors name
        // the true line.
        return File.Exists(path) ? File.ReadLines(path).Select((text, index) => (index + 1, text)) : [];
    }

    // A table of one row may stand upright, a line for each field, under the header "Field,Value".
    public List<SourceLine> Rows(string file)
    {
        var path = Path.Combine(mRepository, file);
        if (!File.Exists(path)) return [];
        using var reader = CsvReader.FromFile(path, Format);
        var header = reader.Headers.ToArray();
        var lines = new List<SourceLine>();
        while (reader.Read())
        {
            var cells = reader.Current.ToArray();
            var number = (int)reader.LineNumber;
            // Zip below would silently stop at the shorter side and lose cells.
            if (cells.Length != header.Length)
                throw new ContentException(file, number, $"{cells.Length} cells under {header.Length} columns.");
            lines.Add(new SourceLine(file, number, header.Zip(cells).ToDictionary(cell => cell.First, cell => cell.Second)));
        }
        return header is ["Field", "Value"]
            ? [new SourceLine(file, 1, lines.ToDictionary(line => line.Cells["Field"], line => line.Cells["Value"]))]
            : lines;
    }
}
