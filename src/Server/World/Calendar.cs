using System.Reflection;
using System.Text.Json.Serialization;

namespace OrvServer;

partial class Player
{
    const int DatedDays = 30;

    public int PlayedDays { get; set; }

    // When each of the first played days began; after them the rivals grow no more.
    public List<long> FirstPlayedDays { get; set; } = [];

    // The moment at which the player was made is the seed of the player's world.
    [JsonIgnore] public Lot Lot => new((ulong)CreateTime);

    /// <summary>Seasons are shown counted from the player's first.</summary>
    public int SeasonAt(long time) => (int)(Period.Season.NumberAt(time) - Period.Season.NumberAt(CreateTime)) + 1;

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

    /// <summary>What happens once if the time lies in this played day, such as the push at the end of the contests.</summary>
    public IEnumerable<TimedEvent> OnceTodayAt(long time, string name, Action happen)
    {
        if (Today.BeganAt == 0 || GameDay.DayOf(time) != Today.Day || Today.Happened.Contains(name)) yield break;
        yield return new TimedEvent(time, () =>
        {
            Today.Happened.Add(name);
            happen();
        });
    }
}

partial class Today
{
    public long BeganAt { get; set; } // when the player came
    public HashSet<string> Happened { get; set; } = [];

    [JsonIgnore] public long LastMoment => GameDay.StartOfDay(Day + 1) - 1;
}

/// <summary>
/// Brings a player's world up to the present. The open periods are those of the player's <see cref="Today"/>; those in which
/// the player never came do not exist, so a year away is no more work than a day.
/// </summary>
sealed class Calendar(GameClock clock, IReadOnlyList<Handlers> features)
{
    const int MostEvents = 1000; // in one step; more means that one of them lists itself again

    static readonly Period[] AllPeriods = Enum.GetValues<Period>();

    readonly ILookup<Period, Action<Player>> mClosing =
        Marked<ClosesAttribute, Action<Player>>(features).ToLookup(hook => hook.Mark.Period, hook => hook.Call);

    readonly ILookup<Period, Action<Player>> mOpening =
        Marked<OpensAttribute, Action<Player>>(features).ToLookup(hook => hook.Mark.Period, hook => hook.Call);

    readonly List<Func<Player, IEnumerable<TimedEvent>>> mTimed =
        [.. Marked<TimedAttribute, Func<Player, IEnumerable<TimedEvent>>>(features).Select(hook => hook.Call)];

    public bool IsDue(Player player) =>
        player.Today.BeganAt == 0 || player.Today.Day != GameDay.DayOf(clock.Now) || NextEvent(player, clock.Now) != null;

    public void Advance(Player player)
    {
        var now = clock.Now;
        var isNew = player.Today.Day == 0;
        var lastPlayed = GameDay.StartOfDay(player.Today.Day);
        var turned = AllPeriods.Where(period => isNew || period.NumberAt(lastPlayed) != period.NumberAt(now)).ToList();
        if (turned.Count > 0)
        {
            if (!isNew) Close(player, turned, lastPlayed);
            player.Today = new Today { Day = GameDay.DayOf(now) };
        }
        if (player.Today.BeganAt == 0) player.BeginPlayedDay(now);
        foreach (var open in turned.SelectMany(period => mOpening[period])) open(player);
        RunEvents(player, now);
    }

    void Close(Player player, List<Period> periods, long lastPlayed)
    {
        var lastBeforeToday = Period.Day.StartAt(clock.Now) - 1;
        foreach (var period in periods.OrderBy(period => period.EndAt(lastPlayed)))
        {
            var lastMoment = period.EndAt(lastPlayed) - 1;
            RunEvents(player, lastMoment);
            using var then = clock.HoldAt(lastMoment);
            foreach (var close in mClosing[period]) close(player);
        }
        RunEvents(player, lastBeforeToday);
    }

    // They are listed anew after each, since one may bring about or put off another.
    void RunEvents(Player player, long until)
    {
        for (var count = 0; NextEvent(player, until) is { } next; count++)
        {
            if (count == MostEvents) throw new InvalidOperationException($"{next.Happen.Method.Name} happens without end");
            using var then = clock.HoldAt(next.At);
            next.Happen();
        }
    }

    TimedEvent? NextEvent(Player player, long until) =>
        mTimed.SelectMany(list => list(player)).Where(timed => timed.At <= until).MinBy(timed => timed.At);

    // A mark on a protected method of a base class holds for each feature that is built on it.
    static IEnumerable<(TMark Mark, TCall Call)> Marked<TMark, TCall>(IEnumerable<Handlers> features)
        where TMark : Attribute where TCall : Delegate =>
        from feature in features
        from method in feature.GetType().GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
        let mark = method.GetCustomAttribute<TMark>()
        where mark != null
        select (mark, method.CreateDelegate<TCall>(feature));
}
