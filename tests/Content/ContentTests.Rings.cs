/*
 * Checks the tables of the two rings, and that bands of ranks and challenges join without a gap or
 * an overlap.
 */
using OrvTable;

namespace OrvTests;

// The Ring of Shields and the High Ring.
public sealed partial class ContentTests
{
    [Fact]
    public void The_rows_of_the_rings_fit_their_readers()
    {
        Refer("legend_arena_task", "Desc", "dictionaries");
        Forbid("arena_advanced", "a later box needs more points.", Falling(sTable.ArenaAdvancedById.Values, row => row.Integral));
    }

    /// <summary>
    /// Columns are found by their name in whichever table has them, and each starts again at 1.
    /// Bands 1-3 and 4-10 move next from 1 to 4 to 11.
    /// </summary>
    [Fact]
    public void Bands_of_places_and_chances_follow_one_another()
    {
        foreach (var table in Names())
            foreach (var column in RowLayout.Of(Table.ShapeOf(table)!.RowType).Columns
                .Where(column => column.Name is "RankRange" or "ChallengeRange"))
            {
                var next = 1;
                foreach (var row in Rows(table))
                {
                    var band = Values(row, column.Name).Select(int.Parse).ToList();
                    if (band[0] != next) Report(table, row, $"it should begin with {next}.");
                    // Going on from the row's own end keeps one gap from being reported again at
                    // later rows.
                    next = band[1] + 1;
                }
            }
    }
}
