/*
 * Fills a shop entry from its table row and hides it once the purchase limit is reached.
 * UpdateData has to run before a click, since the button sends the stored id with a notification
 * and buys nothing itself.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>A package of the table "shop", whose purchases this machine counts. Whoever shows it has to sell it.</summary>
public sealed class ShopValuePackageItem : Component
{
    const int NeverRenewed = -1, ForMoney = 1;
    const int ItemWithThreeNumbers = 5001;
    const long ShortFrom = 1001;

    public Button okBtn;
    public Text priceText;
    public List<Image> prizeObjList;
    public List<Text> prizeTextList;

    int purchaseID;

    /// <summary>
    /// The amount is the second number, but the third for item 5001: [5001,2,30] counts 30, so such
    /// a prize needs three numbers.
    /// </summary>
    public static string AmountOf(List<int> prize) =>
        "x" + StringUtils.ToShort(prize[prize[0] == ItemWithThreeNumbers ? 2 : 1], ShortFrom);

    public void UpdateData(int id)
    {
        purchaseID = id;
        var (row, player) = (TableManager.GetShopByID(id)!, PlayerProxy.Instance);
        // Has to come before the limit check, or a package used up yesterday would stay hidden
        // although RefreshType 1 renews it today.
        if (row.RefreshType != NeverRenewed && player.PurchaseDays(id) >= row.RefreshType) player.ResetPurchaseTimes(id);
        // A limit of 0 or less means no limit.
        Object.Active = row.BuyLimit <= 0 || player.GetItemPurchaseTimes(id) < row.BuyLimit;
        if (!Object.Active) return;
        // Zip stops at the shortest list, so images without a prize stay hidden from here on.
        foreach (var image in prizeObjList) image.Object.Active = false;
        foreach (var (prize, image, amount) in ItemHelper.ParseItemStrToIntList(row.Items).Zip(prizeObjList, prizeTextList))
        {
            image.Object.Active = true;
            ViewHelper.SetItemIcon(image, prize[0]);
            amount.Value = AmountOf(prize);
        }
        if (row.MoneyType == ForMoney) priceText.Value = ShopDataManager.Instance.GetStorePrice(row.StoreId);
    }

    protected override void OnCreated() => okBtn.OnClickWithSound(() => Notify(ApplicationFacade.SHOP_PURCHASE_ITEM, purchaseID));
}
