using Logic;

namespace OrvGame;

/// <summary>The ways from a contest's page onto the field, and back.</summary>
public static class Duels
{
    public const int AccountDeleted = 10000126;

    static readonly Dictionary<int, string> sCounters = new()
    {
        [GameConstant.ITEM_TYPE_COIN] = ApplicationFacade.HOME_UPDATE_COIN_NUM,
        [GameConstant.ITEM_TYPE_DIAMOND] = ApplicationFacade.HOME_UPDATE_DIA_NUM,
        [GameConstant.ITEM_TYPE_TARNSTONE] = ApplicationFacade.HOME_UPDATE_TARNSTONE_NUM,
    };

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

    /// <summary>Opens the field on which the player arranges the army that others will meet.</summary>
    public static void Arrange(BattleType editor) => Notify(Commands.LOAD_BATTLE,
        new LoadBattleInfo(GameConstant.LEVEL_MAIN_ID_START + PlayerProxy.Instance.CurrentLevel.Value, editor));

    /// <summary>Lets the counters of the coin bar follow what a fight has paid.</summary>
    public static void CountRewards(IEnumerable<Item> rewards)
    {
        foreach (var reward in rewards)
            if (sCounters.TryGetValue(reward.TempID, out var counter)) Notify(counter, reward.Count);
    }

    /// <summary>The report with this key is refused when the opponent has deleted his account during the fight.</summary>
    public static void LeaveIfOpponentIsGone(string reportKey) =>
        Request.OnRefusal(reportKey, AccountDeleted, () => BattleWays.LeaveAfterTip("ui_delete_arena_tip1"));
}
