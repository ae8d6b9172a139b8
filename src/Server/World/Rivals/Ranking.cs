namespace OrvServer;

/// <summary>A row of a ranking. Places count from 1; the row without a rival is the player's.</summary>
record Standing(int Place, Rival? Rival, int Score);

/// <summary>The player among some rivals, as they stand at one moment.</summary>
sealed class Ranking
{
    Ranking(List<(Rival Rival, int Score)> rivals, int ownPlace, int ownScore)
    {
        Own = new Standing(ownPlace, null, ownScore);
        var rows = rivals.Select((row, i) => new Standing(i + 1 < ownPlace ? i + 1 : i + 2, row.Rival, row.Score)).ToList();
        rows.Insert(ownPlace - 1, Own);
        Rows = rows;
    }

    public IReadOnlyList<Standing> Rows { get; }

    public Standing Own { get; }

    /// <summary>The highest score first; ties go to the player, then to the stronger rival.</summary>
    public static Ranking ByScore(IEnumerable<(Rival Rival, int Score)> rivals, int ownScore)
    {
        var sorted = rivals.OrderByDescending(row => row.Score).ThenBy(row => row.Rival.Number).ToList();
        return new Ranking(sorted, sorted.Count(row => row.Score > ownScore) + 1, ownScore);
    }

    /// <summary>The rivals keep their order around the player's place; who has none stands last.</summary>
    public static Ranking ByPlace(IEnumerable<Rival> rivals, int? ownPlace)
    {
        var sorted = rivals.Select(rival => (rival, 0)).ToList();
        return new Ranking(sorted, Math.Min(ownPlace ?? int.MaxValue, sorted.Count + 1), ownScore: 0);
    }

    /// <summary>So many rows after the first so many, as far as there are any.</summary>
    public IEnumerable<Standing> Page(int skip, int count) => Rows.Skip(skip).Take(count);

    public Standing? Find(int rival) => Rows.FirstOrDefault(row => row.Rival?.Number == rival);

    /// <summary>A different rival for each of the places: the nearest one that is allowed. The best comes first.</summary>
    public List<Standing> Nearest(IEnumerable<int> places, Func<Rival, bool> isAllowed)
    {
        var free = Rows.Where(row => row.Rival != null && isAllowed(row.Rival)).ToList();
        var found = new List<Standing>();
        foreach (var place in places)
        {
            if (free.MinBy(row => Math.Abs(row.Place - place)) is not { } nearest) break;
            free.Remove(nearest);
            found.Add(nearest);
        }
        return [.. found.OrderBy(row => row.Place)];
    }
}
