/*
 * Checks the arithmetic behind typed bank amounts and the length of the ranking, with no stage or
 * server.
 */
namespace OrvTests;

/// <summary>What the Wayfarer's Board works out without the server.</summary>
public class BoardRulesTests
{
    /// <summary>
    /// Text without a number counts as 0. The limit is a long but the result an int, so 9000000000
    /// stops at int.MaxValue.
    /// </summary>
    [Theory]
    [InlineData("", 50, 0)]
    [InlineData("-", 50, 0)]
    [InlineData("007", 50, 7)]
    [InlineData("51", 50, 50)]
    [InlineData("9000000000", 9_000_000_000, int.MaxValue)]
    public void An_amount_for_the_bank_stays_within_what_there_is(string typed, long most, int amount) =>
        Assert.Equal(amount, DiceBoardBankPanelMediator.Clamp(typed, most));

    /// <summary>
    /// The row counts fit loaded rounded up to tens, less three: 97 gives 100 - 3.
    /// </summary>
    [Theory]
    [InlineData(4, 7, false)]
    [InlineData(10, 7, true)]
    [InlineData(50, 47, true)]
    [InlineData(97, 97, false)]
    public void The_ranking_shows_ten_places_at_least_and_a_hundred_at_most(int loaded, int rows, bool hasMore) =>
        Assert.Equal((rows, hasMore), LeaderboardUIMediator.ListFor(loaded, most: 100));
}
