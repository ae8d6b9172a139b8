/*
 * Plays the give and take of a guild through its interface: signing in, donating, buying out the
 * shop and reading the rankings. The three stops enter through AtHouse, which prepares the player
 * as leader or member, fills the bag and opens the guild house. Button presses set off the
 * changes, and Until or Await hold a stop back until the guild proxies show the result, so that a
 * page is not looked at too early.
 */
using OrvServer;

namespace OrvTour;

/// <summary>What a member gives to the guild and gets from it, and the guilds' rankings.</summary>
sealed class GuildGoodsTour : Tour
{
    static GuildProxy Guild => GuildProxy.Instance;

    public void Give()
    {
        AtHouse(player => Server.Game.Join(player));
        Press("btnSign");
        See<GuildSignInUI>();
        // skip passes over that many buttons of the same name, so 1 presses the second.
        Press("signBtn", skip: 1);
        See<GuildSignInUI>("Drawn", after: 1.2);
        Press("btnClose");
        Press("btnDonation");
        Press("btnRank");
        See<GuildDonateRankUI>("NoDonors");
        Press("btnClose");
        Press("donateBtn", skip: 1);
        See<GuildDonateUI>("Given", after: .3);
        Press("btnTips");
        See<CommonTips>("Explained", after: 1.5);
        Tap(640, 700);
        this.PressTab("btnFragment");
        See<GuildDonateUI>("Fragments");
        Press("donateBtn", skip: 2);
        See<GuildDonateChooseUI>("NoFragments");
        Press("btnClose");
        Press("donateBtn");
        See<GuildDonateChooseUI>();
        Press("btnConfirm");
        // No refresh is pressed in this stop, unlike in Buy, so the wait is for a count that rises
        // without the player's doing. The ranking seen empty above is opened again after it.
        this.Await(PreparedGuild.DaysEvents, () => Guild.curStockTimes == 1);
        Press("btnRank");
        See<GuildDonateRankUI>();
        Press("btnReward");
        See<GuildDonateRewardsUI>();
    }

    public void Buy()
    {
        AtHouse(player =>
        {
            // Lead has to come first: the next two lines reach into player.Guild, which must not
            // be null by then.
            Server.Game.Lead(player);
            player.Guild!.Gain(3000);
            player.Guild.Stores = 450;
        });
        Press("btnShop");
        Press("btnRecord");
        See<GuildShopRecordUI>("NoPurchases");
        Press("btnClose");
        Press("btnRefresh");
        See<GuildShopStockTipsUI>();
        Press("btnConfirm");
        Until(() => Guild.curStockTimes == 1);
        // Buys the last article on the list until its stock is 0. List and stock are read afresh
        // on each pass, and with 8 articles skip is 7, which lands on the eighth button. The
        // rewards are taken inside the loop because their form would otherwise cover the next buy
        // button. The loop ends only if purchases really lower the stock.
        while (Guild.guildShopGoodsList[^1].ShopStock > 0)
        {
            Press("buyBtn", skip: Guild.guildShopGoodsList.Count - 1);
            this.TakeRewards();
        }
        See<GuildShopUI>();
        // The record was seen empty before; it is opened again once the log holds at least four
        // entries.
        this.Await(PreparedGuild.DaysEvents, () => Guild.guildLogItemList.Count > 3);
        Press("btnRecord");
        See<GuildShopRecordUI>();
        Press("btnClose");
        this.PressTab("btnRateMenu");
        See<GuildShopUI>("Rare");
        Press("buyBtn", skip: 4);
        See<ExchangeItemDetail>();
    }

    public void Rank()
    {
        AtHouse(player => Server.Game.Join(player));
        Press("btnRank");
        Until(() => GuildLeaderboardProxy.Instance.GetRankCount(GuildLeaderboardType.Power) > 0);
        See<UIGuildLeaderboardPanel>();
        Drag("loopListView", 0, 600);
        See<UIGuildLeaderboardPower>();
        this.PressTab("btnLevel");
        Until(() => GuildLeaderboardProxy.Instance.GetRankCount(GuildLeaderboardType.Level) > 0);
        See<UIGuildLeaderboardLevel>();
        this.PressTab("btnArena");
        // This wait looks at the request flag and not at a count, so it asks for no minimum of
        // ranked guilds as the two waits above do.
        Until(() => !GuildLeaderboardProxy.Instance.NeedRequestArenaLeaderboard);
        See<UIGuildLeaderboardArena>();
    }

    /// <summary>
    /// Runs the stop's own setup first and adds the shared belongings after it, all while the
    /// player is being prepared. The guild house opens only then, so it already finds the guild and
    /// the goods in place.
    /// </summary>
    void AtHouse(Action<Player> enter)
    {
        AtHome(PreparedGuild.Stages, player =>
        {
            enter(player);
            player.Bag.Add(PreparedGuild.Belongings, Server.Game.Now);
        });
        this.OpenGuildHouse();
    }
}
