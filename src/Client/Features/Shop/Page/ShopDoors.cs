/*
 * Takes the player from another screen to the place in the shop where a currency is sold. Both
 * CoinAdd methods meet in Add, which turns the player away while the shop is locked and lets the
 * top window ask before it is left. GoTo then closes what is open and moves to the shop.
 */
namespace OrvGame;

/// <summary>The ways from other screens to a currency of the shop.</summary>
public static class ShopDoors
{
    /// <summary>
    /// Any currency other than coins is sent to the diamonds.
    /// </summary>
    public static int ChargeTypeOf(int currency) => currency == GameConstant.ITEM_TYPE_COIN
        ? GameConstant.STORE_CHARGE_TYPE_COIN : GameConstant.STORE_CHARGE_TYPE_DIAMOND;

    /// <summary>Leaves all that is open, a battle too, and opens the shop where this currency is sold.</summary>
    public static void GoTo(int currency)
    {
        // Read before the windows close, so the way out depends on where the player came from.
        var isInBattle = ApplicationFacade.Instance.State is GlobalState.LineUp or GlobalState.Battling;
        UIManager.Instance.CloseWindowsAndPopups();
        if (isInBattle)
        {
            // In a battle, reinforcements are stopped and the combine request is sent before the
            // screen changes to the shop.
            ReinforcementManager.Instance.StopDeliverReinforce();
            CampManager.Instance.SendCombineRequest();
            MainContainer.Instance.BackShop();
        }
        else MainContainer.Instance.ShowMainContainer(MainChromeTap.Shop);
        Notify(ApplicationFacade.SHOP_JUMP_TO_SCROLL_VIEW_POS, ChargeTypeOf(currency));
    }

    [CoinAdd(GameConstant.ITEM_TYPE_COIN)]
    static void AddCoinClick() => Add(GameConstant.ITEM_TYPE_COIN, "gainCoins", "home_coins_buy");

    [CoinAdd(GameConstant.ITEM_TYPE_DIAMOND)]
    static void AddDiaClick() => Add(GameConstant.ITEM_TYPE_DIAMOND, "gainGems", "home_diamond_buy");

    static void Add(int currency, string source, string clickName)
    {
        // The source and the click are recorded first, so they count even if the shop is locked or
        // the player decides to stay.
        ShopDataManager.Instance.ShopOpenSource = source;
        TrackingManager.Instance.TrackingClick(clickName);
        if (!UnlockSystemHelper.IsShopUnlock()) JumpPageCommand.TellLocked(ShopDataProxy.UnlockKey);
        else if (UIManager.Instance.CurrentStackTop.Form?.AskToLeave is { } ask) ask(() => GoTo(currency));
        else GoTo(currency);
    }
}
