using OrvTable;

namespace OrvGame;

// What a unit is at a rank, and which troop it brings to the field.
public sealed partial class BattleHelper
{
    public static Tab_RankData? GetSoldierRankData(int soldierId, int level) => GetSoldierRankData(RankIds.Of(soldierId, level));

    public static Tab_RankData? GetSoldierRankData(int rankDataId) => TableManager.GetRankDataByID(rankDataId);

    public static FormationBigCell CreateFormationBigCell(int soldierId, int soldierLevel) =>
        CreateFormationBigCell(RankIds.Of(soldierId, soldierLevel));

    /// <summary>The troop of a unit at a rank; empty when there is no such rank.</summary>
    public static FormationBigCell CreateFormationBigCell(int rankDataId)
    {
        var troop = new FormationBigCell();
        if (GetSoldierRankData(rankDataId) is not { } rank) return troop;
        troop.style = (FormationCellStyle)rank.FormationStyle;
        foreach (var place in TroopPatterns.Find(rank.FormationStyle, rank.Number, rank.FormationType) ?? [])
            troop.cells.Add(new() { soldierId = rank.SoldiersId, level = rank.Level, skillLv = rank.Level, index = place });
        return troop;
    }
}
