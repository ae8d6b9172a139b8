namespace OrvGame;

/// <summary>What a difference of levels makes of the damage that both sides deal.</summary>
public static class SuppressLevelSystem
{
    public static (float Blue, float Red) GetSuppressLevelScale(int playerLevel, int targetLevel)
    {
        var config = TableManager.GetConfig();
        var ahead = Math.Clamp(playerLevel - targetLevel, -config.StageLevelMaxSuppress, config.StageLevelMaxSuppress);
        return (1 + config.StageLevelDamageCoefficient * ahead, 1 - config.StageLevelDamageCoefficient * ahead);
    }
}
