using Logic;
using OrvSDK;

namespace OrvGame;

/// <summary>Asks the server what the shop offers.</summary>
[RegisteredProxy(14)]
public sealed class ShopDataProxy : Proxy<ShopDataProxy>
{
    const int ErrCodeOfShopLocked = 3000, ErrCodeOfSoldOut = 3001;

    static ShopDataManager Shop => ShopDataManager.Instance;

    public override void OnRegister()
    {
        PlayerProxy.Instance.ReadLogin(login => Shop.FirstCharge = login.UserData.FirstRecharge);
        Request.OnRefusal("store_purchase", ErrCodeOfShopLocked, TellUnlockLevel);
        Request.OnRefusal("store_purchase", ErrCodeOfSoldOut,
            () => NetworkConnectionErrorCodeHandler.CommonTips("ui_shop_tips_43"));
    }

    /// <summary>For somebody who waits for it.</summary>
    public void RequestStoreList(Action? back) => Ask(back, Sending.Covered);

    public void RequestStoreListMain() => Ask(back: null, Sending.Uncovered);

    static void Ask(Action? back, Sending how)
    {
        Shop.Processing = true;
        Request.Send<S2C_StoreList>(new C2S_StoreList(), "store_list", list =>
        {
            Shop.StoreListResponse(list);
            back?.Invoke();
            Shop.Processing = false;
        }, how, onFail: _ => Shop.Processing = false);
    }

    static void TellUnlockLevel() => NetworkConnectionErrorCodeHandler.CommonTips("unlock_lab_01",
        new Dictionary<string, string> { ["num"] = $"{UnlockSystemHelper.GetShopUnlockLevel()}" });
}
