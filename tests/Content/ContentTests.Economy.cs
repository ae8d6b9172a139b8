namespace OrvTests;

// What goods are worth, and the ways from one to another.
public sealed partial class ContentTests
{
    // In Prisms, by what the shop and the draws ask for the same.
    const double Dollar = 64, Fragment = 20;

    // In Crowns: a white card of the first rank. Each rank doubles that, and the colours add to it as they do to power.
    const int PlainCard = 880;

    static readonly double[] sColourFactors = [1, 1.35, 1.8, 2.4];

    [Fact]
    public void Packs_are_worth_what_their_labels_say()
    {
        const double Least = .99, Most = 1.25;
        foreach (var pack in sTable.DealById.Values.Where(pack => pack.Discount > 0))
        {
            var price = pack.BuyTpye == ForMoney ? sTable.PaymentById[pack.Payment].Usd * Dollar : WorthOf(pack.Price);
            var promised = price * (pack.Discount < 1 ? 1 / (1 - pack.Discount) : pack.Discount);
            if (WorthOf(pack.Reward) / promised is < Least or > Most)
                Report("deal", pack, $"its label promises {promised:0} Prisms, but it holds {WorthOf(pack.Reward):0}.");
        }
    }

    [Fact]
    public void No_trade_gives_back_what_it_took()
    {
        var stake = Counts(sTable.Configs.Single().ActivityDiceWheelBet).Single();
        Forbid("deal", "it pays its own price.", sTable.DealById.Values
            .Where(pack => Counts(pack.Price).Any(part => Counts(pack.Reward).GetValueOrDefault(part.Key) >= part.Value)));
        Forbid("activity_dice_roulette_reward", "on average its roulette returns the stake.",
            from prize in sTable.ActivityDiceRouletteRewardById.Values
            group prize by prize.RouletteType into wheel
            where wheel.Sum(prize => prize.Weight * (Counts(prize.ItemReward).GetValueOrDefault(stake.Key) - stake.Value)) >= 0
            select wheel.First());
        Forbid("guild_shop", "donating it earns its price.",
            from good in sTable.GuildShopById.Values
            where TypeOf(good.ItemId) == ItemHelper.ITEM_TYPE_HERO_FRAGMENT
            from gift in sTable.GuildDonationById.Values
            where GuildDonations.QualityOf(gift) == sTable.ItemById[good.ItemId].Color
                && GuildDonations.MeritOf(gift) * good.ItemNum >= good.Price * gift.ItemCount
            select good);
    }

    static double WorthOf(string items) => Counts(items).Sum(part => part.Value * WorthOf(part.Key));

    static double WorthOf(int item) => (item, TypeOf(item)) switch
    {
        (Prisms, _) => 1,
        (Coins, _) => WorthOf(sTable.ChargeById["coin_1"].Price) / Counts(sTable.ChargeById["coin_1"].Reward)[Coins],
        (RecruitsWrit or SoldierChest, _) => WorthOf(sTable.LotteryById[LotteryProxy.OneSoldier].Price),
        (HeraldsWrit, _) => WorthOf(sTable.LotteryById[LotteryProxy.OneHero].Price),
        (GameConstant.ITEM_TYPE_KEY, _) => WorthOf(sTable.ActivityLotteryGroupById[ActivityLotteryProxy.Vault].Price),
        (HeroChest, _) => 10 * Fragment,
        (_, ItemHelper.ITEM_TYPE_HERO_FRAGMENT) => Fragment,
        (_, ItemHelper.ITEM_TYPE_SOLDIER) =>
            PlainCard * WorthOf(Coins) * Math.Pow(2, item % 100 - 1) * sColourFactors[sTable.ItemById[item].Color - 1],
        _ => sTable.ItemUseValueById[item].UseValue * WorthOf(sTable.ItemUseValueById[item].ItemId),
    };
}
