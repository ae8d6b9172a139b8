using Logic;
using OrvServer;

namespace OrvTour;

/// <summary>A guild at war.</summary>
static class PreparedWar
{
    /// <summary>From the enrolment to the first fight.</summary>
    public static readonly TimeSpan Muster = TimeSpan.FromMinutes(3);

    /// <summary>The player's guild has enrolled so long ago that its fights begin now.</summary>
    public static void Enrol(this Game game, Player player) => player.War = new()
    {
        State = GuildArenaState.GuildArenaEnroll, EnrolledAt = game.Now - (long)Muster.TotalMilliseconds,
    };
}
