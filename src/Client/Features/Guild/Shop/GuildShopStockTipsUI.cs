using OrvEngine;

namespace OrvGame;

/// <summary>Asks the leader whether to pay for new goods.</summary>
[GuildForm]
public sealed class GuildShopStockTipsUI : UIPopup
{
    public Button btnCanel, btnConfirm;
    public Text pointCountTxt, contentTxt;
}

/// <summary>Names the price of the next restock, and orders it.</summary>
public sealed class GuildShopStockTipsUIMediator : UIBaseMediator<GuildShopStockTipsUI>
{
    const string NoneLeft = "ui_guild_shop_fresh_full", Icon = "icon_item_guild_point";

    int mOffered;

    static GuildProxy Guild => GuildProxy.Instance;

    static int MostRestocks => TableManager.GetGuildShopRefresh().Count;

    public static void Offer()
    {
        if (Guild.curStockTimes < MostRestocks) GuildForms.Show<GuildShopStockTipsUI>();
        else Toast(NoneLeft);
    }

    public override void OnRegister()
    {
        View.btnCanel.OnClickWithSound(View.CloseUI);
        View.btnConfirm.OnClickWithSound(Confirm);
    }

    protected override void OnOpened() => mOffered = Guild.curStockTimes;

    protected override void Refresh()
    {
        // The shop has been restocked, also where the answer was lost.
        if (Guild.curStockTimes != mOffered || Guild.OwnJob != GuildJob.President)
        {
            View.CloseUI();
            return;
        }
        var cost = StringUtils.ToShort(Guild.GetStockShopConumeCount());
        View.pointCountTxt.Value = $"{Guild.guildPoint}";
        View.contentTxt.Value =
            I18N.T("ui_guild_shop_refresh_text", "num1", $" {Icon} {cost}({Guild.curStockTimes + 1}/{MostRestocks})");
    }

    void Confirm()
    {
        if (Guild.curStockTimes >= MostRestocks) Toast(NoneLeft);
        else if (Guild.guildPoint < Guild.GetStockShopConumeCount()) Toast("ui_guild_shop_supplement_Insufficient_text");
        else Guild.C2S_GuildShopStock(reply =>
        {
            if (reply.IsSuccess) View.CloseUI(); // the first of a new day may leave the count as it was
            else Toast(GuildTexts.Failed);
        });
    }
}
