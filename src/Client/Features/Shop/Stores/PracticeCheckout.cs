using System.Globalization;

namespace OrvGame;

/// <summary>The payment page of both practice stores: a good, its price, and the purse that pays.</summary>
public static class PracticeCheckout
{
    public const string Currency = "USD";

    /// <summary>"$4.99".</summary>
    public static string Dollars(int cents) => "$" + Amount(cents).ToString(CultureInfo.InvariantCulture);

    public static decimal Amount(int cents) => cents * 0.01m;

    /// <param name="closed">Gets the order as the page last knew it. One that seems unpaid may have lost only its answer.</param>
    public static void Show(OrderState order, string titleKey, Action<OrderState> closed)
    {
        var name = ShopDataManager.Instance.GoodOfProduct(order.Product)?.GetName() ?? order.Product;
        var text = I18N.T("store_order", ("name", name), ("price", Dollars(order.Cents)), ("purse", Dollars(order.PurseCents)));
        var canPay = order.Cents <= order.PurseCents;
        new PracticePage(I18N.T(titleKey), text)
        {
            Buttons =
            [
                new(I18N.T("store_buy", "price", Dollars(order.Cents)), Pay) { Stays = true, Enabled = canPay },
                new(I18N.T("store_cancel"), () => { }),
            ],
            Closed = () => closed(order),
        }.Show();
        if (!canPay) PracticePageUI.ShowProblem("store_purse_short");

        void Pay() => PracticeService.Instance.Ask(new PayOrder(order.Id), paid =>
        {
            order = paid;
            PracticePageUI.Close();
        });
    }
}
