/*
 * Checks that what the shop sells can be paid for, and that pages, packages and chains agree with
 * the goods they name. The rules on payments work together: goods for money must name a payment,
 * and each payment must be named exactly once over charge and deal.
 */
namespace OrvTests;

// Goods, payments and passes.
public sealed partial class ContentTests
{
    const string Payment = "money needs a payment, and nothing else does.";
    const int ForMoney = 1;

    [Fact]
    public void The_rows_of_the_shop_fit_their_readers()
    {
        Refer("vip", "VipParam", "vip_param");
        Refer("charge", "Vip", "vip");
        Refer("charge", "Payment", "payment");
        Refer("deal", "Payment", "payment");
        Refer("exchange_shop", "ShopId", "exchange_shop_base");
        Refer("exchange_shop", "ItemId", "item");
        Refer("exchange_shop", "MoneyID", "item");
        Refer("exchange_shop_base", "ShowMoneyId", "item");

        Forbid("charge", "a package has the same id.",
            sTable.ChargeById.Values.Where(row => sTable.DealById.ContainsKey(row.Id)));
        // Reads as (type is money) != (has a payment), so it catches goods for money without a
        // payment and other goods that have one.
        Forbid("charge", Payment, sTable.ChargeById.Values.Where(row => row.BuyTpye == ForMoney != (row.Payment != "")));
        Forbid("deal", Payment, sTable.DealById.Values.Where(row => row.BuyTpye == ForMoney != (row.Payment != "")));
        // Both tables are counted together: a payment named by one charge and one deal counts 2
        // and is reported, as is one that nobody names.
        Forbid("payment", "exactly one of the goods must name it.", sTable.PaymentById.Values.Where(row =>
            sTable.ChargeById.Values.Select(good => good.Payment).Concat(sTable.DealById.Values.Select(good => good.Payment))
                .Count(payment => payment == row.Id) != 1));
        Forbid("exchange_shop", "it needs a price and a stock.",
            sTable.ExchangeShopById.Values.Where(row => row.MoneyNum < 1 || row.Times < 1));
        // All three values must match in the same deal. Rows without a deal are left out.
        Forbid("daily_recharge_bag", "the page would show another price or gift than its deal has.",
            sTable.DailyRechargeBagById.Values.Where(row => row.DealId != "" && !sTable.DealById.Values
                .Any(deal => (deal.Id, deal.Payment, deal.Reward) == (row.DealId, row.Payment, row.Reward))));
        // Ids are not trimmed after the split, so a space behind a comma makes an id unknown.
        Forbid("round_recharge_group", "its chain names something that is no deal.", sTable.RoundRechargeGroupById.Values
            .Where(row => !row.IncludeRoundRecharge.Trim('[', ']').Split(',').All(sTable.DealById.ContainsKey)));
        // A value without a leading bracket is not a list and passes. In a list, the second number
        // of a pair is the bonus, hence Values and not Keys.
        Forbid("vip_param", "it names no bonus.", sTable.VipParamById.Values
            .Where(row => row.Value.StartsWith('[') && !Counts(row.Value).Values.All(sTable.AttributeBuffById.ContainsKey)));
    }
}
