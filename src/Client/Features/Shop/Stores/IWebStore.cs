namespace OrvGame;

/// <summary>Why the web store has failed, in words for the player.</summary>
public sealed record WebStoreError(string Message)
{
    /// <summary>An earlier purchase of the same product lies in the inventory.</summary>
    public bool IsUnfinishedPurchase { get; init; }
}

/// <summary>Units of a product that have been paid and not consumed.</summary>
public sealed record InventoryItem(string Sku, int? RemainingUses);

/// <summary>The store of the game's web site, which has accounts of its own. It answers on the main thread.</summary>
public interface IWebStore
{
    /// <summary>Payments are only tried.</summary>
    bool IsSandbox { get; set; }

    /// <summary>Whom orders and inventory belong to.</summary>
    string Token { get; set; }

    string PrivacyAddress(string languagePath);

    void SaveToken();

    void DeleteSavedToken();

    /// <summary>Fails without an error when no token was saved.</summary>
    void SignInWithSavedToken(Action<string> signedIn, Action<WebStoreError?> failed);

    /// <summary>Makes its token the present one.</summary>
    void SignIn(string name, string password, Action<string> signedIn, Action<WebStoreError?> failed);

    void SignIn(WebIdentity identity, Action<string> signedIn, Action<WebStoreError?> failed);

    void SignUp(string name, string password, string email, Action done, Action<WebStoreError> failed);

    void ValidateToken(string token, Action valid, Action<WebStoreError> failed);

    /// <summary>Replaces the present token, and the saved one with it.</summary>
    void RefreshToken(Action<string> refreshed, Action<WebStoreError> failed);

    void GetUserId(string token, Action<string> got, Action<WebStoreError> failed);

    void GetCatalog(Action<IReadOnlyList<StoreProduct>> got, Action<WebStoreError> failed);

    void CreateOrder(string sku, IReadOnlyDictionary<string, object> parameters, Action<int> created,
        Action<WebStoreError> failed);

    void OpenPaymentPage(int order);

    /// <summary>"paid", "done" and "canceled" are final.</summary>
    void CheckOrderStatus(int order, Action<string> got, Action<WebStoreError> failed);

    void GetInventory(Action<IReadOnlyList<InventoryItem>> got, Action<WebStoreError> failed);

    /// <summary>Takes one unit out of the inventory.</summary>
    void Consume(string sku, Action<WebStoreError> failed);
}
