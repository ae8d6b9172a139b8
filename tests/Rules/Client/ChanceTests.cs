/*
 * Checks weighted draws at their edges, inside a ClientStage.
 */
namespace OrvTests;

[Collection("host")]
public class ChanceTests
{
    /// <summary>
    /// Unique draws fall back to repeating when too few indices have weight: "0,0,4" gives 2 three
    /// times instead of searching forever. Without any weight nothing is drawn.
    /// </summary>
    [Theory]
    [InlineData("0,5", false, "1 1 1")]
    [InlineData("3,2,1", true, "0 1 2")]
    [InlineData("0,0,4", true, "2 2 2")]
    [InlineData("0,0", false, "")]
    public void Draws_follow_their_weights_and_always_end(string weights, bool unique, string drawn)
    {
        using var stage = new ClientStage();
        Assert.Equal(drawn, string.Join(' ', CommonUtils.GetIndexFromWeightString(weights, 3, unique).Order()));
    }

    /// <summary>
    /// Unlike the list of draws, a single draw must return an index: the last one if all weights
    /// are zero, 0 for an empty array.
    /// </summary>
    [Theory]
    [InlineData(new int[0], 0)]
    [InlineData(new[] { 0, 0, 0 }, 2)]
    [InlineData(new[] { 0, 7 }, 1)]
    public void A_draw_without_weights_has_an_answer_too(int[] weights, int index)
    {
        using var stage = new ClientStage();
        Assert.Equal(index, CommonUtils.GetRandomWithWeight(weights));
    }
}
