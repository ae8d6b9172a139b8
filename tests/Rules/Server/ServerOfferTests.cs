/*
 * Checks the exchange market, the daily bag, the round packs and the lap pass for goods given too
 * early, too often or not at all. Open starts a game at stage 45 with 90 Tarnstone and logs in,
 * and the tests then send requests or buy through Buy. Buy skips the payment but asks the same
 * features that may withhold a good before it grants one. Most of the tests then move the clock by
 * days or weeks to see which limits start afresh.
 */
using Google.Protobuf;
using Logic;
using OrvServer;

namespace OrvTests;

/// <summary>Markets and offers give only what is due, and that once.</summary>
public class ServerOfferTests
{
    const int Chests = 1000102, Drummer = 111210103, Axeman = 111150103;

    /// <summary>
    /// The theory passes just the name of a wish and looks the request up here, so a failed case is
    /// reported in plain words. A new entry becomes a test case by itself, since Undue is built
    /// from the keys.
    /// </summary>
    static readonly Dictionary<string, (string Key, IMessage Request)> Wishes = new()
    {
        ["no purchase"] = ("exchange_shop_buy", new C2S_ExchangeShopBuy { ExchangeGoodsID = Chests }),
        ["a refund"] = ("exchange_shop_buy", new C2S_ExchangeShopBuy { ExchangeGoodsID = Chests, Count = -1 }),
        ["more than the stock"] = ("exchange_shop_buy", new C2S_ExchangeShopBuy { ExchangeGoodsID = 1000201, Count = 4 }),
        ["two for the price of one"] = ("exchange_shop_buy", new C2S_ExchangeShopBuy { ExchangeGoodsID = Chests, Count = 2 }),
        ["the bought bag"] = ("recharge_reward", new C2S_RechargeReward { Kind = 2 }),
        ["an unearned soldier"] = ("recharge_reward", new C2S_RechargeReward { Kind = 3 }),
        ["a better soldier"] = ("recharge_solider_set", new C2S_RechargeSoliderSet { Kind = 3, SoliderId = Drummer }),
        ["a gift before buying"] = ("first_charge_rewards_claim", new C2S_FirstChargeRewardsClaim { RewardId = 1 }),
        ["the free pack in the shop"] = ("store_purchase", new C2S_StorePurchase { Id = "round_41" }),
        ["a developer's event"] = ("cumulative_pay_task_claim", new C2S_CumulativePayTaskClaim { TaskID = 11 }),
    };

    public static TheoryData<string> Undue => [.. Wishes.Keys];

    [Theory]
    [MemberData(nameof(Undue))]
    public void What_is_not_due_is_refused(string wish)
    {
        // The large sum already spent keeps a claim from being refused merely because too little
        // was paid.
        using var game = Open(player => player.Spent[CumulativePayType.CumulativeCoin] = 99999);
        Assert.NotEqual(0, game.Refusal("logic-" + Wishes[wish].Key, Wishes[wish].Request));
        // Open gave 90 Tarnstone. A refused request must neither take any of it nor, as with a
        // count of -1, add to it.
        Assert.Equal(90, game.Saved.Bag.Count(Tarnstone));
    }

    [Fact]
    public void Free_rewards_come_once_a_day()
    {
        using var game = Open();
        for (var day = 0; day < 2; day++)
        {
            // The first round of a day is granted and the second refused, for both rewards. A
            // refusal code of 0 means that the request went through.
            foreach (var granted in new[] { true, false })
            {
                Assert.Equal(granted, game.Refusal("logic-recharge_reward", new C2S_RechargeReward { Kind = 1 }) == 0);
                Assert.Equal(granted, game.Refusal("logic-claim_free_round_recharge", new C2S_ClaimFreeRoundRecharge()) == 0);
            }
            game.Wait(TimeSpan.FromDays(1));
        }
    }

    [Fact]
    public void A_chain_is_sold_in_order_and_begins_anew_and_the_single_one_ends()
    {
        using var game = Open();
        var packs = game.Ask("logic-round_recharge_info", new C2S_RoundRechargeInfo(), S2C_RoundRechargeInfo.Parser);
        Assert.Equal(game.Feature<VaultHandlers>().EndAt, packs.GroupList.Single(group => group.DealId == "round_51").EndAt);
        string[] tried = ["round_22", "round_21", "round_21", "round_22", "round_22", "round_22", "round_51", "round_61"];
        // Each purchase changes what the next may do, so the order matters. round_22 is withheld
        // until round_21 is bought, round_21 sells once and round_22 twice. round_51 is not sold
        // at all here, and round_61 is.
        Assert.Equal([false, true, false, true, true, false, false, true], tried.Select(deal => Buy(game, deal)));

        game.Wait(TimeSpan.FromDays(7));
        // After a week the chain starts again at round_21, while round_62 stays withheld although
        // round_61 was bought.
        Assert.Equal((true, false), (Buy(game, "round_21"), Buy(game, "round_62")));

        // The second step of a month.
        Assert.Equal([true, true], [Buy(game, "round_31"), Buy(game, "round_32")]);
        game.Wait(TimeSpan.FromDays(7));
        // A week does not start this chain anew: its first step stays sold, and the second can be
        // bought once more.
        Assert.Equal((false, true), (Buy(game, "round_31"), Buy(game, "round_32")));
    }

    [Fact]
    public void A_bag_is_sold_once_a_day_and_soldiers_left_waiting_come_by_mail()
    {
        // Four bags are already counted, so the one sold below is the fifth. The second try on the
        // same day is withheld.
        using var game = Open(player => player.DailyBag.Bought = 4);
        Assert.Equal((true, false), (Buy(game, "bag_gift"), Buy(game, "bag_gift")));
        Assert.Equal(0, game.Refusal("logic-recharge_solider_set", new C2S_RechargeSoliderSet { Kind = 4, SoliderId = Drummer }));
        var third = game.Ask("logic-recharge_reward", new C2S_RechargeReward { Kind = 3 }, S2C_RechargeReward.Parser);
        // The third reward is collected here by hand, so it must not come again by mail later on.
        Assert.Equal(Axeman, Assert.Single(third.Items).TempID);

        game.Wait(TimeSpan.FromDays(30));
        // A month later the chosen Drummer, which was not collected, lies in exactly one mail. The
        // search goes through the mail's text, where the item's number appears.
        var mail = Assert.Single(game.Saved.Mails, mail => mail.ToString().Contains($"{Drummer}"));
        Assert.DoesNotContain($"{Axeman}", mail.ToString());
        Assert.Equal(0, game.Saved.DailyBag.Bought);
        var next = game.Ask("logic-recharge_info", new C2S_RechargeInfo(), S2C_RechargeInfo.Parser);
        // The count of bags is back at 0, but the soldier chosen last is still remembered for the
        // fourth reward.
        Assert.Equal(Drummer, next.Rewards.Single(reward => reward.Kind == 4).LastSoliderId);
    }

    [Fact]
    public void The_lap_pass_is_sold_once_a_week()
    {
        using var game = Open();
        Assert.Equal((true, false), (Buy(game, DiceBoardRules.LapPass), Buy(game, DiceBoardRules.LapPass)));
        game.Wait(TimeSpan.FromDays(7));
        // The second purchase on the same day was withheld, so this one shows that seven days are
        // enough to lift the limit.
        Assert.True(Buy(game, DiceBoardRules.LapPass));
    }

    static ServerGame Open(Action<Player>? prepare = null)
    {
        var game = new ServerGame(player =>
        {
            player.ClearedLevel = 45;
            player.Bag.Add([(Tarnstone, 90)], 0);
        });
        game.Login();
        // The test's own changes come after the login, so they stand on top of whatever the login
        // did to the player.
        if (prepare != null) game.Do(prepare);
        return game;
    }

    // As a store does it, without the money.
    static bool Buy(ServerGame game, string deal) => game.Do(player =>
    {
        // One feature that withholds the good is enough to stop the sale, and then nothing is
        // granted. Check and grant share one Do, and the grant itself is what later calls find
        // recorded.
        var good = Good.Of(TableManager.GetDealByID(deal)!);
        if (game.Game.Features.Any(feature => feature.Withholds(player, good))) return false;
        game.Feature<GoodsHandlers>().Grant(player, good);
        return true;
    });
}
