/*
 * Fills one section of the shop with cells, either packages or charges, as ShopType and SubType
 * tell. UpdateData first restores the usual title, then lets ShowPackages or ShowCharges decide on
 * visibility, countdown and cells, and last fits the height to the result. Wide offers and
 * ordinary goods go into separate pools through Fill. A running sale replaces the title of a
 * charge section until it ends.
 */
using OrvEngine;
using static OrvGame.GameConstant;

namespace OrvGame;

/// <summary>A section of the shop: the packages of one period, or the charges of one kind. It hides while empty.</summary>
public sealed class ShopTabPage : Component
{
    const int WideOffer = 1;

    public RectTransform layout;
    public Text titleText;
    public Image titleImage;
    public Countdown countDownText;
    public SceneObject springSaleBG;
    public ListPoolComponent offerParent, itemParent;

    public string ShopType { get; set; } = SHOP_TAB_TYPE_PACKAGE;

    public int SubType { get; set; } = STORE_PACKAGE_TYPE_NEW;

    /// <summary>It shows packages whose time is over.</summary>
    public bool HasEnded => Object.Active && Shop.GetPackageData(SubType)?.EndAt < PlayerProxy.Instance.GetTimeStamp();

    static ShopDataManager Shop => ShopDataManager.Instance;

    bool HasPackages => ShopType == SHOP_TAB_TYPE_PACKAGE;

    string TitleKey => (HasPackages, SubType) switch
    {
        (true, STORE_PACKAGE_TYPE_NEW) => "ui_shop_lab_02",
        (true, STORE_PACKAGE_TYPE_DAILY) => "ui_shop_lab_31",
        (true, STORE_PACKAGE_TYPE_WEEK) => "ui_shop_lab_32",
        (true, _) => "ui_shop_lab_33",
        (false, STORE_CHARGE_TYPE_DIAMOND) => "ui_shop_lab_34",
        _ => "ui_shop_lab_35",
    };

    public void UpdateData()
    {
        // Takes back a sale's title, backdrop and countdown from the last update; ShowCharges sets
        // them again if a sale still runs.
        ShowUsualTitle();
        ViewHelper.ChangeSpriteTexture(titleImage, HasPackages ? "shop_title_red" : "shop_title_yellow");
        if (HasPackages) ShowPackages();
        else ShowCharges();
        // The height is read from layout, which must first be rebuilt around the new cells.
        Layout.Rebuild(Object);
        Object.Rect.Height = layout.Height;
    }

    void ShowPackages()
    {
        // A kind without data counts as not visible, which is why the next line can do without a
        // null check.
        if (!(Object.Active = Shop.CheckVisibleByType(SubType))) return;
        var endAt = Shop.GetPackageData(SubType)!.EndAt;
        if (SubType == STORE_PACKAGE_TYPE_DAILY) countDownText.RunAsClock(endAt, "ui_common_end_08");
        else if (SubType == STORE_PACKAGE_TYPE_NEW) countDownText.Run(endAt);
        else countDownText.Run(endAt, StringHelper.FormatDynamicDHM);
        var goods = Shop.GetCanShowTab(SubType).ToLookup(good => good.GetPackageType() == WideOffer);
        Fill(offerParent, Res.PREFAB_SHOP_NOVICEGFIT, goods[true]);
        Fill(itemParent, Res.PREFAB_SHOP_PACKAGE, goods[false]);
    }

    void ShowCharges()
    {
        var goods = Shop.GetCharges(SubType);
        var holdsItems = SubType == STORE_CHARGE_TYPE_ITEM;
        // Only the item section hides when it has no goods; the currency sections stay.
        Object.Active = goods.Count > 0 || !holdsItems;
        Fill(offerParent, Res.PREFAB_SHOP_NOVICEGFIT, []);
        Fill(itemParent, holdsItems ? Res.PREFAB_SHOP_CHARGE_ITEM : Res.PREFAB_SHOP_COIN, goods);
        var saleEnd = goods.Select(good => Shop.IsInSpringSale(good.GetID()))
            .FirstOrDefault(end => end != ShopDataManager.NoSale, ShopDataManager.NoSale);
        // IsInSpringSale also gives the end of a sale that is already over, so it is held against
        // the clock. NoSale is -1 and leaves here too.
        if (saleEnd <= PlayerProxy.Instance.GetTimeStamp()) return;
        titleText.Value = I18N.T("ui_shop_lab_double_diamonds");
        springSaleBG.Active = countDownText.Object.Active = true;
        countDownText.Run(saleEnd, ShowUsualTitle);
    }

    void ShowUsualTitle() =>
        (titleText.Value, springSaleBG.Active, countDownText.Object.Active) = (I18N.T(TitleKey), false, HasPackages);

    static void Fill(ListPoolComponent cells, string cell, IEnumerable<ShopDB> goods)
    {
        cells.Object.Active = goods.Any();
        cells.InitPool();
        // A prefab used here must carry a component that implements IShopCell.
        foreach (var good in goods) cells.GetNewSceneObject(cell).GetComponent<IShopCell>()!.UpdateData(good);
    }
}
