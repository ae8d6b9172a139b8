using OrvTable;

namespace OrvGame;

/// <summary>What follows from the rows of the daily modes, for client and server alike.</summary>
public static class DailyModes
{
    /// <summary>Their rows of "daily_challenge".</summary>
    public const int TollRoad = 1, BeastHunt = 2;

    const int SweptForTickets = 1;

    extension(Tab_DailyChallenge rules)
    {
        public bool CanSweep => rules.ConsumeType == SweptForTickets;
    }

    extension(Tab_DailyGoldDiff difficulty)
    {
        /// <summary>In the order in which they come.</summary>
        public IEnumerable<Tab_DailyGold> Waves => TableManager.GetDailyGold().Values
            .Where(row => row.LevelDiff == difficulty.Id && row.Wave <= difficulty.MaxWave).OrderBy(row => row.Wave);
    }
}
