/*
 * Fills the shop's two tabs and carries out their purchases. Which tab shows is kept only in
 * rareObj.Active: BeginTab sets it, and Refresh reads it to choose between Flush and FlushRare.
 * The day's shelf comes from GuildProxy, the rare goods from a table. Either way a cell's tap
 * leads through a request to Settle, which shows the reward or reports the failure.
 */
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>Shows the goods of both tabs, buys them, and asks for new ones when their time has come.</summary>
public sealed class GuildShopUIMediator : UIBaseMediator<GuildShopUI>
{
    const int Merit = GameConstant.ITEM_TYPE_CONTRIBUTE;

    static GuildProxy Guild => GuildProxy.Instance;

    public override void OnRegister()
    {
        View.btnClose.OnClickWithSound(View.CloseUI);
        View.btnRecord.OnClickWithSound(
            () => Guild.C2S_GuildShopRecord(reply => GuildForms.Show<GuildShopRecordUI>(reply.Record)));
        View.btnRefresh.OnClickWithSound(GuildShopStockTipsUIMediator.Offer);
        View.btnTips.OnClickWithSound(() => CommonTips.Explain(View.btnTips, "ui_guild_shop_buy_tips"));
        View.buttonList.OnTab(index =>
        {
            // The tab has to be switched before the refresh, which fills only the grid of the
            // active one.
            BeginTab(rare: index == 1);
            Refresh();
        });
    }

    // Whoever is removed from the guild may be choosing a number just then.
    public override void OnClose() => Notify(ApplicationFacade.EXCHANGE_ITEM_DETAIL_CLOSE);

    protected override void OnOpened()
    {
        View.buttonList.SelectIndex(0);
        BeginTab(rare: false);
    }

    protected override void Refresh()
    {
        View.contributeCountTxt.Value = $"{PlayerProxy.Instance.GetItemCountByTemplateId(Merit)}";
        if (View.rareObj.Active) FlushRare();
        else Flush();
    }

    protected override void Ask() => Guild.C2S_GuildShopInfo(how: Sending.Background);

    /// <summary>
    /// Moves the list to its top here, because the later fills pass reset: false.
    /// </summary>
    void BeginTab(bool rare)
    {
        (View.normalObj.Active, View.rareObj.Active) = (!rare, rare);
        (rare ? View.rareLoopGrid : View.loopGrid).MoveTo(0);
    }

    void Flush()
    {
        var cost = Guild.GetStockShopConumeCount();
        View.stockConumeTxt.Value = StringUtils.ToShort(cost);
        // Points equal to the price are enough, as in the check made when the restock is
        // confirmed.
        View.stockConumeTxt.Colour = Guild.guildPoint >= cost ? Colour.White : GameConstant.red;
        View.btnRefresh.Object.Active = Guild.OwnJob == GuildJob.President;
        // The grid gets a copy, so a change to the proxy's list cannot shift the entries under its
        // cells.
        View.loopGrid.Fill<GuildShopItem, GuildShopGoods>(
            [.. Guild.guildShopGoodsList], (cell, offer) => cell.UpdateInfo(offer, BuyGoodsClick), reset: false);
        // When the time runs out, Ask fetches the shop again in the background.
        View.refreshTimeTxt.Run(Guild.shopRefreshTime, StringHelper.FormatDynamicDHM, Ask);
        Guild.RecordShopLastRefreshTime();
    }

    /// <summary>
    /// The table's rows become offers so that both tabs can share one cell. Endless stock shows
    /// neither a number nor a sold-out mark, and lets the player choose an amount: with 250 merit
    /// and a price of 100, up to 2; with 150, one is bought at once.
    /// </summary>
    void FlushRare() => View.rareLoopGrid.Fill<GuildShopItem, GuildShopGoods>(
    [
        .. TableManager.GetGuildShopSpecial().Values.Select(row => new GuildShopGoods
        {
            GoodsId = row.Id, ShopStock = GuildShopItem.Endless, Item = new() { TempID = row.ItemId, Count = row.ItemNum },
            Consume = new() { TempID = Merit, Count = row.Price },
        }),
    ], (cell, offer) => cell.UpdateInfo(offer, BuyRareGoodsClick), reset: false);

    void BuyGoodsClick(int goodsId, int count) =>
        Guild.C2S_GuildShopBuy(goodsId, count, reply => Settle(reply.IsSuccess, reply.Reward));

    void BuyRareGoodsClick(int goodsId, int count) => Guild.C2S_GuildRareShopBuy(goodsId, count, reply =>
    {
        // Only a success closes the number chooser; after a failure it stays open.
        if (reply.IsSuccess) Notify(ApplicationFacade.EXCHANGE_ITEM_DETAIL_CLOSE);
        Settle(reply.IsSuccess, reply.Reward);
    });

    void Settle(bool isBought, IEnumerable<Item> rewards)
    {
        if (isBought)
        {
            UIManager.Instance.ShowUI<CommonRewardUI>(rewards.ToList());
            return;
        }
        Toast("ui_guild_shop_buy_Insufficient_text");
        // Fetches the shop again after a failure, as the stock on show may be outdated.
        Guild.C2S_GuildShopInfo();
    }
}
