/*
 * Checks the pricing of chest waiting time and the ring on which cards turn.
 */
namespace OrvTests;

/// <summary>What chests and the choice of cards work out without the server.</summary>
public class CardRulesTests
{
    /// <summary>
    /// Seconds are divided by 300 and rounded up, so 301 costs two steps; negative time costs none.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 1)]
    [InlineData(300, 1)]
    [InlineData(301, 2)]
    [InlineData(-5, 0)]
    public void Each_begun_five_minutes_of_waiting_have_their_price(int seconds, int steps) =>
        Assert.Equal(steps, ChestRules.StepsIn(seconds));

    /// <summary>
    /// The ring is 1800 long: 1300 + 100 = 1400 lies 400 before the front, giving y = 400 / 450 ×
    /// 100 ≈ 89. The way to the front is the shorter one, with its sign.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0, 0, 1, 0)]
    [InlineData(0, 450, 450, 100, .8, -450)]
    [InlineData(450, 450, 0, 200, .6, -900)]
    [InlineData(900, 450, -450, 100, .8, 450)]
    [InlineData(1300, 100, -400, 89, .82, 400)]
    [InlineData(-400, -100, -400, 111, .78, 500)]
    public void Cards_stand_on_a_ring(float from, float way, float x, float y, float scale, float toFront)
    {
        var place = new RingPlace(from).Move(way);
        Assert.Equal((x, y), (place.Place.X, MathF.Round(place.Place.Y)));
        Assert.Equal((scale, toFront), (MathF.Round(place.Scale, 2), place.WayToFront));
    }
}
