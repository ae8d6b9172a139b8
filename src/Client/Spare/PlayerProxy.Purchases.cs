namespace OrvGame;

// Purchases and cards as this machine has counted them. The server's counts are what the shop goes by.
public sealed partial class PlayerProxy
{
    static Dictionary<int, PurchaseData> Purchases => Saved.UserData.ShopData.PurchaseDictionary;

    public int GetNewPlayerCardTimes() => Saved.UserData.NewPlayerCardTimes;

    public IReadOnlyDictionary<int, PurchaseData> GetShopDataPurchase() => Purchases;

    public int GetItemPurchaseTimes(int id) => Purchases.GetValueOrDefault(id)?.PurchaseTimes ?? 0;

    public void PurchaseSuccess(int id) => Count(_ => Purchases[id] = new()
    {
        PurchaseTimes = GetItemPurchaseTimes(id) + 1, PurchaseTimestamp = TimeUtils.LocalNow.Ticks,
    });

    /// <summary>0 when the package was bought today, 1 when that was on an earlier day, and endless when never.</summary>
    public long PurchaseDays(int id) => Purchases.GetValueOrDefault(id) switch
    {
        null => long.MaxValue,
        var bought => new DateTime(bought.PurchaseTimestamp).Date < TimeUtils.LocalNow.Date ? 1 : 0,
    };

    public void ResetPurchaseTimes(int id)
    {
        if (Purchases.TryGetValue(id, out var bought)) Count(_ => bought.PurchaseTimes = 0);
    }
}
