/*
 * Compares what the server draws with the percentages in the texts players read, and tests prices,
 * points and opening times around the draws. The odds tests call the handlers' draw methods
 * 100,000 times, without requests or payment, and hand the results to AssertShown. Where a hero is
 * guaranteed after a number of draws, WithoutSureHeroes first removes the forced ones. The other
 * tests use Playing, which logs a player in with a given bag, and send real requests.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Logic;
using OrvServer;
using OrvTable;

namespace OrvTests;

/// <summary>What the server draws and allows in the Muster Hall and the Vault of Heroes.</summary>
public class ServerDrawTests(ITestOutputHelper output)
{
    const int Draws = 100_000, Vault = 10001, Writ = 1200002, Key = 1200005, Laurel = 1200007;
    const int Mordrec = 211330101, Sorrel = 211230101;

    [Theory]
    [InlineData(19)]
    [InlineData(150)]
    public void Soldiers_come_with_the_odds_that_are_shown(int cleared)
    {
        var cards = Recruit(cleared, 2001);
        AssertShown(cards, ("lottery_odds_s1", card => card.Color == 2), ("lottery_odds_s2", card => card.Color == 3),
            ("lottery_odds_s3", card => card.Color == 4));
        // Among 30 draws in a row there must be a card of colour 3 or better.
        Assert.InRange(Runs(cards, card => card.Color >= 3).Max(run => run.Count), 1, 30);
    }

    [Fact]
    public void Heroes_come_with_the_odds_that_are_shown()
    {
        var cards = Recruit(19, 2011);
        // These odds cover all draws, the guaranteed heroes included. The next check covers the
        // draws that were left to chance.
        AssertShown(cards, ("lottery_odds_h3", IsHero), ("lottery_odds_q1", card => card.Color == 2),
            ("lottery_odds_q2", card => card.Color == 3), ("lottery_odds_q3", card => card.Color == 4));
        AssertShown(WithoutSureHeroes(cards, within: 20), ("lottery_odds_h1", IsHero),
            ("lottery_odds_h2", card => !IsHero(card)));
        // Dividing by 100 drops the rank, so no rank of the two vault heroes may turn up here.
        Assert.DoesNotContain(cards, card => card.Id / 100 is Mordrec / 100 or Sorrel / 100);
    }

    [Theory]
    [InlineData(1000101, Mordrec)]
    [InlineData(1000102, Sorrel)]
    public void The_vault_pays_with_the_odds_that_are_shown(int pool, int hero)
    {
        using var game = new ServerGame(player => player.Vault.Pool = pool);
        var prizes = game.Do(player => Repeat(() => game.Feature<VaultHandlers>().NextPrize(player)));
        AssertShown(prizes, ("vault_odds_all", prize => prize.Id == hero));
        // The two prizes with the ID just below the hero's differ in their count alone, 5 or 2, so
        // the count has to be part of the test.
        AssertShown(WithoutSureHeroes(prizes, within: 40), ("vault_odds_1", prize => prize.Id == hero),
            ("vault_odds_2", prize => prize.Id == hero - 1 && prize.Count == 5),
            ("vault_odds_3", prize => prize.Id == hero - 1 && prize.Count == 2), ("vault_odds_4", prize => prize.Id == 4002),
            ("vault_odds_5", prize => prize.Id == 1200006), ("vault_odds_6", prize => prize.Id == 4001),
            ("vault_odds_7", prize => prize is { Id: 1100001, Count: 3000 }));
    }

    [Theory]
    [InlineData(19, 2002, 10, Writ, 10)]
    [InlineData(19, 2002, 9, 1100001, 27000)]
    [InlineData(19, 2012, 10, 0, 0)] // the other pool's writs, and no Prisms
    [InlineData(18, 2001, 1, 0, 0)]
    [InlineData(19, 2003, 1, 0, 0)]
    public void A_draw_takes_writs_if_there_are_enough_and_else_money(int cleared, int id, int writs, int paidWith, int paid)
    {
        // Ten writs pay for ten cards, but with nine the whole price of 27,000 is taken in money
        // and the writs stay: the two are not mixed.
        using var game = Playing(cleared, (Writ, writs), (1100001, 27000));
        var request = new C2S_LotteryDraw { LotteryID = id };
        // A paid amount of 0 marks a row that must be refused. Such a draw must not give Laurel
        // points either, while a draw of ten gives 10.
        if (paid == 0) Assert.NotEqual(0, game.Refusal("logic-lottery_draw", request));
        else
            Assert.Equal([(paidWith, (long)paid)], game.Ask("logic-lottery_draw", request, S2C_LotteryDraw.Parser).ConsumeItems
                .Select(item => (item.TempID, item.Count)));
        Assert.Equal(paid == 0 ? 0 : 10, game.Saved.Bag.Count(Laurel));
    }

    [Theory]
    [InlineData(125, Writ, 3)]
    [InlineData(125, 1100001, 2)]
    [InlineData(19, 1100001, 1)]
    public void Only_the_cards_for_writs_grow_with_the_road(int cleared, int paidWith, int rank)
    {
        using var game = Playing(cleared, (paidWith, 3000));
        var drawn = game.Ask("logic-lottery_draw", new C2S_LotteryDraw { LotteryID = 2001 }, S2C_LotteryDraw.Parser);
        // The last two digits of a card's ID are its rank. At 125 a writ brings rank 3 and money
        // rank 2; at 19 money brings rank 1.
        Assert.Equal(rank, drawn.AddItems.Single().TempID % 100);
    }

    [Fact]
    public void Point_boxes_open_once_and_begin_anew_after_the_last_in_any_order()
    {
        using var game = Playing(19, (Laurel, 225));
        // Refusal really sends the request, so each accepted box changes what the next one meets.
        // Boxes 4, 1, 3 and 2 complete the round in mixed order. In the new round box 2 is
        // refused, box 1 opens once, and 25 of the 225 points are left.
        Assert.Equal([true, false, true, true, false, true, false, true, false],
            new[] { 4, 4, 1, 3, 5, 2, 2, 1, 1 }.Select(box =>
                game.Refusal("logic-lottery_point_draw", new C2S_LotteryPointDraw { BoxIdx = box }) == 0));
        Assert.Equal(25, game.Saved.Bag.Count(Laurel));
    }

    [Theory]
    [InlineData(1, 120)]
    [InlineData(7, 840)]
    [InlineData(10, 1080)]
    [InlineData(0, 0)]
    [InlineData(-1, 0)]
    [InlineData(35_791_395, 0)] // its price would overflow
    public void Keys_have_their_price(int keys, int price)
    {
        using var game = Playing(48, (Prisms, 2000));
        var before = game.Saved.Bag.Count(Prisms);
        // The result code is ignored, because the bag tells more: a refused purchase must take no
        // Prisms and give no keys. Ten keys cost 1,080 instead of 1,200. For the largest row 120
        // times the count is 4,294,967,400, which wraps to 104 in 32 bits, a price this player
        // could pay.
        game.Refusal("logic-activity_lottery_buy_key", new C2S_ActivityLotteryBuyKey { LotteryId = Vault, KeyCount = keys });
        Assert.Equal((price, price == 0 ? 0 : keys), (before - game.Saved.Bag.Count(Prisms), game.Saved.Bag.Count(Key)));
    }

    [Fact]
    public void The_vault_gives_one_free_chest_a_day_and_none_between_its_runs()
    {
        using var game = Playing(48, (Key, 10));
        const int No = (int)ErrorCode.InvalidRequest;
        // Draws come in ones or tens, so 5 is refused. Ten use up all the keys, the single draw
        // after them is the day's free one, and then nothing is left to pay with.
        Assert.Equal([No, 0, 0, No, No], [Draw(5), Draw(10), Draw(1), Draw(1), Draw(10)]);
        var first = Info();
        // Goes to the exact end that the server gave, measured from the game's own clock and not
        // the machine's.
        game.Wait(DateTimeOffset.FromUnixTimeMilliseconds(first.EndAt) - game.Clock.Now);
        Assert.Equal(((int)ErrorCode.ActivityEnd, false), (Draw(1), Info().IsOpen));
        game.Wait(TimeSpan.FromHours(1));
        // A new run has its own version and starts at 0 points, and its first single draw is free
        // again.
        Assert.Equal((true, 0, first.Version + 1), (Info().IsOpen, Info().LotteryPoint, Info().Version));
        Assert.Equal([0, No], [Draw(1), Draw(1)]);

        int Draw(int count) =>
            game.Refusal("logic-activity_lottery_draw", new C2S_ActivityLotteryDraw { LotteryId = Vault, DrawCount = count });
        S2C_ActivityLotteryInfo Info() => game.Ask("logic-activity_lottery_info",
            new C2S_ActivityLotteryInfo { LotteryId = Vault }, S2C_ActivityLotteryInfo.Parser);
    }

    sealed record Drawn(int Id, long Count)
    {
        /// <summary>
        /// Looked up in the item table, so an ID that is missing there ends the test with an
        /// exception.
        /// </summary>
        public int Color => TableManager.GetItemByID(Id)!.Color;
    }

    static ServerGame Playing(int cleared, params (int, long)[] owned)
    {
        var game = new ServerGame(player =>
        {
            player.ClearedLevel = cleared;
            player.Bag.Add(owned, 0);
        });
        game.Login();
        return game;
    }

    static List<Drawn> Recruit(int cleared, int id)
    {
        using var game = Playing(cleared);
        var offer = TableManager.GetLotteryByID(id)!;
        // Repeat finishes its list inside Do, before the game is disposed. The player stays the
        // same throughout, so the count towards a sure hero carries on from draw to draw.
        return game.Do(player => Repeat(() => game.Feature<LotteryHandlers>().NextCard(player, offer, player.RewardRank())));
    }

    static List<Drawn> Repeat(Func<(int Id, long Count)> draw) =>
        [.. Enumerable.Range(0, Draws).Select(_ => draw()).Select(drawn => new Drawn(drawn.Id, drawn.Count))];

    static bool IsHero(Drawn card) => ItemHelper.GetItemType(card.Id) == ItemHelper.ITEM_TYPE_HERO;

    // Each ends with a hit.
    static List<List<Drawn>> Runs(List<Drawn> cards, Func<Drawn, bool> isHit)
    {
        // The last run holds what came after the last hit, so it has no hit and may be empty.
        List<List<Drawn>> runs = [[]];
        foreach (var card in cards)
        {
            runs[^1].Add(card);
            if (isHit(card)) runs.Add([]);
        }
        return runs;
    }

    static List<Drawn> WithoutSureHeroes(List<Drawn> cards, int within)
    {
        var runs = Runs(cards, IsHero);
        // The longest run must be exactly this long: longer would break the guarantee, and shorter
        // would mean that it sets in too early.
        Assert.Equal(within, runs.Max(run => run.Count));
        // The draw at the limit is a hero by force and would raise the measured share. With a
        // limit of 20, a run of 20 keeps 19 cards, and a run of 7 keeps all 7 with its hero.
        return [.. runs.SelectMany(run => run.Take(within - 1))];
    }

    // Within four standard deviations of the percentage in the text that the player reads.
    void AssertShown(List<Drawn> cards, params (string Key, Func<Drawn, bool> Fits)[] lines)
    {
        var texts = File.ReadAllLines(Path.Combine(PackedContent.Repository, "content/texts/draws.csv"));
        foreach (var (key, fits) in lines)
        {
            // The comma ends the key, so a longer key with the same beginning does not match.
            // Single fails if the text is missing or there twice.
            var text = texts.Single(line => line.StartsWith(key + ","));
            var shown = double.Parse(Regex.Match(text, @"([\d.]+) ?%").Groups[1].Value, CultureInfo.InvariantCulture) / 100;
            // For a shown 5 % and 100,000 draws the leeway is 4 * sqrt(0.05 * 0.95 / 100,000),
            // about 0.28 points, so 4.72 % to 5.28 % pass. Fewer cards widen it.
            var (drawn, leeway) = ((double)cards.Count(fits) / cards.Count, 4 * Math.Sqrt(shown * (1 - shown) / cards.Count));
            output.WriteLine($"{text}; drawn {drawn:P2}");
            Assert.InRange(drawn, shown - leeway, shown + leeway);
        }
    }
}
