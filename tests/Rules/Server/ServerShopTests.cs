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
        if (attempt > 1) Assert.Equal(0, game.Refusal(Key, new C2S_StorePurchase { Id = good }));
        Assert.Equal((int)code, game.Refusal(Key, new C2S_StorePurchase { Id = good }));
    }

    [Theory]
    [InlineData(31, false)]
    [InlineData(32, true)]
    public void The_pass_is_sold_only_when_its_page_is_open(int stage, bool isSold)
    {
        using var game = new ServerGame(player => player.ClearedLevel = stage);
        Assert.Equal(isSold, game.Do(player => game.Feature<StoreHandlers>().Sells(player, StoreHandlers.GoodOf("vip_01"))));
    }

    [Fact]
    public void An_order_buys_its_own_good_once_and_only_when_it_is_paid()
    {
        var open = new Order(2, StoreKind.App, "dia_1", "dia_1", 99);
        var paid = open with { Id = 1, Step = OrderStep.Paid };
        using var game = new ServerGame(player => player.Orders = [paid, open]);
        C2S_StorePurchase[] forged =
        [
            new() { Id = "dia_6", OrderID = "1", Receipt = paid.Receipt() },
            new() { Id = "dia_1", OrderID = "1", Receipt = "mine" },
            new() { Id = "dia_1", OrderID = "2", Receipt = open.Receipt() },
        ];
        Assert.All(forged, request => Assert.Equal((int)ErrorCode.StoreNoOrder, game.Refusal(Key, request)));
        Assert.Equal((int)ErrorCode.WebStoreNoOrder,
            game.Refusal("logic-webstore_purchase", new C2S_WebStorePurchase { Id = "dia_1", Sku = "dia_1", OrderId = "1" }));

        var honest = new C2S_StorePurchase { Id = "dia_1", OrderID = "1", Receipt = paid.Receipt() };
        Assert.False(game.Ask(Key, honest, S2C_StorePurchase.Parser).DuplicateOrder);
        Assert.True(game.Ask(Key, honest, S2C_StorePurchase.Parser).DuplicateOrder);
        Assert.Equal(120, game.Saved.Bag.Count(Prisms));
    }

    [Theory]
    [InlineData(0, 500)]
    [InlineData(31, 3500)]
    [InlineData(70, 6500)]
    [InlineData(400, 12000)]
    public void The_purse_gains_with_every_month_until_it_is_full(int days, int cents)
    {
        var (purse, now) = (new Purse(), new TestClock().Now.ToUnixTimeMilliseconds());
        purse.Take(2500, now);
        Assert.Throws<PracticeRefusal>(() => purse.Take(501, now));
        Assert.Equal(cents, purse.CentsAt(now + days * GameDay.Day));
    }
}
