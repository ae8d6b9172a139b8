/*
 * Fills a page from the offers of one pool, and is filled again whenever the data changes. The
 * first offer supplies the guarantee, the ticket and the odds, the last one the picture and the
 * effect, and each offer gets its own button. A tap on a button comes back through OnDraw to
 * LotteryProxy, which sends the draw and then notifies the pages.
 */
using OrvEngine;
using OrvTable;

namespace OrvGame;

/// <summary>One pool of the Muster Hall: its picture, guarantee, writs and odds, and a button for each offer.</summary>
public sealed class LotteryTabPage : Component
{
    const string CARD_EFFECT_PATH = "Assets/Dunmarch/OTA/Prefabs/UI/Lottery/prefab_lottery_tab_{0}.prefab";
    const string ValueColour = "FFD75A";

    public ScenePicture imageTheme;
    public Transform cardContentTrans;
    public Button btnTips;
    public LotteryTips tip;
    public Image imageTickets;
    public Text textTickets, textInstruction;
    public ListPoolComponent buttonPool;

    List<Tab_Lottery> mLotteries = [];
    SceneObject? mEffectObj;
    string mLotteryEffectPath = "";

    /// <summary>
    /// The list must hold at least one offer, as both its first and last are read; the groups of
    /// GetLotteryList do.
    /// </summary>
    public void SetData(List<Tab_Lottery> lotteries, LotteryData lotteryData)
    {
        mLotteries = lotteries;
        SetLeastRewardUI(lotteries[0], lotteryData);
        buttonPool.InitPool();
        foreach (var offer in lotteries)
            buttonPool.GetNewSceneObject(offer.Cards() == 1 ? "drawOne" : "drawTen").GetComponent<LotteryButton>()!
                .SetData(offer, OnDraw);
        ShowTickets(lotteries[0]);
        imageTheme.Scene = $"lottery_theme_{lotteries[^1].LotteryType}";
        ShowEffect(string.Format(CARD_EFFECT_PATH, lotteries[^1].LotteryEffect));
    }

    /// <summary>
    /// Reads mLotteries at the tap, so the odds are those of the pool set last.
    /// </summary>
    protected override void OnCreated() =>
        btnTips.OnClickWithSound(() => tip.Show(mLotteries[0].PoolProbabilityDesc), "recurtment_help");

    static void OnDraw(int lotteryId)
    {
        // Only the single hero draw counts for the funnel, and it is reported before the request
        // is sent.
        if (lotteryId == LotteryProxy.OneHero) TrackingManager.Instance.TrackingGuide(Funnel.LotteryDrawn);
        LotteryProxy.Instance.DrawAndReveal(lotteryId);
    }

    void SetLeastRewardUI(Tab_Lottery offer, LotteryData lotteryData)
    {
        // Hides the parent, so that whatever surrounds the text goes with it.
        textInstruction.Transform.Parent!.Object.Active = offer.PoolDesc != "";
        if (offer.PoolDesc == "") return;
        // A type without an entry counts as 0 misses, so the full guarantee is still to go.
        var misses = lotteryData.lotteryTypeLeastDic.GetValueOrDefault(offer.LotteryType);
        textInstruction.Value = offer.LeastReward == "" ? I18N.T(offer.PoolDesc) : I18N.T(offer.PoolDesc, "num",
            StringHelper.ColorText($"{Guarantee.Of(offer.LeastReward).DrawsToGo(misses)}", ValueColour));
    }

    void ShowTickets(Tab_Lottery offer)
    {
        // Takes the first item of the offer's cost. If the item table has no row for it, the whole
        // ticket display is hidden.
        var ticket = TableManager.GetItemByID(ItemHelper.ParseItemStrToDict(offer.ItemConsume).Keys.FirstOrDefault());
        imageTickets.Transform.Parent!.Object.Active = ticket != null;
        if (ticket == null) return;
        ViewHelper.ChangeSpriteTexture(imageTickets, ticket.Icon);
        textTickets.Value = $"{PlayerProxy.Instance.GetItemCountByTemplateId(ticket.Id)}";
    }

    void ShowEffect(string path)
    {
        // An unchanged path keeps the running effect, so a refresh after a draw does not restart
        // it.
        if (path == mLotteryEffectPath) return;
        // The old effect goes back under the path it was spawned from, so this must happen before
        // mLotteryEffectPath is overwritten.
        if (mEffectObj != null) PoolSystem.Instance.Recycle(mLotteryEffectPath, mEffectObj);
        (mLotteryEffectPath, mEffectObj) = (path, PoolSystem.Instance.Spawn(path));
        if (mEffectObj == null) return;
        UIHelper.SetParent(cardContentTrans, mEffectObj.Transform);
    }
}
