namespace OrvServer;

/// <summary>Stands in for both stores: it takes money from the purse, and keeps each order until its goods have come.</summary>
class PracticeStoreHandlers : Handlers
{
    // Closed orders are remembered for a while, so that one which is sent again is known as granted.
    const int MostClosedOrders = 50;

    // Its months count from the player's first.
    [Opens(Period.Month)]
    void CountPurse(Player player) => player.Purse.CentsAt(Now);

    [Practice]
    ProductList List(Player player, ListProducts request) => new(
    [
        .. from good in StoreHandlers.AllGoods()
           where good.CostsMoney
           select new ListedProduct(ProductOf(good, request.Store), good.Cents),
    ]);

    [Practice]
    OrderState Open(Player player, OpenAppOrder request) => Open(player, StoreKind.App, request.Product);

    [Practice]
    OrderState Open(Player player, OpenWebOrder request)
    {
        player.WebAccountOf(request.Token, Now);
        return Open(player, StoreKind.Web, request.Sku);
    }

    // Who has not heard the answer may pay again, and pays nothing more.
    [Practice]
    OrderState Pay(Player player, PayOrder request)
    {
        var order = OrderOf(player, request.Order);
        if (order.Step != OrderStep.Open) return StateOf(player, order);
        CheckSale(player, StoreHandlers.GoodOf(order.Good));
        player.Purse.Take(order.Cents, Now);
        (order.Step, order.PaidAt) = (OrderStep.Paid, Now);
        return StateOf(player, order);
    }

    [Practice]
    OrderState Show(Player player, ShowOrder request) => StateOf(player, OrderOf(player, request.Order));

    [Practice]
    OrderList List(Player player, ListUnconfirmedOrders request) => Unfinished(player, StoreKind.App);

    // The inventory is the player's, whichever of their accounts has paid.
    [Practice]
    OrderList List(Player player, ListWebInventory request)
    {
        player.WebAccountOf(request.Token, Now);
        return Unfinished(player, StoreKind.Web);
    }

    [Practice]
    PracticeDone Confirm(Player player, ConfirmOrder request) => Close(player, order => order.Id == request.Order);

    [Practice]
    PracticeDone Consume(Player player, ConsumeWebUnit request)
    {
        player.WebAccountOf(request.Token, Now);
        return Close(player, order => order.Store == StoreKind.Web && order.Product == request.Sku);
    }

    // There is one payment page, so a new order replaces one that was never paid.
    OrderState Open(Player player, StoreKind store, string product)
    {
        var good = StoreHandlers.AllGoods().FirstOrDefault(good => good.CostsMoney && ProductOf(good, store) == product)
            ?? throw new Refusal("There is no such product");
        if (player.Orders.Exists(order => order.Store == store && order.Good == good.Id && order.IsUnfinished()))
            throw new PracticeRefusal(StoreRefusals.Unfinished);
        CheckSale(player, good);
        player.Orders.RemoveAll(order => order.Step == OrderStep.Open);
        player.Orders.Add(new(++player.LastOrderId, store, product, good.Id, good.Cents) { OpenedAt = Now });
        return StateOf(player, player.Orders[^1]);
    }

    void CheckSale(Player player, Good good)
    {
        if (!StoreHandlers.IsOpenTo(player)) throw new PracticeRefusal("store_closed");
        if (!Game.Feature<StoreHandlers>().Sells(player, good)) throw new PracticeRefusal("ui_shop_tips_43");
    }

    // Only what the game has granted is closed, so no client can throw away what it has paid for.
    static PracticeDone Close(Player player, Func<Order, bool> isMeant)
    {
        player.Orders.Find(order => order.Step == OrderStep.Granted && isMeant(order))?.Step = OrderStep.Closed;
        var closed = player.Orders.FindAll(order => order.Step == OrderStep.Closed);
        if (closed.Count > MostClosedOrders) player.Orders.Remove(closed[0]);
        return new();
    }

    OrderList Unfinished(Player player, StoreKind store) =>
        new([.. from order in player.Orders where order.Store == store && order.IsUnfinished() select StateOf(player, order)]);

    OrderState StateOf(Player player, Order order) =>
        new(order.Id, order.Product, order.Cents, player.Purse.CentsAt(Now), order.Receipt());

    static Order OrderOf(Player player, int id) =>
        player.Orders.Find(order => order.Id == id) ?? throw new Refusal("There is no such order");

    static string ProductOf(Good good, StoreKind store) => good.Payment!.ProductId(store == StoreKind.Web);
}
