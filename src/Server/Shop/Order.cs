using System.Text.Json;

namespace OrvServer;

partial class Player
{
    // Oldest first.
    public List<Order> Orders { get; set; } = [];
    public int LastOrderId { get; set; }

    /// <summary>How often this good was paid since then and has yet to come.</summary>
    public int CountOwed(string good, long since) =>
        Orders.Count(order => order.Good == good && order.Step == OrderStep.Paid && order.PaidAt >= since);
}

/// <summary>An order is paid at the store, granted by the game, and then closed at the store: confirmed, or consumed.</summary>
enum OrderStep { Open, Paid, Granted, Closed }

/// <summary>One purchase for money, on its way from the purse to the bag.</summary>
record Order(int Id, StoreKind Store, string Product, string Good, int Cents)
{
    public OrderStep Step { get; set; }

    public long OpenedAt { get; init; }
    public long PaidAt { get; set; }

    /// <summary>The store goes on telling the client of it.</summary>
    public bool IsUnfinished() => Step is OrderStep.Paid or OrderStep.Granted;

    /// <summary>As stores write them: JSON in a text in JSON, twice over.</summary>
    public string Receipt() => Step == OrderStep.Open ? "" : JsonSerializer.Serialize(new
    {
        Payload = JsonSerializer.Serialize(new
        {
            json = JsonSerializer.Serialize(new { orderId = Id, productId = Product, purchaseTime = PaidAt }),
        }),
    });
}
