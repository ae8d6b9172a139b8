using Logic;
using OrvSDK;

namespace OrvGame;

/// <summary>Asks the server what the shop offers.</summary>
[RegisteredProxy(14)]
public sealed class ShopDataProxy() : Proxy(NAME)
{
    const string NAME = "ShopDataProxy";

    Action? mStoreListCallBack;

    public static ShopDataProxy Instance => ApplicationFacade.Proxy<ShopDataProxy>(NAME);

    static ShopDataManager Shop => ShopDataManager.Instance;

    public override void OnRegister()
    {
        PlayerProxy.Instance.ReadLogin(login => Shop.FirstCharge = login.UserData.FirstRecharge);
        ProtocolDispatcher.Instance.Register("logic-store_list",
            bytes => ReceiveStoreList(ProtobufUtils.Unmarshal<S2C_StoreList>(bytes)));
    }

    /// <summary>For somebody who waits for it.</summary>
    public void RequestStoreList(Action? back)
    {
        mStoreListCallBack = back;
        Ask(showLoading: true);
    }

    public void RequestStoreListMain() => Ask(showLoading: false);

    void ReceiveStoreList(S2C_StoreList list)
    {
        Shop.StoreListResponse(list);
        mStoreListCallBack?.Invoke();
        Shop.Processing = false;
    }

    static void Ask(bool showLoading)
    {
        Shop.Processing = true;
        Request.Send(new C2S_StoreList(), "store_list", SendMessageWhenSocketDisconnected.ShowToast, showLoading,
            onFail: _ => Shop.Processing = false);
    }
}
