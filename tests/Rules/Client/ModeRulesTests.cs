/*
 * Checks two rules with plain numbers and no stage: which difficulties are open or marked, and how
 * far morale has risen.
 */
namespace OrvTests;

/// <summary>What the dungeons and the Hall of Banners work out without the server.</summary>
public class ModeRulesTests
{
    /// <summary>
    /// With next 2 at stage 61 the third stays closed, although its 60 is reached.
    /// </summary>
    [Theory]
    [InlineData(1, 22, "---")]
    [InlineData(1, 23, "M--")]
    [InlineData(2, 40, "M--")]
    [InlineData(2, 61, "oM-")]
    [InlineData(4, 61, "ooM")]
    public void Difficulties_open_in_order_and_the_best_is_marked(int next, int stage, string expected) =>
        Assert.Equal(expected, string.Concat(Enumerable.Range(1, 3)
            .Select(id => DifficultyState.Of(id, [22, 40, 60], next, stage))
            .Select(state => state.IsMarked ? 'M' : state.IsOpen ? 'o' : '-')));

    /// <summary>
    /// From 9 to 0 of 10 is 1; 3 to 3 is a whole round.
    /// </summary>
    [Theory]
    [InlineData(3, 5, 2)]
    [InlineData(9, 0, 1)]
    [InlineData(3, 3, 10)]
    public void Morale_that_has_not_risen_has_gone_round(int before, int now, int lit) =>
        Assert.Equal(lit, HallRules.MoraleIncrease(before, now, most: 10));
}
