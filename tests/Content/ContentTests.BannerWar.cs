/*
 * Checks that the bands of places in the Banner War's tables cover each place once and in order,
 * and that a better place scores more.
 */
namespace OrvTests;

// The Banner War.
public sealed partial class ContentTests
{
    [Fact]
    public void Every_place_of_the_war_has_its_points_and_rewards()
    {
        Refer("guild_arena_task", "Desc", "dictionaries");
        // Falling demands rising values, hence the minus: scores of 100 and 80 become -100 and -80
        // and pass, while equal scores are reported.
        Forbid("guild_arena_score", "a better place brings more points.",
            Falling(sTable.GuildArenaScoreById.Values, row => -row.Score));
        Assert.Equal(Enumerable.Range(1, 32), Places(sTable.GuildArenaScoreById.Values.Select(row => row.Rank)));
        Assert.Equal(Enumerable.Range(1, 4), Places(sTable.GuildArenaRewardById.Values.Select(row => row.RankRange)));
        Assert.Equal(Enumerable.Range(1, OrvServer.Guilds.Founded),
            Places(sTable.GuildArenaRankRewardById.Values.Select(row => row.RankRange)));

        // Both ends belong to a band: [5, 8] gives 5, 6, 7, 8. A gap, an overlap or a wrong order
        // therefore spoils the comparison with the plain range.
        static IEnumerable<int> Places(IEnumerable<List<int>> bands) =>
            bands.SelectMany(band => Enumerable.Range(band[0], band[1] - band[0] + 1));
    }
}
