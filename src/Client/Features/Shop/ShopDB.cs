using OrvTable;

namespace OrvGame;

/// <summary>A good of the shop. Screens and stores ask the same questions of it, whichever table it stands in.</summary>
public abstract class ShopDB(string mainType)
{
    public string MainType { get; } = mainType;

    public virtual int GetSubType() => 0;

    public abstract string GetID();

    /// <summary>It leaves its tab when it is sold out.</summary>
    public virtual bool IsHide() => false;

    public abstract int GetBuyType();

    /// <summary>Purchases in each period; below 0 there is no limit.</summary>
    public virtual int GetPurchaseLimit() => -1;

    /// <summary>The price in items, as an item string.</summary>
    public virtual string GetPrice() => "";

    /// <summary>The row of the table "payment" that has the price in money.</summary>
    public abstract string GetPayment();

    public virtual string GetExtraDesc() => "";

    /// <summary>The bonus of the first purchase.</summary>
    public virtual string GetExtraReward() => "";

    public virtual string GetActivityExtraDesc() => "";

    /// <summary>The bonus during a sale.</summary>
    public virtual string GetActivityExtraReward() => "";

    public virtual float GetDiscount() => 0;

    public virtual Dictionary<int, int> GetReward() => [];

    /// <summary>The bonus of the first purchase is still to be had.</summary>
    public virtual bool HasExtra() => false;

    public virtual string GetName() => "";

    public virtual string GetDesc() => "";

    public virtual string GetImagePath() => "";

    /// <summary>1 is shown as a wide offer.</summary>
    public virtual int GetShowType() => 0;

    public int GetPackageType() => GetShowType();

    public virtual string GetBgImagePath() => "";
}

/// <summary>A package of several things.</summary>
public sealed class ShopPackageDB(Tab_Deal row) : ShopDB(GameConstant.SHOP_TAB_TYPE_PACKAGE)
{
    /// <summary>Its purchases are counted in the shop's list; the packages of other screens are counted by those.</summary>
    public bool IsCounted =>
        row.DealTpye is not (GameConstant.STORE_PACKAGE_TYPE_DAILY_RECHARGE or GameConstant.STORE_PACKAGE_TYPE_ROUND_RECHARGE);

    public bool IsListed(int tab, int purchases) =>
        row.DealTpye == tab && (row.PurchaseLimit < 0 || purchases < row.PurchaseLimit || !row.IsHide);

    public bool IsFreeToTake(int purchases) => IsCounted && row.BuyTpye == Deals.Free && purchases < row.PurchaseLimit;

    public override int GetSubType() => row.DealTpye;
    public override string GetID() => row.Id;
    public override bool IsHide() => row.IsHide;
    public override int GetBuyType() => row.BuyTpye;
    public override int GetPurchaseLimit() => row.PurchaseLimit;
    public override string GetPrice() => row.Price;
    public override string GetPayment() => row.Payment;
    public override float GetDiscount() => row.Discount;
    public override Dictionary<int, int> GetReward() => ItemHelper.ParseItemStrToDict(row.Reward);
    public override string GetName() => I18N.T(row.DealName);
    public override string GetDesc() => I18N.T(row.DealDesc);
    public override string GetImagePath() => row.DealShow;
    public override int GetShowType() => row.ShowTpye;
    public override string GetBgImagePath() => row.DealBgShow;
}

/// <summary>An amount of a currency, a single item, or a march pass.</summary>
public sealed class ShopChargeDB(Tab_Charge row) : ShopDB(GameConstant.SHOP_TAB_TYPE_CHARGE)
{
    public override int GetSubType() => row.ChargeTpye;
    public override string GetID() => row.Id;
    public override int GetBuyType() => row.BuyTpye;
    public override string GetPrice() => row.Price;
    public override string GetPayment() => row.Payment;
    public override string GetExtraDesc() => row.ExtraDesc;
    public override string GetExtraReward() => row.ExtraReward;
    public override string GetActivityExtraDesc() => row.ActivityExtraDesc;
    public override string GetActivityExtraReward() => row.ActivityExtraReward;
    public override Dictionary<int, int> GetReward() => ItemHelper.ParseItemStrToDict(row.Reward);
    public override bool HasExtra() => row.ExtraReward != "" && ShopDataManager.Instance.Data?.Purchased.Contains(row.Id) != true;
    public override string GetName() => I18N.T(row.Name);
    public override string GetImagePath() => row.Show;
}
