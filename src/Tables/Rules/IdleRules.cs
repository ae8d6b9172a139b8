using OrvTable;

namespace OrvGame;

/// <summary>What the war chest earns, and what fast marches cost.</summary>
public static class IdleRules
{
    const int SecondsOfHour = 3600;

    /// <summary>The row that holds while this stage is next.</summary>
    public static Tab_IdleReward? RowAt(int stage) =>
        TableManager.GetIdleReward().Values.FirstOrDefault(row => row.LevelStart <= stage && stage <= row.LevelEnd);

    public static long Earned(long rate, long seconds) => rate * seconds / SecondsOfHour;

    /// <summary>The next march after so many were bought today.</summary>
    public static Tab_FastIdleReward NextMarch(int bought)
    {
        var marches = TableManager.GetFastIdleReward();
        return marches[Math.Clamp(bought + 1, 1, marches.Count)];
    }
}
