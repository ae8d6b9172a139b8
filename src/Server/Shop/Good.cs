using OrvTable;

namespace OrvServer;

/// <summary>Something that is sold, whichever table it stands in. Rewards, price and bonuses are item strings.</summary>
record Good(string Id, string Reward, string Price = "")
{
    public const int Unlimited = -1;

    public bool CostsMoney { get; init; }

    /// <summary>The price of a good that costs money.</summary>
    public Tab_Payment? Payment { get; init; }

    public int Cents => (int)Math.Round((Payment?.Usd ?? 0) * 100);

    /// <summary>How often it is sold in each period, or in all if it has none.</summary>
    public int Limit { get; init; } = Unlimited;

    public Period? Per { get; init; }

    public string FirstBonus { get; init; } = "";

    /// <summary>Comes once in each sale, in place of the first bonus, which is not used up by it.</summary>
    public string SaleBonus { get; init; } = "";

    public static Good Of(Tab_Deal row) => new(row.Id, row.Reward, row.BuyTpye == Deals.ForItems ? row.Price : "")
    {
        CostsMoney = row.BuyTpye == Deals.ForMoney,
        Payment = TableManager.GetPaymentByID(row.Payment),
        // The packages of other screens are limited by their features.
        Limit = row.DealTpye > Deals.Monthly ? Unlimited : row.PurchaseLimit,
        Per = row.DealTpye switch
        {
            Deals.Daily => Period.Day,
            Deals.Weekly => Period.Week,
            Deals.Monthly => Period.Month,
            _ => null,
        },
    };

    public static Good Of(Tab_Charge row) => new(row.Id, row.Reward, row.BuyTpye == Deals.ForItems ? row.Price : "")
    {
        CostsMoney = row.BuyTpye == Deals.ForMoney, Payment = TableManager.GetPaymentByID(row.Payment),
        FirstBonus = row.ExtraReward, SaleBonus = row.ActivityExtraReward,
    };

    public static Good Of(Tab_ExchangeShop row) =>
        new($"exchange_{row.Id}", $"[[{row.ItemId},{row.ItemNum}]]", $"[[{row.MoneyID},{row.MoneyNum}]]")
        {
            Limit = row.Times, Per = Period.Day,
        };
}
