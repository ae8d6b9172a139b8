namespace OrvGame;

/// <summary>Fights that clear no stage pay only so much for each in a day, however far their counter ran.</summary>
static class DayLimit
{
    /// <summary>Tells the player that a defeat, or the last stage won again, pays no more today.</summary>
    public static string Sentence(bool won)
    {
        var most = TableManager.GetConfig().KillBonusMax;
        return $"{I18N.T(won ? "ui_battle_end_lab_repeat" : "ui_battle_end_lab_01")}({most}/{most})";
    }

    /// <summary>The last fight has paid less than it had counted.</summary>
    public static bool Cuts(BattleResultInfo result) => BattleStatisticsSystem.Instance.GoldCount
        > result.rewards.Where(reward => reward.TempID == GameConstant.ITEM_TYPE_COIN).Sum(reward => reward.Count);
}
