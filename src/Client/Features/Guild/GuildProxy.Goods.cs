/*
 * Sends the requests for signing in, donating, shopping and lending heroes, and brings the proxy's
 * fields and the player's bags up to date from the replies. Exchange hands the reply to the
 * caller, while Ask merely tells that it came; both apply it first. Where a reply has IsSuccess, a
 * refusal changes nothing here but still reaches the callback, which must look at the flag itself.
 */
using Logic;

namespace OrvGame;

// What members give and get: the sign-in, donations, the shop, and lent heroes.
public sealed partial class GuildProxy
{
    public void C2S_GuildSignDraw(int index, Action<S2C_GuildSignDraw>? callBack, Action<ErrorCode>? failCallback = null) =>
        Exchange(new C2S_GuildSignDraw { Index = index }, "guild_sign_draw", callBack, reply =>
        {
            Player.Gain(reply.Rewards);
            isSigned = true;
            SetGrowth(reply.GuildLevel, reply.GuildExp, reply.GuildPoint);
        }, onFail: failCallback);

    /// <summary>
    /// Coins and fragments have separate counts and refresh times, and this one reply renews both
    /// pairs.
    /// </summary>
    public void C2S_GUildDonationInfo(Action? callBack = null) =>
        Ask<S2C_GuildDonationInfo>(new C2S_GuildDonationInfo(), "guild_donation_info", info =>
        {
            (leftDonationTimes, donateRefreshTime) = (info.LeftDonationTimes, info.RefreshDonationTime);
            leftFregmentDonationTimes = info.LeftFragmentDonationTimes;
            donateFregmentRefreshTime = info.RefreshFragmentDonationTime;
        }, callBack, Sending.Background);

    public void C2S_GuildDonation(int donationId, Item? donationItem, Action<S2C_GuildDonation>? callBack) => Exchange(
        new C2S_GuildDonation { DonationId = donationId, DonationItem = donationItem }, "guild_donation", callBack, reply =>
        {
            // The callback still runs after this return, which is how GuildDonateUIMediator learns
            // of a refusal.
            if (!reply.IsSuccess) return;
            (leftDonationTimes, donateRefreshTime) = (reply.LeftDonationTimes, reply.RefreshDonationTime);
            Trade(reply.Rewards, reply.Consume);
            SetGrowth(reply.GuildLevel, reply.GuildExp, reply.GuildPoint);
        });

    public void C2S_GuildFragmentDonation(int id, IEnumerable<Item> donationItem, Action<S2C_GuildFragmentDonation>? callBack)
    {
        // The initializer walks the sequence now. FragmentChoice.Taken is lazy, so the request
        // keeps the choice as it stood at this moment, whatever is toggled later.
        var request = new C2S_GuildFragmentDonation { DonationId = id, DonationItem = { donationItem } };
        Exchange(request, "guild_fragment_donation", callBack, reply =>
        {
            if (!reply.IsSuccess) return;
            // Just the fragment pair changes; the count for coins stays as it was.
            leftFregmentDonationTimes = reply.LeftFragmentDonationTimes;
            donateFregmentRefreshTime = reply.RefreshFragmentDonationTime;
            Trade(reply.Rewards, reply.Consume);
            SetGrowth(reply.GuildLevel, reply.GuildExp, reply.GuildPoint);
        });
    }

    public void C2S_GuildDonationRank(Action? callBack = null, Sending? how = null) =>
        Ask<S2C_GuildDonationRank>(new C2S_GuildDonationRank(), "guild_donation_rank", reply =>
        {
            // The list is stored first, because the update of the player's rank is given no list
            // of its own.
            guildDonationRankList = reply.Users;
            UpdatePlayerDonationRank();
        }, callBack, how);

    public void C2S_GuildShopInfo(Action? callBack = null, Sending? how = null) =>
        Ask<S2C_GuildShopInfo>(new C2S_GuildShopInfo(), "guild_shop_info", shop =>
        {
            (guildShopGoodsList, curStockTimes) = (shop.Goods, shop.CurStockTimes);
            (shopRefreshTime, shopLastRefreshTime) = (shop.RefreshTime, shop.LastRefreshTime);
        }, callBack, how);

    /// <summary>To a newcomer the shop is not yet news.</summary>
    public void TakeShopAsSeen() => C2S_GuildShopInfo(RecordShopLastRefreshTime, Sending.Background);

    /// <summary>
    /// Restocking brings new goods and the guild's remaining points. The time of the next refresh
    /// isn't part of what is applied, so shopRefreshTime keeps its value from C2S_GuildShopInfo.
    /// </summary>
    public void C2S_GuildShopStock(Action<S2C_GuildShopStock>? callBack) =>
        Exchange(new C2S_GuildShopStock(), "guild_shop_stock", callBack, reply =>
        {
            if (!reply.IsSuccess) return;
            (guildShopGoodsList, curStockTimes) = (reply.Goods, reply.CurStockTimes);
            (guildPoint, shopLastRefreshTime) = (reply.GuildPoint, reply.LastRefreshTime);
        });

    public void C2S_GuildShopBuy(int goodsId, int goodsCount, Action<S2C_GuildShopBuy>? callBack) =>
        Exchange(new C2S_GuildShopBuy { GoodsId = goodsId, GoodsCount = goodsCount }, "guild_shop_buy", callBack, reply =>
        {
            if (!reply.IsSuccess) return;
            Trade(reply.Reward, reply.Consume);
            // No new list of goods is taken from the reply, so the entry held here is updated with
            // the id and count that were asked for.
            UpdateGoodsData(goodsId, goodsCount);
        });

    /// <summary>Rare goods have no stock.</summary>
    public void C2S_GuildRareShopBuy(int goodsId, int goodsCount, Action<S2C_GuildRareShopBuy>? callBack) => Exchange(
        new C2S_GuildRareShopBuy { GoodsId = goodsId, GoodsCount = goodsCount }, "guild_rare_shop_buy", callBack, reply =>
        {
            if (reply.IsSuccess) Trade(reply.Reward, reply.Consume);
        });

    /// <summary>
    /// Nothing is applied to the proxy: the record goes to the caller alone.
    /// </summary>
    public void C2S_GuildShopRecord(Action<S2C_GuildShopRecord>? callback, Sending? how = null) =>
        Exchange(new C2S_GuildShopRecord(), "guild_shop_record", callback, how: how);

    /// <summary>
    /// The hero that was sent is stored, as the reply isn't read; it is set before the callback
    /// runs.
    /// </summary>
    public void C2S_GuildSetSupportHero(Item heroItem, Action? callBack) => Ask<S2C_GuildSetSupportHero>(
        new C2S_GuildSetSupportHero { HeroItem = heroItem }, "guild_set_support_hero", _ => supportHeroItem = heroItem, callBack);

    public void C2S_GuildSupportList(Action? callBack) => Ask<S2C_GuildSupportList>(
        new C2S_GuildSupportList(), "guild_support_list", reply => guildSupportHeroList = reply.SupportHeroes, callBack);

    /// <summary>
    /// The number left comes from the reply and isn't counted down here, so it can't drift from the
    /// server's.
    /// </summary>
    public void C2S_GuildSupportConsume(int supportId, Action? callBack) =>
        Ask<S2C_GuildSupportConsume>(new C2S_GuildSupportConsume { SupportId = supportId }, "guild_support_consume",
            reply => leftUseSupportTimes = reply.LeftUseSupportTimes, callBack);

    /// <summary>
    /// Both lists come from the reply, so the bags change by what the server booked and not by the
    /// prices in the client's tables.
    /// </summary>
    static void Trade(IList<Item> gained, IList<Item> paid)
    {
        Player.Gain(gained);
        Player.ConsumeBags(paid);
    }
}
