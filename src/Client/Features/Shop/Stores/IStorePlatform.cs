namespace OrvGame;

/// <summary>The store that the game was installed from. It answers to its listener, on the main thread.</summary>
public interface IStorePlatform
{
    /// <summary>Lists those of these consumable products that it knows, and then replays what was never confirmed.</summary>
    void Start(IReadOnlyCollection<string> products, IStoreListener listener);

    void Buy(string product);

    /// <summary>The goods have come, so the purchase is not replayed any more.</summary>
    void Confirm(StorePurchase purchase);

    void Replay();
}

/// <summary>Hears what becomes of the store and of its purchases. A store that fails to start says nothing.</summary>
public interface IStoreListener
{
    void OnInitialized(IReadOnlyList<StoreProduct> products);

    void ProcessPurchase(StorePurchase purchase);

    void OnPurchaseFailed(string product, PurchaseFailureReason reason);
}

/// <summary>A product that has been paid.</summary>
public sealed record StorePurchase(string Product, string TransactionId, string Receipt);

public enum PurchaseFailureReason { UserCancelled, DuplicateTransaction, Other }
