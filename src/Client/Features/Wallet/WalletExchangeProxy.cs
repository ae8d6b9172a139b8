/*
 * Sends the requests for balance, quotes, exchanges and the identity mail, and hands the replies
 * to callbacks. Both exchanges pass the changed items to PlayerProxy before they call back, so
 * that a caller refreshes its view afterwards. IdentityID is the state kept here: login and the
 * server's push set it, and NeedCheck reads it. Claims for sent tokens start from three places:
 * the exchange window, the entry into the home screen and the Tarnstone counter's add action.
 */
using Account;
using Logic;

namespace OrvGame;

/// <summary>Asks for balance and quotes, exchanges Tarnstone and tokens, and knows of the identity check.</summary>
[RegisteredProxy(32)]
public sealed class WalletExchangeProxy : Proxy<WalletExchangeProxy>
{
    const string Withdraw = "account-wallet_withdraw", Claim = "account-wallet_withdraw_stone";

    /// <summary>Empty until the player has passed the identity check.</summary>
    public string IdentityID { get; private set; } = "";

    /// <summary>
    /// Where the config doesn't ask for the check, an empty ID holds nobody up.
    /// </summary>
    public bool NeedCheck => TableManager.GetConfig().IdentityIdUse == 1 && IdentityID == "";

    static PlayerProxy Player => PlayerProxy.Instance;

    public override void OnRegister()
    {
        Player.ReadLogin(login => SetIdentityId(login.UserData.IdentityId));
        Request.Hear<S2C_IdentityVerigySuccess>("account-identity_verify_success", S2C_IdentityVerifySuccess);
        // Bound to the same route names that the two exchanges send under; if they differed, these
        // messages wouldn't show.
        Request.OnRefusal(Withdraw, ErrorCode.ExchangeTokenFailed, () => Toast("ui_exchange_failure_TRT"));
        Request.OnRefusal(Claim, ErrorCode.ExchangeStoneFailed, () => Toast("ui_exchange_failure_TRS"));
    }

    public void SetIdentityId(string identityId) => IdentityID = identityId;

    public static void QueryWallet(Action<S2C_WalletQuery> callback, Sending how) =>
        Request.Send(new C2S_WalletQuery(), "account-wallet_query", callback, how);

    /// <summary>The tokens that this much Tarnstone gives.</summary>
    public static void QueryS2TTokenNum(int stoneNum, Action<decimal> callback, Sending how) =>
        Request.Send<S2C_WalletS2TQuery>(new C2S_WalletS2TQuery { Stones = stoneNum }, "account-wallet_s2t_query",
            reply => callback(WalletTexts.Parse(reply.S2TTokenNum)), how);

    /// <summary>The tokens that this much Tarnstone costs.</summary>
    public static void QueryT2STokenNum(int stoneNum, Action<decimal> callback, Sending how) =>
        Request.Send<S2C_WalletT2SQuery>(new C2S_WalletT2SQuery { Stones = stoneNum }, "account-wallet_t2s_query",
            reply => callback(WalletTexts.Parse(reply.T2STokenNum)), how);

    public static void ExchangeS2T(int itemCount, Action<S2C_WalletWithDraw> callback)
    {
        var stones = new Item { TempID = GameConstant.ITEM_TYPE_TARNSTONE, Count = itemCount };
        Request.Send<S2C_WalletWithDraw>(new C2S_WalletWithdraw { TarnStoneItem = stones }, Withdraw, reply =>
        {
            if (reply.IsSuccess)
            {
                TrackingManager.TrackOtherExchangeTRS(itemCount);
                // The bag loses what the reply lists, not the itemCount that was asked for.
                Player.ConsumeBags(reply.ConsumeItems);
            }
            callback(reply);
        });
    }

    /// <summary>Claims the Tarnstone for whatever tokens have been sent. Without a wallet nothing is asked.</summary>
    public static void ExchangeT2S(Sending how, Action<S2C_WalletWithDrawStone> onSuccess)
    {
        // The callback isn't run either, so a caller can't leave work to it that must happen
        // without a wallet.
        if (!Player.HasWallet) return;
        Request.Send<S2C_WalletWithDrawStone>(new C2S_WalletWithdrawStone(), Claim, reply =>
        {
            if (reply.IsSuccess)
            {
                // A claim may succeed without bringing Tarnstone, and 0 is tracked then. Gain
                // takes all the added items, not just this one.
                var stones = reply.AddedItems.FirstOrDefault(item => item.TempID == GameConstant.ITEM_TYPE_TARNSTONE);
                TrackingManager.TrackOtherExchangeTRS(stones?.Count ?? 0);
                Player.Gain(reply.AddedItems);
            }
            // In spite of its name it also runs when IsSuccess is false, so callers test the reply
            // themselves.
            onSuccess(reply);
        }, how);
    }

    public static void ShowClaimed(S2C_WalletWithDrawStone reply)
    {
        if (HasBrought(reply)) UIManager.Instance.ShowUI<CommonRewardUI>(reply.AddedItems);
    }

    public static void C2S_IdentityEmailSubmit(string email, Action<S2C_IdentityEmailSubmit> callBack) =>
        Request.Send(new C2S_IdentityEmailSubmit { Email = email }, "account-identity_email_submit", callBack);

    void S2C_IdentityVerifySuccess(S2C_IdentityVerigySuccess push)
    {
        SetIdentityId(push.IdentityId);
        // An empty ID is still stored, which makes NeedCheck ask again where the config demands
        // it, but nobody is told of a success.
        if (IdentityID == "") return;
        // Queued before the success is announced, because the exchange window takes the next
        // confirmation from the queue when it hears of it.
        Notify(ApplicationFacade.ENQUEUE_CONFIRMATION, ConfirmationVO.Notice(I18N.T("ui_identity_verify_tip")));
        Notify(ApplicationFacade.IDENTITY_VERIFY_SUCCESS);
    }

    /// <summary>
    /// A successful reply with an empty list counts as nothing, so no empty reward window opens.
    /// </summary>
    static bool HasBrought(S2C_WalletWithDrawStone reply) => reply is { IsSuccess: true, AddedItems.Count: > 0 };

    // Tokens may have been sent just before the game ended.
    [AfterEnterHome(140)]
    static int ClaimAfterLogin()
    {
        ExchangeT2S(Sending.Background, reply =>
        {
            // Nobody asked for this claim, so an empty one passes without a word, unlike in
            // RefreshTRSCount.
            if (HasBrought(reply))
                UIManager.Instance.ShowPopuWithPendingInMainchrome(typeof(CommonRewardUI).FullName!, reply.AddedItems);
        });
        return 0;
    }

    [CoinAdd(GameConstant.ITEM_TYPE_TARNSTONE)]
    static void RefreshTRSCount()
    {
        // No return is needed here: ExchangeT2S stops by itself without a wallet, so the second
        // toast can't follow.
        if (!Player.HasWallet) Toast("ui_token_exchange_unlock_tips");
        ExchangeT2S(Sending.Covered, reply =>
        {
            if (!HasBrought(reply)) Toast("wallet_nothing_sent");
            ShowClaimed(reply);
        });
    }
}
