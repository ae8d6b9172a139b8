/*
 * Checks the goods that move between a guild and its members: the sign-in, donations, the two
 * shops, restocking and the ranking of guilds in a war. Most tests start from `AsMember`, a player
 * in a guild with a known purse, and send requests as a client would. They then compare the answer
 * with the saved player, so that a refusal is also seen to cost nothing. Several go through
 * `ChangeGuild` to show that a day's limits belong to the character and not to the guild.
 */
using Logic;
using OrvServer;

namespace OrvTests;

public sealed class GuildGoodsRulesTests
{
    /// <summary>
    /// Goods of the rare shop. The ordinary shop does not sell them, even though the number is
    /// valid there.
    /// </summary>
    const int HeraldsWrit = 905;

    // Fragments: of two blue heroes that are owned, of a blue one that is not, and of a purple one that is.
    const int Grusk = 211110100, Faelin = 211210100, Ysolde = 211010100, Ozra = 211120100;

    /// <summary>
    /// A little more than the twenty minutes in which the events of a day happen, so that they are
    /// over after this wait.
    /// </summary>
    static readonly TimeSpan Day = TimeSpan.FromDays(1), DaysEvents = TimeSpan.FromMinutes(21);

    [Fact]
    public void The_sign_in_pays_the_chosen_card_once_a_day_whatever_the_guild()
    {
        using var game = AsMember();
        // Cards are counted from 0, and numbers outside the row are refused. The refusals must not
        // use up the day's draw, which succeeds right after them.
        Assert.All([-1, 5],
            card => Assert.NotEqual(0, game.Refusal("logic-guild_sign_draw", new C2S_GuildSignDraw { Index = card })));
        var draw = game.Ask("logic-guild_sign_draw", new C2S_GuildSignDraw { Index = 3 }, S2C_GuildSignDraw.Parser);
        Assert.Equal((draw.ShowRewards[3].TempID, draw.ShowRewards[3].Count), (draw.Rewards[0].TempID, draw.Rewards[0].Count));

        ChangeGuild(game);
        // A request without an index means card 0, which is valid, as the same request succeeds a
        // day later. So this refusal comes from the draw already made.
        Assert.NotEqual(0, game.Refusal("logic-guild_sign_draw", new C2S_GuildSignDraw()));
        game.Wait(Day);
        Assert.Equal(0, game.Refusal("logic-guild_sign_draw", new C2S_GuildSignDraw()));
    }

    [Fact]
    public void Coins_are_taken_three_times_a_day_and_only_if_they_are_there()
    {
        using var game = AsMember();
        var coins = game.Saved.Bag.Count(Coins);
        // Donation 3 is known but costs more than the player has, so it is answered without
        // success. The unknown numbers below are refused outright. Neither takes one of the three
        // donations.
        Assert.False(Donate(game, 3).IsSuccess);
        Assert.All([0, 4, 5],
            id => Assert.NotEqual(0, game.Refusal("logic-guild_donation", new C2S_GuildDonation { DonationId = id })));
        Assert.Equal([2, 1, 0], new[] { 1, 2, 1 }.Select(id => Donate(game, id).LeftDonationTimes));
        // Only the three successful donations show: 14,000 coins less, 100 merit more than the 620
        // at the start, and 100 for the guild's stores.
        Assert.Equal((coins - 14_000, 720, 100),
            (game.Saved.Bag.Count(Coins), game.Saved.Bag.Count(Merit), game.Saved.Guild!.Stores));

        ChangeGuild(game);
        Assert.NotEqual(0, game.Refusal("logic-guild_donation", new C2S_GuildDonation { DonationId = 1 }));
    }

    /// <summary>
    /// Five fragments are needed, and 4 and 1 are taken. Two counts can also make five and still
    /// fail: 3 and 2 of Grusk are more than the four owned, and 6 and -1 hide a negative count. The
    /// last three cases name a hero not owned, a wrong colour and a hero instead of a fragment.
    /// </summary>
    [Theory]
    [InlineData(true, Grusk, 4, Faelin, 1)]
    [InlineData(false, Grusk, 3, Faelin, 1)]
    [InlineData(false, Grusk, 4, Faelin, 2)]
    [InlineData(false, Grusk, 3, Grusk, 2)]
    [InlineData(false, Grusk, 6, Faelin, -1)]
    [InlineData(false, Grusk, 4, Ysolde, 1)]
    [InlineData(false, Grusk, 4, Ozra, 1)]
    [InlineData(false, Grusk, 4, Faelin + 1, 1)]
    public void Only_the_right_number_of_fitting_fragments_is_taken(bool isTaken, int one, int count, int other, int otherCount)
    {
        using var game = AsMember();
        // Gives enough fragments of the unfit heroes, so that these cases fail for what they are
        // and not for being too few. The number after a fragment's is its hero, so Ozra is added
        // here and Ysolde is removed below.
        game.Do(player => player.Bag.Add([(Ysolde, 5), (Ozra + 1, 1), (Ozra, 5)], 0));
        game.Do(player => player.Bag.Items.RemoveAll(item => item.TempID == Ysolde + 1));
        var request = new C2S_GuildFragmentDonation
        {
            DonationId = 5,
            DonationItem = { new Item { TempID = one, Count = count }, new Item { TempID = other, Count = otherCount } },
        };
        Assert.Equal(isTaken, game.Ask("logic-guild_fragment_donation", request, S2C_GuildFragmentDonation.Parser).IsSuccess);
        var saved = game.Saved;
        // If the gift is not taken, the fragments, the merit and the day's count all stay as they
        // were.
        Assert.Equal(isTaken ? (0, 660, 1) : (4, 620, 0),
            (saved.Bag.Count(Grusk), saved.Bag.Count(Merit), saved.Today.FragmentDonations));
    }

    [Theory]
    [InlineData("")]
    [InlineData("7: 100", 1)]
    [InlineData("2: 200", 2)]
    public void The_week_ends_with_one_mail_for_a_donor_s_place(string mail, params int[] gifts)
    {
        using var game = AsMember();
        foreach (var gift in gifts) Donate(game, gift);
        // Lets the events of the day pass before the ranking is asked for.
        game.Wait(DaysEvents);
        var donors = game.Ask("logic-guild_donation_rank", new C2S_GuildDonationRank(), S2C_GuildDonationRank.Parser).Users;
        Assert.Equal(donors.OrderByDescending(user => user.ContributionValue), donors);

        game.Wait(Day * 7);
        // The second week has no gift from the player, so it must not bring a second mail.
        game.Wait(Day * 7);
        var mails = game.Saved.Mails.Where(mail => mail.Title == "mail_41_title");
        Assert.Equal(mail, string.Join(' ', mails.Select(mail => $"{mail.Params[0]}: {mail.Items.Single().Count}")));
    }

    [Fact]
    public void Goods_are_sold_within_stock_and_purse_and_a_new_guild_brings_no_new_ones()
    {
        using var game = AsMember();
        // The cheapest goods, so that the merit is enough for the whole stock.
        var goods = Shop(game).Goods.MinBy(offer => offer.Consume.Count)!;
        Assert.All([0, -1, goods.ShopStock + 1], count => Assert.False(Buy(game, goods.GoodsId, count)));
        Assert.False(Buy(game, HeraldsWrit, 1));
        Assert.True(Buy(game, goods.GoodsId, goods.ShopStock));
        ChangeGuild(game);
        Assert.False(Buy(game, goods.GoodsId, 1));

        // `AsMember` gives 620 merit, and this is what the ordinary shop has left of it.
        var merit = 620 - goods.Consume.Count * goods.ShopStock;
        // Two cost 300 merit, so one costs 150, and `int.MaxValue` of them is a price that does
        // not fit into an int. The sale that succeeds comes last, so the merit checked below also
        // shows that the failed ones took nothing.
        foreach (var (count, isSold) in new[] { (0, false), (-1, false), (int.MaxValue, false), (4, false), (2, true) })
            Assert.Equal(isSold, game.Ask("logic-guild_rare_shop_buy",
                new C2S_GuildRareShopBuy { GoodsId = HeraldsWrit, GoodsCount = count }, S2C_GuildRareShopBuy.Parser).IsSuccess);
        Assert.Equal(merit - 300, game.Saved.Bag.Count(Merit));
    }

    /// <summary>
    /// The first restock costs 200, as 599 leaves 399, and that is not enough for the second. All
    /// three together cost 1200, and a fourth is not granted even with 3800 left. A manager may not
    /// restock at all.
    /// </summary>
    [Theory]
    [InlineData(true, 5000, 3, 3800)]
    [InlineData(true, 599, 1, 399)]
    [InlineData(false, 5000, 0, 5000)]
    public void The_leader_restocks_at_rising_prices(bool leads, int stores, int restocks, int storesLeft)
    {
        using var game = ServerGame.InGuild((server, player) =>
        {
            if (leads) server.Lead(player);
            else server.Join(player, job: GuildJob.Manager);
            // Comes after joining or leading, as the player has no guild before that.
            player.Guild!.Stores = stores;
        });
        var done = Enumerable.Range(0, 4)
            .Count(_ => game.Ask("logic-guild_shop_stock", new C2S_GuildShopStock(), S2C_GuildShopStock.Parser).IsSuccess);
        Assert.Equal((restocks, storesLeft), (done, game.Saved.Guild!.Stores));
    }

    [Fact]
    public void Each_day_a_character_buys_and_one_who_leads_restocks()
    {
        using var game = AsMember();
        for (var day = 1; day <= 2; day++)
        {
            Assert.Equal((9, 0), (Shop(game).Goods.Count, Shop(game).CurStockTimes));
            game.Wait(DaysEvents);
            Assert.Contains("logic-guild_shop_update_notify", game.Pushes.Keys);
            // Purchases of others add up over the days, while the count of restocks begins at 0
            // again each day, as the check at the top of the loop shows.
            Assert.Equal((day, 1), (game.Saved.Guild!.Purchases.Count, Shop(game).CurStockTimes));
            game.Wait(Day);
        }
    }

    [Fact]
    public void The_war_ranks_only_guilds_with_points()
    {
        using var game = new ServerGame(player => player.ClearedLevel = PreparedGuild.Stages, with: [typeof(War)]);
        // Joins the open guild, which has 90 points in `War`.
        game.Do(player => game.Game.Join(player));
        var page = game.Ask("logic-guild_rank_arena_point", new C2S_GuildRankArenaPoint { Start = 2, Count = 20 },
            S2C_GuildRankArenaPoint.Parser);
        // Guild 9 leads with 300 points but is cut off, as the page starts at rank 2. Guild 2 has
        // no points and gets no rank, so the player's guild is third and not fourth.
        Assert.Equal([(2, 250), (3, 90)], page.RankList.Select(row => (row.Rank, row.RankArenaPoint)));
        Assert.Equal(3, page.Self.Rank);
    }

    static ServerGame AsMember() => ServerGame.InGuild((server, player) =>
    {
        server.Join(player);
        player.Bag.Add(PreparedGuild.Belongings, server.Now);
    });

    /// <summary>
    /// The guild has to be left before another can be joined. The check makes sure that the change
    /// took place, or the refusals after it would prove nothing.
    /// </summary>
    static void ChangeGuild(ServerGame game)
    {
        game.Ask("logic-guild_exit", new C2S_GuildExit(), S2C_GuildExit.Parser);
        game.Ask("logic-guild_join", new C2S_GuildJoin { GuildId = 8 }, S2C_GuildJoin.Parser);
        Assert.Equal(8, game.Saved.Guild!.Id);
    }

    static S2C_GuildDonation Donate(ServerGame game, int id) =>
        game.Ask("logic-guild_donation", new C2S_GuildDonation { DonationId = id }, S2C_GuildDonation.Parser);

    static S2C_GuildShopInfo Shop(ServerGame game) =>
        game.Ask("logic-guild_shop_info", new C2S_GuildShopInfo(), S2C_GuildShopInfo.Parser);

    static bool Buy(ServerGame game, int id, int count) =>
        game.Ask("logic-guild_shop_buy", new C2S_GuildShopBuy { GoodsId = id, GoodsCount = count }, S2C_GuildShopBuy.Parser)
            .IsSuccess;

    /// <summary>
    /// Replaces the guilds' war points with fixed ones that are not sorted, so the order on the
    /// page is the ranking's own work.
    /// </summary>
    sealed class War : GuildFeature
    {
        public override IEnumerable<KeyValuePair<int, int>> WarPoints(Player player) =>
            [new(1, 250), new(2, 0), new(PreparedGuild.Open, 90), new(9, 300)];
    }
}
