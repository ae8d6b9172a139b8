using OrvEngine;
using OrvSDK;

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

/// <summary>A unit in its place of the ranking.</summary>
public sealed class BattleReportSoldiersItem : Component
{
    const int Medals = 3;

    public CommonItemUI1 item1;
    public Text txtRanking, txtName, txtValue, txtHeroLv;
    public Image imgRanking, imgHeroLvBg;
    public Slider progress;

    /// <summary>The bar is measured by the best.</summary>
    public void SetData(int ranking, SoldierBattleLog maxLog, BattleLogAttribute attribute, SoldierBattleLog log)
    {
        imgRanking.Object.Active = ranking <= Medals;
        txtRanking.Object.Active = ranking > Medals;
        txtRanking.Value = $"{ranking}";
        if (ranking <= Medals) ViewHelper.ChangeSpriteTexture(imgRanking, $"report_ranking_{ranking}");
        var (value, most) = (BattleReport.GetAttributeValue(attribute, log), BattleReport.GetAttributeValue(attribute, maxLog));
        txtValue.Value = StringUtils.ToShort(value, wholeBelow: 100_000);
        progress.Value = (float)value / Math.Max(1, most);
        var unit = TableManager.GetSoldiersByID(log.templateId);
        txtName.Value = I18N.T(unit?.Name ?? "");
        imgHeroLvBg.Object.Active = unit?.SoldiersType == (int)SoldierType.Hero;
        imgHeroLvBg.Colour = BattleReport.LevelColour(unit?.Color);
        txtHeroLv.Value = $"{log.level}";
        item1.UpdateData(new() { TempID = log.itemId, Count = log.troopNum, Level = log.level });
    }
}
