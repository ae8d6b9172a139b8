using System.Text.Json.Serialization;

namespace OrvServer;

partial class Player
{
    const int DatedDays = 30;

    public Today Today { get; set; } = new();

    public int PlayedDays { get; set; }

    // When each of the first played days began; after them the rivals grow no more.
    public List<long> FirstPlayedDays { get; set; } = [];

    public void BeginPlayedDay(long now)
    {
        Today.BeganAt = now;
        PlayedDays++;
        if (FirstPlayedDays.Count < DatedDays) FirstPlayedDays.Add(now);
    }

    /// <summary>
    /// What happens once on each played day, by lot 1 to 20 minutes after its beginning or after a later time, and at its
    /// end at the latest. Nothing once it has happened today.
    /// </summary>
    public IEnumerable<TimedEvent> OnceToday(string name, Action happen, long after = 0)
    {
        var delay = Lot.For(name, Today.Day).Between(GameDay.Minute, 20 * GameDay.Minute);
        return OnceTodayAt(Math.Min(Math.Max(Today.BeganAt, after) + delay, Today.LastMoment), name, happen);
    }

    /// <summary>What happens once at the end of the week's contests, if that lies in this played day.</summary>
    public IEnumerable<TimedEvent> AtEndOfContests(string name, Action happen) =>
        OnceTodayAt(GameDay.EndOfContests(Today.LastMoment), name, happen);

    IEnumerable<TimedEvent> OnceTodayAt(long time, string name, Action happen)
    {
        if (Today.BeganAt == 0 || GameDay.DayOf(time) != Today.Day || Today.Happened.Contains(name)) yield break;
        yield return new TimedEvent(time, () =>
        {
            Today.Happened.Add(name);
            happen();
        });
    }
}

/// <summary>What begins anew every day; a feature adds its properties in a part of this class.</summary>
partial class Today
{
    public long Day { get; set; }
    public long BeganAt { get; set; } // when the player came
    public HashSet<string> Happened { get; set; } = [];

    [JsonIgnore] public long LastMoment => GameDay.StartOfDay(Day + 1) - 1;
}
