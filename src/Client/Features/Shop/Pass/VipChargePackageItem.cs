/*
 * Shows a pass as open with a countdown or as locked, and sells it in several lengths.
 * UpdateItemState takes the goods and the end time; UpdateTimeCountdown must then be called
 * regularly to move the clock and lock the card at the end. Goods, labels and buttons belong
 * together by their position in the lists.
 */
using OrvEngine;

namespace OrvGame;

public enum VipChargeType { Battle }

/// <summary>A march pass: what it gives, how long it still runs, and a button for each length that it is sold in.</summary>
public sealed class VipChargePackageItem : Component
{
    const string LOCK_TITLE_BG_IMG = "vipcharge_name1", UNLOCK_TITLE_BG_IMG = "vipcharge_name2";
    const string Bought = "anim_vip_charge_panel_entry";

    public List<Button> purchaseBtnArr;
    public List<Text> purchaseTxtArr, lengthTxtArr;
    public Image titleBg;
    public SceneObject lockObj, countDownObj, anim, effect;
    public Text countDownTxt;
    public Button btnTips;

    IReadOnlyList<ShopDB> mShopDBList = [];
    long mEndTime;

    public VipChargeType vipType { get; set; }

    public bool Sells(string? goodId) => mShopDBList.Any(good => good.GetID() == goodId);

    /// <summary>The pass runs while its end lies ahead.</summary>
    public void UpdateItemState(IReadOnlyList<ShopDB> shopDBs, long endTime)
    {
        (mShopDBList, mEndTime) = (shopDBs, endTime);
        // Zip stops at the shortest list, so a good without a label is not shown and a spare label
        // keeps its text.
        foreach (var (good, price, length) in shopDBs.Zip(purchaseTxtArr, lengthTxtArr))
        {
            price.Value = ShopDataManager.Instance.GetStorePrice(good);
            var pass = TableManager.GetVipByID(TableManager.GetChargeByID(good.GetID())?.Vip ?? 0);
            length.Value = I18N.T("vip_card_days", "num", pass?.Duration ?? 0);
        }
        // The card must be opened first, because UpdateTimeCountdown returns at once while the
        // countdown is hidden, and a locked card would stay locked after a new purchase. If the
        // end has passed, the next call locks it again.
        ShowOpen(true);
        UpdateTimeCountdown();
    }

    public void UpdateTimeCountdown()
    {
        if (!countDownObj.Active) return;
        var left = mEndTime - PlayerProxy.Instance.GetTimeStamp();
        // Times are in milliseconds: 90,500 left is shown as 90 seconds.
        if (left > 0) countDownTxt.Value = TimeUtils.SecTodhmsFormat(left / 1000);
        else ShowOpen(false);
    }

    public void ShowChargeAnim()
    {
        effect.Active = true;
        anim.GetComponent<ClipPlayer>()!.Play(Bought);
    }

    protected override void OnCreated()
    {
        foreach (var (index, button) in purchaseBtnArr.Index()) button.OnClickWithSound(() => PurchaseClick(index));
        btnTips.OnClickWithSound(() => CommonTips.Explain(btnTips, "vip_card_buff_tips", offsetY: 0.5f));
    }

    /// <summary>
    /// Keeps the last celebration from showing again when the card reappears.
    /// </summary>
    protected override void OnEnabled() => effect.Active = false;

    void PurchaseClick(int index)
    {
        // A button with no good at its position does nothing.
        if (index < mShopDBList.Count) ShopDataManager.Instance.Purchase(mShopDBList[index]);
    }

    void ShowOpen(bool isOpen)
    {
        (lockObj.Active, countDownObj.Active) = (!isOpen, isOpen);
        ViewHelper.ChangeSpriteTexture(titleBg, isOpen ? UNLOCK_TITLE_BG_IMG : LOCK_TITLE_BG_IMG);
    }
}
