using System.Globalization;
using Logic;

namespace OrvServer;

/// <summary>Something that the town crier tells on certain days of each period.</summary>
sealed record Notice(int Number, Period Period, int FirstDay, int LastDay, string Function)
{
    public const string Place = "news.txt";

    public static List<Notice> ReadAll(IEnumerable<string> lines) =>
        [.. lines.Where(line => line is not ("" or ['#', ..])).Select(line => Parse(line.Split(" | ")))];

    public bool HoldsAt(long time) => StartAt(time) <= time && time < EndAt(time);

    /// <summary>Another one each time that it comes round; the later of two notices has the higher one.</summary>
    public long IdAt(long time) => StartAt(time) + Number;

    public Announcement WriteAt(long time, string language) => new()
    {
        Id = IdAt(time), StartAt = StartAt(time), EndAt = EndAt(time),
        Title = Languages.Text($"news_{Number}_title", language), Content = Languages.Text($"news_{Number}_body", language),
    };

    long StartAt(long time) => Period.StartAt(time) + (FirstDay - 1) * GameDay.Day;

    long EndAt(long time) => Period.StartAt(time) + LastDay * GameDay.Day;

    static Notice Parse(string[] cells) =>
        new(ToInt(cells[0]), Enum.Parse<Period>(cells[1]), ToInt(cells[2]), ToInt(cells[3]), cells[4]);

    static int ToInt(string cell) => int.Parse(cell, CultureInfo.InvariantCulture);
}
