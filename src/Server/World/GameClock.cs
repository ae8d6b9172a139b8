namespace OrvServer;

partial class Player
{
    // The player's time is the machine's and this offset, which only grows.
    public long ClockOffset { get; set; }

    // The player's time at the last change that was saved.
    public long SavedAt { get; set; }
}

/// <summary>
/// The time of the game, which never goes back for a player. It stands still while a player is changed, so that no day turns
/// in the middle of a request.
/// </summary>
sealed class GameClock(TimeProvider machine)
{
    readonly Dictionary<long, long> mLatest = []; // by user; also what was read without a change
    readonly HashSet<long> mOutOfStep = [];
    long? mHeld;

    /// <summary>The time of the player who is being changed; else the machine's.</summary>
    public long Now => mHeld ?? MachineNow;

    long MachineNow => machine.GetUtcNow().ToUnixTimeMilliseconds();

    /// <summary>The player's time. Where the machine's clock was set back, the offset makes up the difference.</summary>
    public long Read(Player player)
    {
        var now = MachineNow + player.ClockOffset;

        // Players who were saved before there was an offset have only their last visit.
        var saved = Math.Max(player.SavedAt, Math.Max(player.LoginTime, player.LogoutTime));
        var latest = Math.Max(saved, mLatest.GetValueOrDefault(player.UserId));
        if (now < latest) Skip(player, latest - now);
        return mLatest[player.UserId] = Math.Max(now, latest);
    }

    /// <summary>Lets time go by for the player, from the next request on.</summary>
    public void Skip(Player player, long time)
    {
        player.ClockOffset += time;
        if (time >= GameDay.Minute) mOutOfStep.Add(player.UserId);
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

    public readonly struct Held(GameClock clock, long? before) : IDisposable
    {
        public void Dispose() => clock.mHeld = before;
    }
}
