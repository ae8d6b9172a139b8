using OrvEngine;

namespace OrvGame;

/// <summary>What a report ranks units by.</summary>
public enum BattleLogAttribute { None = -1, Damage, Damaged, Heal, AliveDuration }

/// <summary>Puts the units of a fight in order.</summary>
public static class BattleReport
{
    static readonly Func<SoldierBattleLog, float>[] sValues =
    [
        log => log.damage, log => log.damaged, log => log.healHp,
        log => log.troopNum > 0 ? (int)log.liveDuration / log.troopNum : 0,
    ];

    public static int GetAttributeValue(BattleLogAttribute attribute, SoldierBattleLog log) => (int)Exact(attribute, log);

    public static float Exact(BattleLogAttribute attribute, SoldierBattleLog log) =>
        attribute == BattleLogAttribute.None ? 0 : sValues[(int)attribute](log);

    /// <summary>Of the badge that a hero's level stands on.</summary>
    public static Colour LevelColour(int? quality) =>
        quality switch { 4 => GameConstant.CARD_COLOR_4, 3 => GameConstant.CARD_COLOR_3, _ => GameConstant.CARD_COLOR_2 };

    /// <summary>The greatest value first; among equals the nobler, then the higher unit.</summary>
    public static List<SoldierBattleLog> Rank(IEnumerable<SoldierBattleLog> logs, BattleLogAttribute attribute) =>
    [
        .. logs.OrderByDescending(log => GetAttributeValue(attribute, log))
            .ThenByDescending(log => TableManager.GetSoldiersByID(log.templateId)?.Color)
            .ThenByDescending(log => log.level).ThenByDescending(log => log.templateId),
    ];
}
