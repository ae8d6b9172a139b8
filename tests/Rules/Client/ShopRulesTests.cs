/*
 * Checks the shop's decisions: which packages are listed or free to take, which packs quick buy
 * offers, when a sale shows a tip, and how receipts and prizes are read. Most tests call one rule
 * directly with data built on the spot; only the sale needs a ClientStage, since it is compared
 * with the player's clock.
 */
using Logic;
using OrvServer;

namespace OrvTests;

/// <summary>Which goods the shop lists and offers, and what it reads of stores.</summary>
[Collection("host")]
public class ShopRulesTests
{
    [Theory]
    [InlineData(2, -1, 9, true, true, false)]
    [InlineData(2, 3, 2, true, true, true)]
    [InlineData(2, 3, 3, false, true, false)]
    [InlineData(2, 3, 3, true, false, false)]
    [InlineData(3, 1, 0, false, false, true)]
    [InlineData(5, 1, 0, false, false, false)]
    public void A_free_package_is_listed_among_the_daily_ones_and_lights_the_dot(
        int kind, int limit, int bought, bool hides, bool listed, bool lights)
    {
        var good = new ShopPackageDB(new() { DealTpye = kind, PurchaseLimit = limit, IsHide = hides });
        // A package disappears only if it is marked to hide and its limit is used up, as with 3
        // bought of 3. A limit of -1 never counts as used up, so 9 bought leave it listed, yet it
        // does not light the dot. Kind 3 lights the dot without being listed in tab 2.
        Assert.Equal((listed, lights), (good.IsListed(tab: 2, bought), good.IsFreeToTake(bought)));
    }

    [Theory]
    [InlineData(300, "500a 1000a")]
    [InlineData(500, "500a 1000a")]
    [InlineData(501, "1000a")]
    [InlineData(5000, "1000a")]
    [InlineData(-20, "100a 1000a")]
    public void Quick_buy_offers_the_pack_that_is_enough_and_the_largest(int shortfall, string offered)
    {
        // The number in the id is the amount in the reward, and the letter tells packs of equal
        // amount apart. For 300 the smallest sufficient pack is 500, and the first one in the list
        // wins, so "500a" and not "500b". For 501 that pack is also the largest and is offered
        // once; for 5000 none suffices and only the largest remains.
        string[] ids = ["1000a", "500a", "100a", "500b", "1000b"];
        var packs = ids.Select(id => new ShopChargeDB(new() { Id = id, Reward = $"[[1100002,{id[..^1]}]]" })).ToList();
        Assert.Equal(offered, string.Join(' ', ShopQuickUIMediator.Choose(packs, shortfall).Select(pack => pack.GetID())));
    }

    [Theory]
    [InlineData(-10, 10, "dia_2", true, true)]
    [InlineData(5, 10, "dia_2", false, false)]
    [InlineData(-10, -5, "dia_2", true, false)]
    [InlineData(-10, 10, "dia_1", true, false)]
    [InlineData(-10, 10, "unknown", true, false)]
    public void Only_a_running_sale_with_a_bonus_has_a_tip(int startsIn, int endsIn, string charge, bool started, bool hasTip)
    {
        using var stage = new ClientStage();
        var (shop, now) = (ShopDataManager.Instance, PlayerProxy.Instance.GetTimeStamp());
        // Offsets are in seconds, the clock in milliseconds.
        var sale = new ShopSpringSaleData { StartAt = now + startsIn * 1000, EndAt = now + endsIn * 1000, ChargeID = { charge } };
        shop.SetSpringSales(new() { SpringSaleData = { sale } });
        // The end is returned for a sale that has begun, even if it is already over; the tip also
        // needs the sale to be still running and the charge to have a bonus.
        Assert.Equal((started, hasTip), (shop.IsInSpringSale(charge) == sale.EndAt, shop.GetSpringSaleTips() != null));
    }

    [Fact]
    public void A_receipt_tells_when_it_was_paid()
    {
        var order = new Order(1, StoreKind.App, "dia_1", "dia_1", 99) { Step = OrderStep.Paid, PaidAt = 1700000000000 };
        Assert.Equal("11/14/2023 10:13:20 PM", AppStoreManager.GetPurchaseTimeInReceipt(order.Receipt()));
        // Empty, wrongly shaped or incomplete receipts give an empty text instead of an exception.
        Assert.All(["", "[]", "{}", """{"Payload":"7"}"""],
            broken => Assert.Empty(AppStoreManager.GetPurchaseTimeInReceipt(broken)));
    }

    /// <summary>
    /// The amount is the last number of the prize, so [5001, 7, 30] gives 30. Exactly 1000 is still
    /// written out; 1500 becomes 1.5K.
    /// </summary>
    [Theory]
    [InlineData("x1000", 1100001, 1000)]
    [InlineData("x1.5K", 1100001, 1500)]
    [InlineData("x30", 5001, 7, 30)]
    public void A_value_package_shortens_amounts_above_a_thousand(string written, params int[] prize) =>
        Assert.Equal(written, ShopValuePackageItem.AmountOf([.. prize]));
}
