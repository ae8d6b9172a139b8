using OrvTable;

namespace OrvGame;

/// <summary>A product as a store lists it, with its price in the player's own money.</summary>
public sealed record StoreProduct(string Id, string PriceText, string Currency, decimal Price);

/// <summary>A row of the table "payment", and its product once the store has listed that.</summary>
public sealed class ShopItem(Tab_Payment tabShop)
{
    public const string Unknown = "--";

    public Tab_Payment TabShop { get; } = tabShop;

    public StoreProduct? realShop { get; set; }

    public string GetPriceShow() => realShop?.PriceText ?? Unknown;

    public string GetCurrency() => realShop?.Currency ?? Unknown;
}

/// <summary>The one way to buy for money, whichever store the channel sells through.</summary>
public abstract class StoreManager : ISingleton
{
    /// <summary>Sent when the store has listed its prices.</summary>
    public const string PricesListed = "store_prices_listed";

    readonly Dictionary<string, ShopItem> mDictShop = [];

    public static StoreManager Instance => Global.IsWebSiteChannel()
        ? SingletonProperty<WebStoreManager>.Instance : SingletonProperty<AppStoreManager>.Instance;

    /// <summary>By the ids that the store has for them.</summary>
    public IReadOnlyDictionary<string, ShopItem> DictShop => mDictShop;

    /// <summary>When the last order was started.</summary>
    public string OrderInitDate { get; protected set; } = "";

    /// <summary>What a dollar is in the player's own money.</summary>
    public decimal PriceRateByUSD { get; private set; } = 1;

    public string Currency { get; private set; } = "$";

    /// <summary>The store can sell now.</summary>
    public abstract bool IsInitialized { get; }

    /// <summary>Starts the store as far as that goes without the player.</summary>
    public abstract void AutoInit();

    /// <summary>Starts the store, or asks the player to sign in.</summary>
    public abstract void Init();

    /// <summary>Called whenever the shop opens; now and then it looks for what was paid and never delivered.</summary>
    public abstract void Restore();

    /// <param name="productId">The id of the good.</param>
    public abstract void Purchase(string productIdInStore, string productId);

    /// <summary>In dollars; -1 for an unknown product.</summary>
    public float GetPriceByProductID(string productID) => mDictShop.GetValueOrDefault(productID)?.TabShop.Usd ?? -1;

    public void OnSingletonInit() { }

    public abstract void Dispose();

    protected static void Cover() => Notify(ApplicationFacade.SHOW_SCREEN_LOADING);

    protected static void Uncover() => Notify(ApplicationFacade.HIDE_SCREEN_LOADING);

    /// <summary>What is known of a purchase before the store has given it a number.</summary>
    protected PurchaseLogData OrderOf(string product) => new(ShopDataManager.Instance.GoodOfProduct(product)?.GetID() ?? "",
        GetPriceByProductID(product), produceIdInStore: product,
        currency: DictShop.GetValueOrDefault(product)?.GetCurrency() ?? "");

    protected void ReadPayments()
    {
        foreach (var row in TableManager.GetPayment().Values) mDictShop[row.ProductId(Global.IsWebSiteChannel())] = new(row);
    }

    /// <summary>The first product tells the player's money and what it is worth.</summary>
    protected void TakeProducts(IReadOnlyList<StoreProduct> products, Func<StoreProduct, string> currencyOf)
    {
        foreach (var product in products) mDictShop.GetValueOrDefault(product.Id)?.realShop = product;
        if (products is not [var first, ..]) return;
        if (first.Price > 0 && GetPriceByProductID(first.Id) is > 0 and var dollars)
            PriceRateByUSD = first.Price / (decimal)dollars;
        Currency = currencyOf(first);
        Notify(PricesListed);
    }
}
