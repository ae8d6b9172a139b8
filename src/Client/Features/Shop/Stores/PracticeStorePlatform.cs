/*
 * Plays the store through PracticeService: Buy opens an order and shows the checkout, and both a
 * closed checkout and Replay end in Report, which turns an order into a call on the listener. An
 * empty receipt marks an order as unpaid throughout. Start has to come first, since it sets the
 * listener that the answers go to.
 */
using System.Globalization;
using OrvEngine;

namespace OrvGame;

/// <summary>No store is reached: our own server keeps the orders, and the practice purse pays.</summary>
public sealed class PracticeStorePlatform : IStorePlatform
{
    IStoreListener mListener = null!;

    static PracticeService Server => PracticeService.Instance;

    public void Start(IReadOnlyCollection<string> products, IStoreListener listener)
    {
        mListener = listener;
        Server.Ask(new ListProducts(StoreKind.App), list =>
        {
            // The listener gets its prices before the replay, because a replayed purchase is
            // logged with the currency found there.
            listener.OnInitialized([.. list.Products.Where(product => products.Contains(product.Id)).Select(Describe)]);
            Replay();
        }, Note);
    }

    public void Buy(string product) => Server.Ask(new OpenAppOrder(product),
        order => PracticeCheckout.Show(order, "store_title", Finish), why => Fail(product, why));

    /// <summary>
    /// Report wrote the order's number as the transaction id, and here it is read back.
    /// </summary>
    public void Confirm(StorePurchase purchase) =>
        Server.Ask(new ConfirmOrder(int.Parse(purchase.TransactionId, CultureInfo.InvariantCulture)), _ => { }, Note);

    public void Replay() => Server.Ask(new ListUnconfirmedOrders(), list => list.Orders.ForEach(Report), Note);

    // Only the server knows for sure that nothing was paid.
    void Finish(OrderState order)
    {
        // Without a receipt the order is fetched again, so a payment whose answer was lost still
        // arrives as a purchase.
        if (order.Receipt != "") Report(order);
        else Server.Ask(new ShowOrder(order.Id), Report, why => Fail(order.Product, why));
    }

    void Report(OrderState order)
    {
        if (order.Receipt == "") mListener.OnPurchaseFailed(order.Product, PurchaseFailureReason.UserCancelled);
        else mListener.ProcessPurchase(new(order.Product, $"{order.Id}", order.Receipt));
    }

    void Fail(string product, string why)
    {
        Toast(why);
        // An unfinished order is told as a duplicate, which makes AppStoreManager replay it.
        mListener.OnPurchaseFailed(product,
            why == StoreRefusals.Unfinished ? PurchaseFailureReason.DuplicateTransaction : PurchaseFailureReason.Other);
    }

    static StoreProduct Describe(ListedProduct product) => new(product.Id,
        PracticeCheckout.Dollars(product.Cents), PracticeCheckout.Currency, PracticeCheckout.Amount(product.Cents));

    // Nobody waits for these answers, and each is asked for again.
    static void Note(string why) => Log.Info($"The store did not answer: {why}");
}
