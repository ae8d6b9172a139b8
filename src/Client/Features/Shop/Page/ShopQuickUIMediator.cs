namespace OrvGame;

/// <summary>Chooses two packs for what is missing, and leads on to the whole shop.</summary>
public sealed class ShopQuickUIMediator : UIBaseMediator<ShopQuickUI, ShopQuickParam>
{
    List<ShopDB> mShopDataList = [];

    long Shortfall => Data.needCount - PlayerProxy.Instance.GetItemCountByTemplateId(Data.itemId);

    /// <summary>The smallest pack that is enough, and the largest; of two that are alike, the earlier.</summary>
    public static List<ShopDB> Choose(IReadOnlyList<ShopDB> packs, long shortfall)
    {
        ShopDB?[] chosen = [packs.Where(pack => SizeOf(pack) >= shortfall).MinBy(SizeOf), packs.MaxBy(SizeOf)];
        return [.. chosen.OfType<ShopDB>().Distinct()];

        static int SizeOf(ShopDB pack) => pack.GetReward().Values.FirstOrDefault();
    }

    public override void OnRegister()
    {
        View.closeBtn.OnClickWithSound(View.CloseUI);
        View.btnMore.OnClickWithSound(() => ShopDoors.GoTo(Data.itemId));
        On(ApplicationFacade.SHOP_PURCHASE_SUCCESS, Refresh);
        On(StoreManager.PricesListed, Refresh);
    }

    protected override void OnOpened()
    {
        mShopDataList = Choose(PacksOf(Data.itemId), Shortfall);
        if (mShopDataList.Count == 0)
        {
            View.CloseUI();
            MissingMoney.Tell(Data.itemId);
            return;
        }
        var lacksCoins = Data.itemId == GameConstant.ITEM_TYPE_COIN;
        View.textTitle.Value = I18N.T(lacksCoins ? "ui_quick_purchase_title_01" : "ui_quick_purchase_title_02");
        View.btnMore.Object.Active = !Data.isNeedHideMore;
    }

    protected override void Refresh()
    {
        View.missingText.Value = Shortfall > 0 ? I18N.T("shop_missing", "num", Shortfall) : I18N.T("shop_enough");
        foreach (var (i, cell) in View.shopCoinItems.Index())
        {
            cell.Object.Active = i < mShopDataList.Count;
            if (cell.Object.Active) cell.UpdateData(mShopDataList[i]);
        }
    }

    // Those for money; a currency that no money buys is offered for what it does cost.
    static List<ShopDB> PacksOf(int currency)
    {
        if (currency is not (GameConstant.ITEM_TYPE_COIN or GameConstant.ITEM_TYPE_DIAMOND)) return [];
        var all = ShopDataManager.Instance.GetCharges(ShopDoors.ChargeTypeOf(currency));
        var forMoney = all.FindAll(pack => pack.GetBuyType() == Deals.ForMoney);
        return forMoney.Count > 0 ? forMoney : all;
    }
}
