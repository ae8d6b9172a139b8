namespace OrvGame;

/// <summary>A charge on a card, with the bonus of its first purchase or of a sale.</summary>
public abstract class ShopChargeCell : GoodsCard, IShopCell
{
    public void UpdateData(ShopDB data)
    {
        var (reward, count) = data.GetReward().FirstOrDefault();
        ShowReward(data, reward, count);
        price.ShowPriceOf(data);
        Buy = () => GoodsPrices.Buy(data);
        var isOnSale = ShopDataManager.Instance.IsInSpringSale(data.GetID()) != ShopDataManager.NoSale;
        if (isOnSale && data.GetActivityExtraReward() != "")
            ShowTerms(I18N.T("shop_sale_bonus"), Bonus(data.GetActivityExtraDesc(), data.GetActivityExtraReward()));
        else if (data.HasExtra()) ShowTerms(I18N.T("shop_first_bonus"), Bonus("ui_shop_lab_15", data.GetExtraReward()));
        else ShowTerms(data.GetName());
    }

    protected abstract void ShowReward(ShopDB data, int reward, int count);

    static string Bonus(string key, string reward) =>
        I18N.T(key, "num", ItemHelper.ParseItemStrToDict(reward).Values.FirstOrDefault());
}

/// <summary>A heap of a currency.</summary>
public sealed class ShopCoinItem : ShopChargeCell
{
    protected override void ShowReward(ShopDB data, int reward, int count) =>
        ShowPicture(data.GetImagePath(), $"{count}", TableManager.GetItemByID(reward)?.Color + 1 ?? 0);
}

/// <summary>A single item that is sold by itself.</summary>
public sealed class ShopChargeItem : ShopChargeCell
{
    protected override void ShowReward(ShopDB data, int reward, int count) => ShowItem(reward, count);
}
