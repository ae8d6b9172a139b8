namespace OrvServer;

/// <summary>
/// Brings a player's world up to the present. The open periods are those of the player's <see cref="Today"/>; those in which
/// the player never came do not exist, so a year away is no more work than a day.
/// </summary>
sealed class Calendar(GameClock clock, HandlerTable handlers)
{
    const int MostEvents = 1000; // in one step; more means that one of them lists itself again

    static readonly Period[] AllPeriods = Enum.GetValues<Period>();

    readonly ILookup<Period, Action<Player>> mClosing =
        handlers.Marked<ClosesAttribute>().ToLookup(hook => hook.Mark.Period, hook => hook.As<Action<Player>>());

    readonly ILookup<Period, Action<Player>> mOpening =
        handlers.Marked<OpensAttribute>().ToLookup(hook => hook.Mark.Period, hook => hook.As<Action<Player>>());

    readonly List<Func<Player, IEnumerable<TimedEvent>>> mTimed =
        [.. handlers.Marked<TimedAttribute>().Select(hook => hook.As<Func<Player, IEnumerable<TimedEvent>>>())];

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
}
