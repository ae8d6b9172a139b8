namespace OrvServer;

partial class Player
{
    // The player's time is the machine's and this offset.
    public long ClockOffset { get; set; }

    // The offset from before the machine's clock was last set back.
    public long EarlierClockOffset { get; set; }

    // The player's time at the last change that was saved.
    public long SavedAt { get; set; }
}

/// <summary>
/// The time of the game, which never goes back for a player, whatever becomes of the machine's clock. It stands still while a
/// player is changed, so that no day turns in the middle of a request.
/// </summary>
sealed class GameClock(TimeProvider machine)
{
    readonly Dictionary<long, Reading> mLatest = []; // by user; also what was read without a change
    readonly HashSet<long> mOutOfStep = [];
    long? mHeld;

    // The steady clock cannot be set, but it knows nothing of the time between two starts.
    record struct Reading(long Time, long SteadyTime);

    /// <summary>The time of the player who is being changed; else the machine's.</summary>
    public long Now => mHeld ?? MachineNow;

    long MachineNow => machine.GetUtcNow().ToUnixTimeMilliseconds();

    public long Read(Player player)
    {
        var steady = machine.GetTimestamp();
        if (!mLatest.TryGetValue(player.UserId, out var latest)) latest = new(LastSaved(player), steady);
        var passed = (long)machine.GetElapsedTime(latest.SteadyTime, steady).TotalMilliseconds;
        var leap = MachineNow + player.ClockOffset - (latest.Time + passed);
        if (Math.Abs(leap) > GameDay.Minute) FindOffset(player, latest.Time);

        var now = Math.Max(latest.Time, MachineNow + player.ClockOffset);
        mLatest[player.UserId] = new(now, steady);
        return now;
    }

    /// <summary>Lets time go by for the player, from the next request on.</summary>
    public void Skip(Player player, long time)
    {
        mLatest[player.UserId] = mLatest[player.UserId] with { Time = Now + time };
        SetOffset(player, player.ClockOffset + time);
    }

    /// <summary>Whether the clock has jumped since the player's client was last told the time.</summary>
    public bool IsOutOfStep(long userId) => mOutOfStep.Contains(userId);

    /// <summary>The time for a client to set its clock by.</summary>
    public long Tell(Player player)
    {
        mOutOfStep.Remove(player.UserId);
        return Now;
    }

    /// <summary>Makes this the present until the result is disposed of.</summary>
    public Held HoldAt(long time)
    {
        var before = new Held(this, mHeld);
        mHeld = time;
        return before;
    }

    // Players who were saved before there was an offset have only their last visit.
    static long LastSaved(Player player) => Math.Max(player.SavedAt, Math.Max(player.LoginTime, player.LogoutTime));

    // The machine's clock was set, or a start lies between. Its time may be right again, as far off as before, or as it was
    // until it was last set back: what is nearest to the latest time counts. If that would lead back, the game goes on from
    // where it was.
    void FindOffset(Player player, long latest)
    {
        var machineNow = MachineNow;
        long[] known = [player.ClockOffset, 0, player.EarlierClockOffset];
        var offset = known.MinBy(offset => Math.Abs(machineNow + offset - latest));
        if (machineNow + player.ClockOffset < latest) player.EarlierClockOffset = player.ClockOffset;
        SetOffset(player, Math.Max(offset, latest - machineNow));
    }

    void SetOffset(Player player, long offset)
    {
        if (Math.Abs(offset - player.ClockOffset) > GameDay.Minute) mOutOfStep.Add(player.UserId);
        player.ClockOffset = offset;
    }

    public readonly struct Held(GameClock clock, long? before) : IDisposable
    {
        public void Dispose() => clock.mHeld = before;
    }
}
