namespace OrvGame;

/// <summary>The level that an amount of experience stands for; client and server must agree on it.</summary>
public static class PlayerExperience
{
    public const int ItemId = Currencies.Renown;

    // Experience in all at which a level begins.
    public static long NeededFor(int level) =>
        ItemHelper.ParseItemStrToDict(TableManager.GetPlayerLevelByID(level)?.PlayerExp).GetValueOrDefault(ItemId);

    public static int LevelOf(long experience)
    {
        var level = 1;
        while (TableManager.GetPlayerLevelByID(level + 1) != null && NeededFor(level + 1) <= experience) level++;
        return level;
    }
}
