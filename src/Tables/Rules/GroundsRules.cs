using OrvTable;

namespace OrvGame;

/// <summary>The Proving Grounds: each species has a ladder of levels.</summary>
public static class GroundsRules
{
    public const string Function = "species_dungeon";

    public static string FunctionOf(int species) => $"{Function}_0{species}";

    /// <summary>The place in its ladder of what comes after a level; without one that is the first.</summary>
    public static int PlaceAfter(int levelId) => (TableManager.GetSpeciesDungeonByID(levelId)?.Sort ?? 0) + 1;

    /// <param name="next">The place of the first level that is not won.</param>
    /// <param name="record">The power of the strongest army of the species that has won.</param>
    public static bool CanSweep(this Tab_SpeciesDungeon level, int next, long record) =>
        level.Sort < next && record >= level.RaidFighting;
}
