namespace OrvTests;

// The Ring of Shields and the High Ring.
public sealed partial class ContentTests
{
    [Fact]
    public void The_rows_of_the_rings_fit_their_readers()
    {
        Refer("legend_arena_task", "Desc", "dictionaries");
        Assert.All([sTable.ArenaRankRewardById.Values.Select(row => row.RankRange),
            sTable.LegendArenaRankRewardById.Values.Select(row => row.RankRange)], bands =>
            Assert.Equal(bands.Select(band => band[1] + 1).Prepend(1).SkipLast(1), bands.Select(band => band[0])));
    }
}
