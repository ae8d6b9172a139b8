namespace OrvGame;

/// <summary>The ids of rank_data: that of a unit, and two digits for a soldier's rank or a hero's level.</summary>
public static class RankIds
{
    /// <summary>Every rank is lower.</summary>
    public const int RanksOfUnit = 100;

    public static int Of(int unitId, int rank) => unitId * RanksOfUnit + rank;

    /// <summary>What a card stands for, a hero's at his first level; 0 when there is no such card.</summary>
    public static int OfCard(int templateId) => TableManager.GetItemByID(templateId)?.MappingId ?? 0;

    public static int UnitOf(int rankId) => rankId / RanksOfUnit;

    public static int RankOf(int rankId) => rankId % RanksOfUnit;

    /// <summary>As the player sees it, without bonuses.</summary>
    public static int PowerOf(int rankId) => TableManager.GetRankDataByID(rankId)?.FightingShow ?? 0;
}
