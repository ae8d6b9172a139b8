using Logic;
using OrvSDK;

namespace OrvGame;

/// <summary>What the shop offers this player, as the server last told it.</summary>
public sealed class ShopDataManager : Singleton<ShopDataManager>
{
    readonly Dictionary<int, StoreGiftPacks?> mPackages = [];

    ShopDataManager() { }

    /// <summary>A list is on its way.</summary>
    public bool Processing { get; set; }

    /// <summary>None until the first list has come.</summary>
    public S2C_StoreList? Data { get; private set; }

    /// <summary>1: the player has bought something.</summary>
    public int FirstCharge { get; set; }

    /// <summary>Where the player came to the shop from.</summary>
    public string ShopOpenSource { get; set; } = "";

    /// <summary>Packages by their kind: for newcomers, of the day, the week, the month.</summary>
    public void StoreListResponse(S2C_StoreList list)
    {
        Data = list;
        mPackages.Clear();
        foreach (var (kind, packs) in new[] { list.Newbie, list.Daily, list.Weekly, list.Monthly }.Index())
            mPackages[kind + 1] = packs;
        RedDotManager.Instance.FreshRedDot(RedDotEnum.Root_Shop);
    }

    public StoreGiftPacks? GetPackageData(int type) => mPackages.GetValueOrDefault(type);

    /// <summary>Some packages have run out, so there are new ones. Those for newcomers only disappear.</summary>
    public bool HasOverDue()
    {
        if (Data == null) return true;
        if (HasEnded(Data.Newbie)) Data.Newbie = null;
        return HasEnded(Data.Daily) || HasEnded(Data.Weekly) || HasEnded(Data.Monthly);

        static bool HasEnded(StoreGiftPacks? packs) => packs != null && packs.EndAt < PlayerProxy.Instance.GetTimeStamp();
    }

    public void RequestShopData()
    {
        if (Data == null) ShopDataProxy.Instance.RequestStoreListMain();
    }

    public void ShowShop()
    {
        if (HasOverDue()) ShopDataProxy.Instance.RequestStoreList(null);
    }
}
