/*
 * Shows an offer's name and price and turns a tap into a draw. SetData stores the offer's id and
 * the callback; the tap handler checks the cost through LotteryProxy, reports the click and calls
 * back only if the player can pay.
 */
using OrvEngine;
using OrvTable;

namespace OrvGame;

/// <summary>One offer of a pool with what it costs now. Who cannot pay is led to what lacks.</summary>
public sealed class LotteryButton : Component
{
    static readonly Dictionary<int, string> sClickNames = new()
    {
        [LotteryProxy.OneSoldier] = "recurtment_draw_card_1_01", [LotteryProxy.TenSoldiers] = "recurtment_draw_card_10_01",
        [LotteryProxy.OneHero] = "recurtment_draw_card_1_02", [LotteryProxy.TenHeroes] = "recurtment_draw_card_10_02",
    };

    public Button drawBtn;
    public Text textName;
    public PriceLabel price;

    int mLotteryId;
    Action<int>? mOnDraw;

    public void SetData(Tab_Lottery offer, Action<int> onDraw)
    {
        (mLotteryId, mOnDraw) = (offer.Id, onDraw);
        // The cost is worked out from what the player holds, so the price shown is right only
        // until the bags change; SetData has to run again after that.
        var (item, count) = LotteryProxy.Instance.GetLotteryConsumeById(offer.Id);
        price.Show(item, count);
        textName.Value = I18N.T(offer.Cards() == 1 ? "ui_lottery_lab_12" : "ui_lottery_lab_13");
    }

    /// <summary>
    /// Attached once and reading the fields at the tap, so SetData can give the button another
    /// offer without a new handler.
    /// </summary>
    protected override void OnCreated() => drawBtn.OnClickWithSound(() =>
    {
        Guide.CheckPoint(mLotteryId is LotteryProxy.OneHero or LotteryProxy.TenHeroes
            ? GuideStep.LotteryByDiamond : GuideStep.LotteryByGold);
        // CheckCost also offers or names what lacks, so it is called once and its answer kept for
        // both the report and the draw.
        var canPay = LotteryProxy.Instance.CheckCost(mLotteryId);
        // For 2012 this reports "recurtment_draw_card_10_02_high" when it can be paid and
        // "..._none" when not; an id outside the table is drawn without a report.
        if (sClickNames.TryGetValue(mLotteryId, out var name))
            TrackingManager.Instance.TrackingClick(name + (canPay ? "_high" : "_none"));
        if (canPay) mOnDraw?.Invoke(mLotteryId);
    });
}
