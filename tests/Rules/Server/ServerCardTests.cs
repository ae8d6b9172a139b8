/*
 * Tests the ways to get and improve cards: drawing with coins, picking with fortune, making heroes
 * of fragments and raising them. Each test starts a ServerGame with a chosen progress and bag,
 * sends requests in order and checks both what was paid and what came back. The order matters,
 * because a draw, an offer or a hero's level left by one request decides whether the next is
 * allowed.
 */
using Logic;

namespace OrvTests;

/// <summary>Cards bought, picked, made and raised.</summary>
public class ServerCardTests
{
    const int YsoldeFragments = 211010100;

    [Fact]
    public void Newcomers_draw_row_by_row_from_units_that_are_open()
    {
        using var game = new ServerGame(player =>
        {
            player.ClearedLevel = 1;
            player.Bag.Add([(Coins, 10_000)], 0);
        });
        // The rows must be taken in turn, so the one after next is refused first and must leave
        // the current one open. All twenty cost 5,150 coins, which the 10,000 cover.
        for (var draw = 0; draw < 20; draw++)
        {
            Assert.Equal(1000, game.Refusal("logic-draw_card", new C2S_DrawCard { TemID = 1002 + draw }));
            var drawn = game.Ask("logic-draw_card", new C2S_DrawCard { TemID = 1001 + draw }, S2C_DrawCard.Parser);
            // The price climbs by 20 from 40 to 220 over ten draws, then by 30: the eleventh costs
            // 220 + 30 = 250 and the last 520.
            Assert.Equal(draw < 10 ? 40 + 20 * draw : 220 + 30 * (draw - 9), drawn.ConsumeItems.Single().Count);
            Assert.Equal(1, TableManager.GetItemByID(drawn.RewardItems[0].TempID)!.Color); // blue opens with stage 4
            if (draw < 10) Assert.Equal(10, drawn.RewardItems[1].Count); // the tenth fills the first bar
        }
        Assert.Equal(20, game.Saved.Draws.Times);
    }

    [Fact]
    public void Now_and_then_a_draw_brings_its_fortune_two_or_three_times()
    {
        using var game = new ServerGame(player =>
        {
            (player.ClearedLevel, player.Draws.Times) = (60, 30);
            player.Bag.Add([(Coins, 1_000_000)], 0);
        });
        var draws = Enumerable.Range(0, 300)
            .Select(_ => game.Ask("logic-draw_card", new C2S_DrawCard { TemID = 2002 }, S2C_DrawCard.Parser)).ToList();
        Assert.All(draws, draw => Assert.Equal(20 * draw.Critical, draw.RewardItems[1].Count));
        // Ordered by how often they came, the factors must read 1, 2, 3. This also proves that
        // each of them occurred in the 300 draws.
        var often = draws.CountBy(draw => draw.Critical).OrderByDescending(kind => kind.Value);
        Assert.Equal([1, 2, 3], often.Select(kind => kind.Key));
    }

    [Fact]
    public void Full_fortune_gives_a_card_and_sells_two_more()
    {
        using var game = new ServerGame(player =>
        {
            player.ClearedLevel = 60;
            player.Bag.Add([(Fortune, 110), (Prisms, 5000)], 0);
        });
        var offer = game.Ask("logic-lucky_draw_card", new C2S_LuckyDrawCard(), S2C_LuckyDrawCard.Parser).Items;
        Assert.Equal(3, offer.Select(card => card.TempID).Distinct().Count());
        // Asking again brings the same three cards, so nobody can ask until a better offer comes.
        Assert.Equal(offer, game.Ask("logic-lucky_draw_card", new C2S_LuckyDrawCard(), S2C_LuckyDrawCard.Parser).Items);

        Assert.Equal(1000, game.Refusal("logic-lucky_pick_card", new C2S_LuckyPickCard { TempID = Ysolde }));
        for (var pick = 0; pick < 3; pick++)
        {
            var request = new C2S_LuckyPickCard { TempID = offer[pick].TempID };
            var picked = game.Ask("logic-lucky_pick_card", request, S2C_LuckyPickCard.Parser);
            // The base price doubles with each colour: 20, 40, 80, 160. The second pick costs it
            // twice and the third three times, so a card of colour 3 picked last costs 240 Prisms.
            var price = 20L << (TableManager.GetItemByID(offer[pick].TempID)!.Color - 1);
            Assert.Equal(pick == 0 ? (Fortune, 100) : (Prisms, price * (pick + 1)),
                (picked.ConsumeItems[0].TempID, picked.ConsumeItems[0].Count));
            // The two bought picks leave the count at 1, so just the pick paid with fortune moves
            // it.
            Assert.Equal(1, picked.LuckyTimes);
        }
        Assert.Equal(1000, game.Refusal("logic-lucky_draw_card", new C2S_LuckyDrawCard())); // 10 of now 200 points
    }

    [Fact]
    public void Heroes_are_made_of_fragments_and_raised_with_more()
    {
        // 34 fragments make the hero for 30 and leave the 4 that the first raise needs. Of the 130
        // coins the raise takes 120.
        using var game = new ServerGame(player => player.Bag.Add([(YsoldeFragments, 34), (Coins, 130)], 0));
        var fragments = game.Saved.Bag.Items.Find(item => item.TempID == YsoldeFragments)!;
        var make = new C2S_UpgradeHeroPuzzle { HeroItem = fragments };
        var made = game.Ask("logic-upgrade_hero_puzzle", make, S2C_UpgradeHeroPuzzle.Parser);
        Assert.Equal((Ysolde, 1, 30), (made.HeroItem.TempID, made.HeroItem.Level, made.ConsumeItems[0].Count));
        Assert.Equal(1000, game.Refusal("logic-upgrade_hero_puzzle", make));

        var raise = new C2S_UpgradeHero { HeroItem = made.HeroItem };
        var raised = game.Ask("logic-upgrade_hero", raise, S2C_UpgradeHero.Parser);
        Assert.Equal((made.HeroItem.ID, 2), (raised.HeroItem.ID, raised.HeroItem.Level));
        Assert.Equal([(Coins, 120), (YsoldeFragments, 4)], raised.ConsumeItems.Select(item => (item.TempID, (int)item.Count)));
        Assert.Equal(1000, game.Refusal("logic-upgrade_hero", raise)); // nothing is left to pay with
        Assert.Equal(10, game.Saved.Bag.Count(Coins));
        // Now there is enough to pay with, so the refusal must come from the request, which still
        // shows the hero at level 1 while the saved one has level 2.
        game.Do(player => player.Bag.Add([(Coins, 1000), (YsoldeFragments, 10)], 0));
        Assert.Equal(1000, game.Refusal("logic-upgrade_hero", raise)); // that level has been bought
    }

    [Fact]
    public void A_second_copy_of_a_hero_comes_as_fragments()
    {
        // Of two copies one stays a hero and the other turns into 30 fragments, as many as it
        // takes to make one.
        using var game = new ServerGame(player => player.Bag.Add([(Ysolde, 2)], 0));
        Assert.Single(game.Saved.Bag.Items, item => item.TempID == Ysolde);
        Assert.Equal(30, game.Saved.Bag.Count(YsoldeFragments));
    }
}
