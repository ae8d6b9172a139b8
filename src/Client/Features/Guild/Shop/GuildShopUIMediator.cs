using Logic;
using OrvEngine;
using OrvSDK;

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
        View.buttonList.OnTab(index => ShowTab(rare: index == 1));
        On(ApplicationFacade.GUILD_UPDATE_SHOP_ITEMS, Redraw);
        On(ApplicationFacade.GUILD_PLAYER_JOB_CHANGED, Redraw);
    }

    // Whoever is removed from the guild may be choosing a number just then.
    public override void OnClose() => Notify(ApplicationFacade.EXCHANGE_ITEM_DETAIL_CLOSE);

    protected override void OnOpened()
    {
        View.buttonList.SelectIndex(0);
        ShowTab(rare: false);
    }

    void ShowTab(bool rare)
    {
        (View.normalObj.Active, View.rareObj.Active) = (!rare, rare);
        ShowMerit();
        if (rare) FlushRare();
        else Flush();
    }

    // An answer that comes after the shop was closed must not count as seen.
    void Redraw()
    {
        if (IsListening) ShowTab(View.rareObj.Active);
    }

    void ShowMerit() => View.contributeCountTxt.Value = $"{PlayerProxy.Instance.GetItemCountByTemplateId(Merit)}";

    void Flush()
    {
        var cost = Guild.GetStockShopConumeCount();
        View.stockConumeTxt.Value = StringUtils.ToShort(cost);
        View.stockConumeTxt.Colour = Guild.guildPoint >= cost ? Colour.White : GameConstant.red;
        View.btnRefresh.Object.Active = Guild.OwnJob == GuildJob.President;
        View.loopGrid.Init(Guild.guildShopGoodsList.Count, NewCell);
        CountDown();
        Guild.RecordShopLastRefreshTime();
    }

    // From the list as it is now: an answer may have replaced it since the tab was drawn.
    SceneObject? NewCell(LoopList grid, int index)
    {
        if (Guild.guildShopGoodsList.ElementAtOrDefault(index) is not { } offer) return null;
        var cell = grid.NewRow();
        cell.GetComponent<GuildShopItem>()!.UpdateInfo(offer, BuyGoodsClick);
        return cell;
    }

    void FlushRare() => View.rareLoopGrid.Fill<GuildShopItem, GuildShopGoods>(
    [
        .. TableManager.GetGuildShopSpecial().Values.Select(row => new GuildShopGoods
        {
            GoodsId = row.Id, ShopStock = GuildShopItem.Endless, Item = new() { TempID = row.ItemId, Count = row.ItemNum },
            Consume = new() { TempID = Merit, Count = row.Price },
        }),
    ], (cell, offer) => cell.UpdateInfo(offer, BuyRareGoodsClick));

    // Once the time is up, this asks every second until an answer brings a new one.
    void CountDown() => View.refreshTimeTxt.Run(Guild.shopRefreshTime, StringHelper.FormatDynamicDHM, () =>
    {
        CountDown();
        Guild.C2S_GuildShopInfo(Redraw, Sending.Background);
    });

    void BuyGoodsClick(int goodsId, int count) =>
        Guild.C2S_GuildShopBuy(goodsId, count, reply => Settle(reply.IsSuccess, reply.Reward));

    void BuyRareGoodsClick(int goodsId, int count) => Guild.C2S_GuildRareShopBuy(goodsId, count, reply =>
    {
        if (reply.IsSuccess) Notify(ApplicationFacade.EXCHANGE_ITEM_DETAIL_CLOSE);
        Settle(reply.IsSuccess, reply.Reward);
    });

    void Settle(bool isBought, IEnumerable<Item> rewards)
    {
        if (!isBought)
        {
            Toast("ui_guild_shop_buy_Insufficient_text");
            Guild.C2S_GuildShopInfo(Redraw);
            return;
        }
        UIManager.Instance.ShowUI<CommonRewardUI>(rewards.ToList());
        ShowMerit();
        (View.rareObj.Active ? View.rareLoopGrid : View.loopGrid).RefreshShown();
    }
}
