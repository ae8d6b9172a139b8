/*
 * Checks when the shop sells a good, what a paid order is worth and how a late delivery is
 * counted. Some tests send the purchase as a client would, others ask StoreHandlers.Sells or grant
 * the good directly, where no payment is of interest. Orders are placed in the player beforehand
 * with a step and, where it matters, with times, since those decide what a purchase may claim. The
 * last test looks at the Purse alone, without a game.
 */
using System.Globalization;
using Logic;
using OrvServer;

namespace OrvTests;

/// <summary>The shop gives nothing away, and takes nothing twice.</summary>
public class ServerShopTests
{
    const string Key = "logic-store_purchase";

    [Theory]
    [InlineData(5, "day_1", 1, ErrorCode.ShopLocked)]
    [InlineData(20, "day_1", 2, ErrorCode.PurchaseRefused)]
    [InlineData(20, "coin_3", 1, ErrorCode.InvalidRequest)]
    [InlineData(20, "nothing", 1, ErrorCode.InvalidRequest)]
    [InlineData(20, "dia_1", 1, ErrorCode.StoreNoOrder)]
    public void A_purchase_is_refused(int stage, string good, int attempt, ErrorCode code)
    {
        using var game = new ServerGame(player => player.ClearedLevel = stage);
        // The first purchase must succeed, or the refusal after it would prove nothing about
        // buying twice.
        if (attempt > 1) Assert.Equal(0, game.Refusal(Key, new C2S_StorePurchase { Id = good }));
        Assert.Equal((int)code, game.Refusal(Key, new C2S_StorePurchase { Id = good }));
    }

    [Theory]
    [InlineData("day_1", 5, 2)]
    [InlineData("week_1", 5, 6)]
    [InlineData("month_1", 6, 1)]
    public void A_pack_is_back_at_four_of_its_next_day_week_or_month(string pack, int month, int day)
    {
        using var game = new ServerGame(player => player.ClearedLevel = 20);
        var back = new DateTimeOffset(2030, month, day, 4, 0, 0, TimeSpan.Zero);
        // The three times are tried in order on the same player: the first purchase uses the pack
        // up, a minute before four it is still gone, and at four it is back. From 1 May the next
        // week starts on the 6th and the next month on 1 June.
        Assert.Equal([true, false, true], new[] { game.Clock.Now, back.AddMinutes(-1), back }.Select(time =>
        {
            game.Clock.Now = time;
            return game.Refusal(Key, new C2S_StorePurchase { Id = pack }) == 0;
        }));
    }

    [Theory]
    [InlineData("vip_01", 31, 0, false)]
    [InlineData("vip_01", 32, 0, true)]
    [InlineData("new_1", 20, 6, true)]
    [InlineData("new_1", 20, 7, false)]
    public void Passes_wait_for_their_page_and_newcomers_packs_last_a_week(string good, int stage, int daysLater, bool isSold)
    {
        using var game = new ServerGame(player => player.ClearedLevel = stage);
        // Six days after the start the newcomers' pack is still sold, and at seven full days it is
        // not.
        game.Wait(TimeSpan.FromDays(daysLater));
        Assert.Equal(isSold, game.Do(player => game.Feature<StoreHandlers>().Sells(player, StoreHandlers.GoodOf(good))));
    }

    [Fact]
    public void Passes_last_to_the_day_and_one_after_the_other()
    {
        using var game = new ServerGame(player => player.ClearedLevel = 32);
        var start = game.Clock.Now;
        // The clock stands still between the two, so the second pass has to be added to the end of
        // the first: 7 days, then 7 + 30. Counted from now, it would end after 30.
        foreach (var (pass, days) in ((string, int)[])[("vip_01", 7), ("vip_02", 7 + 30)])
        {
            game.Do(player => game.Feature<GoodsHandlers>().Grant(player, StoreHandlers.GoodOf(pass)));
            Assert.All(game.Saved.PrivilegeEnds.Values,
                end => Assert.Equal(start.AddDays(days), DateTimeOffset.FromUnixTimeMilliseconds(end)));
        }
    }

    [Fact]
    public void An_order_buys_its_own_good_once_and_only_when_it_is_paid()
    {
        // This order has not been paid. The copy below differs in its number and its step, so the
        // two show what payment alone changes.
        var open = new Order(2, StoreKind.App, "dia_1", "dia_1", 99);
        var paid = open with { Id = 1, Step = OrderStep.Paid };
        using var game = new ServerGame(player => player.Orders = [paid, open]);
        // Each request has one thing wrong: another good than the one ordered, a receipt that does
        // not match, or an order that is not paid.
        C2S_StorePurchase[] forged =
        [
            new() { Id = "dia_6", OrderID = "1", Receipt = paid.Receipt() },
            new() { Id = "dia_1", OrderID = "1", Receipt = "mine" },
            new() { Id = "dia_1", OrderID = "2", Receipt = open.Receipt() },
        ];
        Assert.All(forged, request => Assert.Equal((int)ErrorCode.StoreNoOrder, game.Refusal(Key, request)));
        // The order is paid, but it was opened in the app's store, so the web store must not
        // honour it.
        Assert.Equal((int)ErrorCode.WebStoreNoOrder,
            game.Refusal("logic-webstore_purchase", new C2S_WebStorePurchase { Id = "dia_1", Sku = "dia_1", OrderId = "1" }));

        var honest = new C2S_StorePurchase { Id = "dia_1", OrderID = "1", Receipt = paid.Receipt() };
        Assert.False(game.Ask(Key, honest, S2C_StorePurchase.Parser).DuplicateOrder);
        // Sending the same order again is answered as a success marked as a duplicate, so a client
        // that lost the first reply can finish. The 120 Prisms are there once.
        Assert.True(game.Ask(Key, honest, S2C_StorePurchase.Parser).DuplicateOrder);
        Assert.Equal(120, game.Saved.Bag.Count(Prisms));
    }

    // The sale ends on 2 May, the week on 6 May, both at 04:00.
    [Theory]
    [InlineData("dia_2", "05-02 03:50", "05-02 03:55", "05-02 12:00", "sale")]
    [InlineData("dia_2", "05-02 03:50", "05-02 04:10", "05-02 04:10", "sale")]
    [InlineData("dia_2", "05-02 04:00", "05-02 04:10", "05-30 12:00", "first")]
    [InlineData("week_3", "05-06 03:50", "05-06 03:59", "05-06 04:01", "")]
    [InlineData("week_3", "05-06 03:50", "05-06 04:00", "05-06 04:01", "counts")]
    [InlineData("round_21", "05-06 03:50", "05-06 03:59", "05-06 04:01", "")]
    [InlineData("round_21", "05-06 03:50", "05-06 04:00", "05-06 04:01", "counts")]
    [InlineData("bag_gift", "05-06 03:50", "05-06 03:59", "05-06 04:01", "soldier")]
    [InlineData("bag_gift", "05-05 03:50", "05-05 03:59", "05-05 04:01", "")]
    [InlineData("bag_gift", "05-06 03:50", "05-06 04:00", "05-06 04:01", "counts")]
    [InlineData("privilege_pay_dice", "05-05 12:00", "05-05 12:01", "05-06 04:01", "lap")]
    [InlineData("privilege_pay_dice", "05-05 12:00", "05-05 12:01", "05-06 03:59", "counts")]
    public void What_comes_late_counts_for_the_time_of_its_payment(
        string id, string opened, string paid, string comes, string how)
    {
        DateTimeOffset At(string time) => DateTimeOffset.Parse($"2030-{time}Z", CultureInfo.InvariantCulture);
        using var game = new ServerGame(player => player.ClearedLevel = 45);
        game.Clock.Now = At(paid);
        // The login happens at the time of payment, so the player's day and week are those of the
        // payment. They end later, when the clock moves on to the delivery.
        game.Login();
        var order = new Order(1, StoreKind.App, id, id, 99)
        {
            Step = OrderStep.Paid,
            OpenedAt = At(opened).ToUnixTimeMilliseconds(), PaidAt = At(paid).ToUnixTimeMilliseconds(),
        };
        // With two bags counted, the ordered one is the third, which earns the soldier. One lap is
        // done, so the lap pass has a reward to pay for it.
        game.Do(player => (player.Orders, player.DailyBag.Bought, player.Board.Laps) = ([order], 2, 1));
        game.Clock.Now = At(comes);
        game.Ask(Key, new C2S_StorePurchase { Id = id, OrderID = "1", Receipt = order.Receipt() }, S2C_StorePurchase.Parser);

        var good = StoreHandlers.GoodOf(id);
        var saved = game.Saved;
        // The sale goes by the time the order was opened: opened at 03:50 and paid at 04:10, it
        // still has the bonus. The limits go by the payment: week_3 paid at 03:59 leaves the new
        // week free, paid at 04:00 it uses it up. The signs that are true are joined in this
        // order, so an unexpected one fails the case as well.
        Assert.Equal(how, string.Join(' ', new[]
        {
            ("sale", saved.SaleBonusSeasons.ContainsKey(id)), ("first", saved.UsedFirstBonuses.Contains(id)),
            ("counts", id != "dia_2" && !game.Do(player => game.Feature<StoreHandlers>().Sells(player, good))),
            ("soldier", saved.Mails.Exists(mail => mail.ToString().Contains("111150103"))),
            // The free reward of the first lap is 5, that of the pass 15.
            ("lap", saved.Mails.Exists(mail => mail.Items.Any(item => item is { TempID: Tarnstone, Count: 20 }))),
        }.Where(sign => sign.Item2).Select(sign => sign.Item1)));
    }

    [Theory]
    [InlineData(0, 500)]
    [InlineData(31, 1500)]
    [InlineData(70, 2500)]
    [InlineData(400, 12000)]
    public void The_purse_gains_with_every_month_until_it_is_full(int days, int cents)
    {
        var (purse, now) = (new Purse(), new TestClock().Now.ToUnixTimeMilliseconds());
        // Taking 500 leaves 500, so 501 is one cent too many, and the refused attempt changes
        // nothing. Each month then adds 1000: 70 days hold two of them and give 2500. After 400
        // days the sum would be higher, but it stops at 12000.
        purse.Take(500, now);
        Assert.Throws<PracticeRefusal>(() => purse.Take(501, now));
        Assert.Equal(cents, purse.CentsAt(now + days * GameDay.Day));
    }
}
