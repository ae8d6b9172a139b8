/*
 * Checks how the altar turns three soldier cards and coins into one card. One theory tests the
 * chances alone; the other tests send requests to a ServerGame and compare the answer with the
 * saved bag. Offer must run first, as it fills the bag and builds the request from the items that
 * the bag hands back. A refusal shows as code 1000.
 */
using Logic;

namespace OrvTests;

/// <summary>What the altar takes, asks and gives.</summary>
public class ServerAltarTests
{
    const string Key = "logic-compound_soldier";
    const int Axeman = 111150101, Thornguard = 111380101;

    /// <summary>
    /// Between two needs the chance moves in a straight line: with needs 100 and 200, an offer of
    /// 150 gives ranks 2 and 3 at 50 each. Below the first need rank 1 is certain, above the last
    /// the highest rank is. A chance that rounds to 0 is left out, as with 299 of 300.
    /// </summary>
    [Theory]
    [InlineData(150, new[] { 0, 100, 200 }, "2:50 3:50")]
    [InlineData(200, new[] { 0, 100, 200 }, "3:100")]
    [InlineData(199, new[] { 0, 100, 200 }, "2:1 3:99")]
    [InlineData(250, new[] { 0, 100, 200 }, "3:100")]
    [InlineData(200, new[] { 0, 300 }, "1:33 2:67")]
    [InlineData(299, new[] { 0, 300 }, "2:100")]
    [InlineData(100, new[] { 150, 300 }, "1:100")]
    public void An_offer_between_two_needs_gives_either_rank(int offer, int[] needs, string chances) => Assert.Equal(chances,
        string.Join(' ', Smelting.ChancesOfOffer(offer, [.. needs]).Select(chance => $"{chance.Level}:{chance.Percent}")));

    [Theory]
    [InlineData(2, Militia, Militia, 150, 2, 2)]
    [InlineData(2, Militia, Militia + 2, 300, 3, 3)]
    [InlineData(3, Axeman, Axeman + 1, 600, 2, 3)]
    [InlineData(3, Axeman + 11, Axeman + 11, 921_600, 12, 12)]
    public void Three_cards_and_their_price_become_one_card_once(int colour, int pair, int third, int price, int least, int most)
    {
        using var game = new ServerGame(player => player.ClearedLevel = 30);
        var request = Offer(game, colour, price, pair, pair, third);
        var made = Assert.Single(game.Ask(Key, request, S2C_CompoundSoldier.Parser).AddItems);
        Assert.Equal(colour, UnitRules.ColourOf(made.TempID));
        Assert.InRange(ItemHelper.GetLevelByTemID(made.TempID), least, most);
        Assert.Equal(0, game.Saved.Bag.Count(Coins));

        // The price is paid in again, so a lack of coins can't explain the refusal: the request
        // names cards that are already spent.
        game.Do(player => player.Bag.Add([(Coins, price)], 0));
        Assert.Equal(1000, game.Refusal(Key, request));
    }

    [Theory]
    [InlineData(23, 2, 600, Militia, Militia, Militia)] // the altar is closed
    [InlineData(30, 2, 149, Militia, Militia, Militia)]
    [InlineData(30, 2, 9000, Militia, Militia)]
    [InlineData(30, 2, 9000, Militia, Militia, Axeman)]
    [InlineData(30, 3, 9000, Militia, Militia, Militia)]
    [InlineData(30, 5, 9000, Militia, Militia, Militia)]
    [InlineData(57, 4, 9000, Thornguard, Thornguard, Thornguard)] // no yellow soldier is open
    public void What_does_not_fit_is_refused_and_kept(int cleared, int colour, int coins, params int[] cards)
    {
        using var game = new ServerGame(player => player.ClearedLevel = cleared);
        // 149 is one coin less than three Militia cost in the theory above. The rows with 9000
        // coins have money enough, so there the cards, the colour or the progress must be the
        // reason.
        var request = Offer(game, colour, coins, cards);
        var before = game.Saved.Bag.Items;
        Assert.Equal(1000, game.Refusal(Key, request));
        Assert.Equal(before, game.Saved.Bag.Items);
    }

    [Fact]
    public void One_card_does_not_count_twice()
    {
        using var game = new ServerGame(player => player.ClearedLevel = 30);
        var request = Offer(game, 2, 600, Militia, Militia);
        // The request now has three entries but two cards, with coins enough for three Militia.
        request.CompoundSoldiers.Add(request.CompoundSoldiers[0]);
        Assert.Equal(1000, game.Refusal(Key, request));
    }

    static C2S_CompoundSoldier Offer(ServerGame game, int colour, int coins, params int[] cards) => game.Do(player =>
    {
        // The request states no price. The altar finds the coins in the bag.
        player.Bag.Add([(Coins, coins)], 0);
        return new C2S_CompoundSoldier
        {
            Quality = colour, CompoundSoldiers = { player.Bag.Add(cards.Select(card => (card, 1L)), 0) },
        };
    });
}
