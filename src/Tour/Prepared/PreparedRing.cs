using OrvServer;

namespace OrvTour;

/// <summary>A player's past in the rings.</summary>
static class PreparedRing
{
    /// <summary>When the season ends in which games begin.</summary>
    public static readonly DateTimeOffset SeasonEnd = new(2030, 5, 6, 3, 30, 0, TimeSpan.Zero);

    /// <summary>Gives the player these points in "arena" or "legend_arena".</summary>
    public static ContestRecord Stand(this Player player, string ring, int points)
    {
        var won = points - RingHandlers.FirstPoints;
        return player.Contests[ring] = new() { Points = won, Week = { MostPoints = Math.Max(0, won) } };
    }
}
