namespace OrvGame;

/// <summary>Fights that clear no stage pay only so much for each in a day, however far their counter ran.</summary>
static class DayLimit
{
    /// <summary>The way in which the player is told.</summary>
    public static string Sentence
    {
        get
        {
            var most = TableManager.GetConfig().KillBonusMax;
            return $"{I18N.T("ui_battle_end_lab_01")}({most}/{most})";
        }
    }

    /// <summary>The last fight has paid less than it had counted.</summary>
    public static bool Cuts(BattleResultInfo result) => BattleStatisticsSystem.Instance.GoldCount
        > result.rewards.Where(reward => reward.TempID == GameConstant.ITEM_TYPE_COIN).Sum(reward => reward.Count);
}
