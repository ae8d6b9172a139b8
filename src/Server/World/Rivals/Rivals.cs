using System.Globalization;

namespace OrvServer;

/// <summary>The characters around one player. They have no records: all follows from seed and played days.</summary>
sealed class Rivals(Roster roster, Player player)
{
    public const int Count = 200;

    const int FormRange = 4;
    const int BoardPace = 11, MostLaps = 10;

    List<string>? mNames;

    public Roster Roster => roster;

    public Player Player => player;

    /// <summary>The strongest first.</summary>
    public IEnumerable<Rival> All => Enumerable.Range(1, Count).Select(number => this[number]);

    public Rival this[int number] => new(this, number);

    public Rival? Find(string userId) =>
        int.TryParse(userId, NumberStyles.None, CultureInfo.InvariantCulture, out var id)
        && id - Rival.FirstUserId is >= 1 and <= Count and var number ? this[number] : null;

    public string NameOf(int number) => (mNames ??= player.Lot.For("names").Shuffle(roster.Names))[number - 1];

    /// <summary>The number by which a rival plays in a ranking on a day: a little above or below the real one.</summary>
    public int FormOf(Rival rival, string ranking, long time) =>
        rival.Number + player.Lot.For(ranking, GameDay.DayOf(time), rival.Number).Between(-FormRange, FormRange);

    /// <summary>Everybody by the floors that they have climbed.</summary>
    public Ranking Tower(int ownFloor) => Ranking.ByScore(All.Select(rival => (rival, rival.TowerFloor)), ownFloor);

    /// <summary>The player and the rivals who have run a lap of this week's board, by their laps.</summary>
    public Ranking Board(int ownLaps, long time)
    {
        var share = GameDay.ShareOfWeek(time);
        var runners = All.Select(rival => (Rival: rival, Laps: Math.Min(LapsOf(rival), MostLaps)));
        return Ranking.ByScore(runners.Where(runner => runner.Laps > 0), ownLaps);

        int LapsOf(Rival rival) => (int)(BoardPace * share * (Count + 1 - FormOf(rival, "board", time)) / Count);
    }

    /// <summary>When a rival has completed a lap of the board, at the pace of the day of this time.</summary>
    public long ReachedLapAt(Rival rival, int lap, long time)
    {
        var start = Period.Week.StartAt(time);
        var pace = BoardPace * (Count + 1 - FormOf(rival, "board", time));
        return start + (GameDay.EndOfContests(time) - start) * lap * Count / pace;
    }
}
