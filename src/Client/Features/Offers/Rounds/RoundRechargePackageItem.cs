/*
 * Fills one value pack card from a group and its table rows, and hands the deal's id back on a
 * tap. UpdateInfo is the way in and may run many times on the same card, so each run sets the
 * look, the end time and the rewards anew. The tap handler is registered once in OnCreated and
 * reads DealId and the callback at the time of the tap, so a refill only has to replace those two.
 */
using Logic;
using OrvEngine;
using OrvTable;

namespace OrvGame;

/// <summary>The card of the deal that a group of value packs offers now.</summary>
public sealed class RoundRechargePackageItem : Component
{
    const string DecorationPath = "Assets/Dunmarch/OTA/Prefabs/UI/SpecialOffer/prefab_round_recharge_giftbag_";
    /// <summary>
    /// An end time of -1 means that the group has no end, and then both countdown labels are
    /// hidden.
    /// </summary>
    const long NoEnd = -1;
    const int OnlyOnce = 4; // a group's `Reset`

    /// <summary>
    /// The least time given to the day, hour and minute format: with 20 seconds left the label is
    /// still given one minute.
    /// </summary>
    static readonly TimeSpan sLeastShown = TimeSpan.FromMinutes(1);

    public Button purchaseBtn;
    public Text purchaseTxt, nameTxt, discountTxt, extraTxt;
    public Countdown limitTimeTxt, countDownTimeTxt;
    public RewardRow rewardsContainer;
    public Image bgImg, titleBgImg, rewardsContainerImg;
    public Transform showImgParent, sideIconParent;
    public SceneObject goodsObj, limitTimeObj, selloutObj;

    Action<string>? mItemClickCallBack;
    SceneObject? mShowImgEffect;
    string mPreEffectPath = "";

    public string DealId { get; private set; } = "";

    public void UpdateInfo(RoundRechargeGroup group, Action<string> actionClick)
    {
        (DealId, mItemClickCallBack) = (group.DealId, actionClick);
        // The row is taken to exist, because RoundRechargeProxy drops groups without one before it
        // lists them.
        var row = TableManager.GetRoundRechargeGroupByID(group.GroupId)!;
        (purchaseBtn.Object.Active, selloutObj.Active) = (group.LeftBuyTimes > 0, group.LeftBuyTimes == 0);
        ShowLook(row);
        ShowEnd(row, group.EndAt);
        SetRewards(TableManager.GetDealByID(DealId)!);
        // Reads what was set on selloutObj above, so it has to stay after that.
        goodsObj.SetGrey(selloutObj.Active);
    }

    protected override void OnCreated() => purchaseBtn.OnClickWithSound(() => mItemClickCallBack?.Invoke(DealId));

    void ShowLook(Tab_RoundRechargeGroup row)
    {
        nameTxt.Value = I18N.T(row.DealName);
        ViewHelper.ChangeSpriteTexture(bgImg, row.DealBgShow);
        ViewHelper.ChangeSpriteTexture(titleBgImg, row.DealBgShow + "_title");
        ViewHelper.ChangeSpriteTexture(rewardsContainerImg, row.DealBgShow + "_reward");
        // Shows the one icon whose position equals LimitShow; a number outside the children's
        // range hides them all.
        foreach (var (i, icon) in sideIconParent.Children.Index()) icon.Object.Active = i == row.LimitShow;
        // The pool takes the old effect back under the path it was spawned with, so this must come
        // before mPreEffectPath is overwritten.
        if (mShowImgEffect != null) PoolSystem.Instance.Recycle(mPreEffectPath, mShowImgEffect);
        mPreEffectPath = $"{DecorationPath}{row.DealShow}.prefab";
        mShowImgEffect = PoolSystem.Instance.Spawn(mPreEffectPath, 1)!;
        UIHelper.SetParent(showImgParent, mShowImgEffect.Transform);
        mShowImgEffect.GetComponent<RoundRechargePackageShowItem>()?.Init(row.DealShowParam);
    }

    void ShowEnd(Tab_RoundRechargeGroup row, long endAt)
    {
        // At most one of the two labels shows: this one for groups with Reset 4, the next for the
        // others.
        limitTimeObj.Active = endAt != NoEnd && row.Reset == OnlyOnce;
        countDownTimeTxt.Object.Active = endAt != NoEnd && row.Reset != OnlyOnce;
        if (row.Reset == OnlyOnce) CountDays(endAt);
        else if (row.DealTpye == RoundRechargeProxy.ACTIVITY_LOTTERY_TYPE)
            countDownTimeTxt.Run(endAt);
        else countDownTimeTxt.Run(endAt, left => StringHelper.FormatDynamicDHM(left < sLeastShown ? sLeastShown : left));
    }

    // Whole days, and on the last one a clock.
    void CountDays(long endAt)
    {
        // Counts to one day before the end and adds that day back. With 2 days and 5 hours to go,
        // 1 day and 5 hours are left until lastDay, so the label says 1 + 1 = 2. When that
        // countdown runs out, the method calls itself again and takes the clock branch.
        var lastDay = endAt - TimeSpan.MillisecondsPerDay;
        if (PlayerProxy.Instance.GetTimeStamp() >= lastDay) limitTimeTxt.RunAsClock(endAt, "ui_value_pack_time2");
        else limitTimeTxt.Run(lastDay, left => I18N.T("ui_value_pack_time1", "num", left.Days + 1), () => CountDays(endAt));
    }

    void SetRewards(Tab_Deal deal)
    {
        var shop = ShopDataManager.Instance;
        purchaseTxt.Value = shop.GetStorePrice(shop.GetProductIDByShopID(deal.Payment));
        discountTxt.Value = "<size=36>x</size>" + deal.Discount.ToString(I18N.Numbers);
        extraTxt.Value = I18N.T(deal.LabelShow);
        rewardsContainer.Show(deal.Reward);
    }
}

/// <summary>The picture on the card of a value pack.</summary>
public sealed class RoundRechargePackageShowItem : Component
{
    public Image changeImg;

    public void Init(string imageName) => ViewHelper.ChangeSpriteTexture(changeImg, imageName);
}
