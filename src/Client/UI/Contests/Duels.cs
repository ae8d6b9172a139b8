using Logic;

namespace OrvGame;

/// <summary>The ways from a contest's page onto the field, and back.</summary>
public static class Duels
{
    /// <summary>Loads a fight against an army as the server describes it. False when it cannot be fought.</summary>
    public static bool Load(BattleType type, OtherUserInfo opponent, Formation? formation, IReadOnlyList<Item> heroes,
        IReadOnlyDictionary<int, int> buffs, BattleHallBase? hall)
    {
        var army = ServerFormations.Parse2BattleFormation(type, formation ?? new(), heroes);
        army.InitFormationAttributeBuff(buffs, heroes, hall);
        var battle = LoadBattleInfo.Duel(army, opponent);
        Notify(Commands.LOAD_BATTLE, battle);
        return battle.IsAccepted;
    }

    /// <summary>Tells analytics whom the next fight is against.</summary>
    public static void NoteOpponent(OtherUserInfo opponent, long power, int place)
    {
        var noted = TrackingManager.Instance.pvpApponentInfo;
        (noted.apponentId, noted.apponentPower, noted.apponentRank) = (opponent.UserID, power, place);
    }

    /// <summary>Opens the field on which the player arranges the army that others will meet.</summary>
    public static void Arrange(BattleType editor) => Notify(Commands.LOAD_BATTLE,
        new LoadBattleInfo(GameConstant.LEVEL_MAIN_ID_START + PlayerProxy.Instance.CurrentLevel.Value, editor));

    /// <summary>Lets the counters of the coin bar follow what a fight has paid.</summary>
    public static void CountRewards(IEnumerable<Item> rewards)
    {
        foreach (var reward in rewards)
            if (CoinCounter.Of(reward.TempID) is { } counter) Notify(counter.Changed, reward.Count);
    }

    /// <summary>The report with this key is refused when the opponent has deleted his account during the fight.</summary>
    public static void LeaveIfOpponentIsGone(string reportKey) =>
        Request.OnRefusal(reportKey, ErrorCode.AccountDeleted, () => BattleWays.LeaveAfterTip("ui_delete_arena_tip1"));
}
