/*
 * Draws one row of a ranked list: a medal or a number for the place, the value with its bar, and
 * the unit's name, level and icon. Both report mediators call SetData for each row and pass the
 * log that the bar is measured by, which in a duel may belong to the other side.
 */
using OrvEngine;

namespace OrvGame;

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
        // Places 1 to 3 show a picture and hide the number; from 4 on it is the other way round.
        imgRanking.Object.Active = ranking <= Medals;
        txtRanking.Object.Active = ranking > Medals;
        txtRanking.Value = $"{ranking}";
        if (ranking <= Medals) ViewHelper.ChangeSpriteTexture(imgRanking, $"report_ranking_{ranking}");
        var (value, most) = (BattleReport.GetAttributeValue(attribute, log), BattleReport.GetAttributeValue(attribute, maxLog));
        txtValue.Value = StringUtils.ToShort(value, wholeBelow: 100_000);
        // The cast keeps the fraction, so 300 of 1200 gives 0.25 and not 0; a best value of 0 is
        // divided by 1 instead.
        progress.Value = (float)value / Math.Max(1, most);
        var unit = TableManager.GetSoldiersByID(log.templateId);
        txtName.Value = I18N.T(unit?.Name ?? "");
        imgHeroLvBg.Object.Active = unit?.SoldiersType == (int)SoldierType.Hero;
        imgHeroLvBg.Colour = BattleReport.LevelColour(unit?.Color);
        txtHeroLv.Value = $"{log.level}";
        item1.UpdateData(new() { TempID = log.itemId, Count = log.troopNum, Level = log.level });
    }
}
