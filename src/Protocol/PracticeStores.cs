namespace OrvGame;

// What the practice stores are asked. Both sell from one purse, and an order of either is paid in the same way.

/// <summary>The two ways by which money is taken.</summary>
public enum StoreKind { App, Web }

public sealed record ListProducts(StoreKind Store) : IPracticeRequest<ProductList>;

public sealed record ProductList(List<ListedProduct> Products);

public sealed record ListedProduct(string Id, int Cents);

/// <summary>An order, with what the purse holds now. It has a receipt once it is paid.</summary>
public sealed record OrderState(int Id, string Product, int Cents, int PurseCents, string Receipt);

public sealed record OrderList(List<OrderState> Orders);

public sealed record PayOrder(int Order) : IPracticeRequest<OrderState>;

public sealed record ShowOrder(int Order) : IPracticeRequest<OrderState>;

public sealed record OpenAppOrder(string Product) : IPracticeRequest<OrderState>;

public sealed record ListUnconfirmedOrders : IPracticeRequest<OrderList>;

public sealed record ConfirmOrder(int Order) : IPracticeRequest<PracticeDone>;

public sealed record OpenWebOrder(string Token, string Sku) : IPracticeRequest<OrderState>;

public sealed record ListWebInventory(string Token) : IPracticeRequest<OrderList>;

public sealed record ConsumeWebUnit(string Token, string Sku) : IPracticeRequest<PracticeDone>;

/// <summary>The ways into the web store that need no password.</summary>
public enum WebIdentity { Device, Network1, Network2 }

public sealed record WebToken(string Token);

public sealed record WebUser(string Id);

public sealed record WebSignUp(string Name, string Password) : IPracticeRequest<PracticeDone>;

public sealed record WebSignIn(string Name, string Password) : IPracticeRequest<WebToken>;

public sealed record WebSignInAs(WebIdentity Identity) : IPracticeRequest<WebToken>;

public sealed record CheckWebToken(string Token) : IPracticeRequest<WebUser>;

public sealed record RenewWebToken(string Token) : IPracticeRequest<WebToken>;

/// <summary>Refusals of the stores that the client reacts to.</summary>
public static class StoreRefusals
{
    /// <summary>The same product has been paid before, and that purchase is not finished.</summary>
    public const string Unfinished = "store_unfinished";
}
