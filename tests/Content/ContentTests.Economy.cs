/*
 * Measures goods in Prisms and holds packs, purses, markets and trades against that measure.
 * PriceOf and WorthOf turn a payment or a list of items into Prisms. The worth of an item often
 * comes from the price of another, so WorthOf calls itself until it reaches Prisms or a constant,
 * and one changed price can move the results of several tests. A last test needs no worth: it
 * compares the counts of neighbouring rows.
 */
using OrvTable;

namespace OrvTests;

// What goods are worth, and the ways from one to another.
public sealed partial class ContentTests
{
    // In Prisms, by what the shop and the draws ask for the same.
    const double Dollar = 64, Fragment = 20;

    // In Crowns: a white card of the first rank. Each rank doubles that, and the colours add to it as they do to power.
    const int PlainCard = 880;

    /// <summary>
    /// The index is an item's Color less 1, so there are factors for the colours 1 to 4 and no
    /// others.
    /// </summary>
    static readonly double[] sColourFactors = [1, 1.35, 1.8, 2.4];

    [Fact]
    public void Packs_are_worth_what_their_labels_say()
    {
        // A pack that promises 200 Prisms may hold from 198 to 250.
        const double Least = .99, Most = 1.25;
        foreach (var pack in sTable.DealById.Values.Where(pack => pack.Discount > 0))
        {
            // A Discount below 1 is the part taken off, any other is how many times its price a
            // pack is worth. At a price of 100 Prisms, .5 promises 100 / .5 = 200, and 3 promises
            // 300.
            var promised = PriceOf(pack.Payment, pack.Price) * (pack.Discount < 1 ? 1 / (1 - pack.Discount) : pack.Discount);
            if (WorthOf(pack.Reward) / promised is < Least or > Most)
                Report("deal", pack, $"its label promises {promised:0} Prisms, but it holds {WorthOf(pack.Reward):0}.");
        }
    }

    /// <summary>
    /// Falling compares whole numbers, so the worth per price is kept to three decimals: 1.2345
    /// becomes 1234. Within a ChargeTpye the rows must stand from the smallest purse to the
    /// largest, and an equal ratio is reported too.
    /// </summary>
    [Fact]
    public void A_larger_purse_is_the_better_bargain() => Forbid("charge", "the smaller one gives more for its price.",
        sTable.ChargeById.Values.Where(row => row.Reward != "").GroupBy(row => row.ChargeTpye)
            .SelectMany(purses => Falling(purses, row => (int)(1000 * WorthOf(row.Reward) / PriceOf(row.Payment, row.Price)))));

    // A Tarnstone and a point of Merit buy about as much as a Prism.
    [Fact]
    public void Markets_ask_about_what_their_goods_are_worth()
    {
        const double Least = .5, Most = 2;
        Check("exchange_shop", sTable.ExchangeShopById.Values, row => (row.ItemId, row.ItemNum, row.MoneyNum));
        Check("guild_shop", sTable.GuildShopById.Values, row => (row.ItemId, row.ItemNum, row.Price));
        Check("guild_shop_special", sTable.GuildShopSpecialById.Values, row => (row.ItemId, row.ItemNum, row.Price));

        // Five pieces worth 20 each for a price of 80 give 100 / 80 = 1.25, which passes. The
        // exceptions are sorted out before the worth is asked, because WorthOf throws for an item
        // that it finds no row for.
        void Check<TRow>(string table, IEnumerable<TRow> goods, Func<TRow, (int Item, int Count, int Price)> offerOf)
            where TRow : ITableSerializable => Forbid(table, "its price is far from its worth.",
            from good in goods
            let offer = offerOf(good)
            where offer.Item != MarchOrder && TypeOf(offer.Item) != ItemHelper.ITEM_TYPE_BATTLE_HALL_FLAG
            where offer.Count * WorthOf(offer.Item) / offer.Price is < Least or > Most
            select (ITableSerializable)good);
    }

    [Fact]
    public void No_trade_gives_back_what_it_took()
    {
        // The bet has to be one kind of item; Single throws if it names none or several.
        var stake = Counts(sTable.Configs.Single().ActivityDiceWheelBet).Single();
        Forbid("deal", "it pays its own price.", sTable.DealById.Values
            .Where(pack => Counts(pack.Price).Any(part => Counts(pack.Reward).GetValueOrDefault(part.Key) >= part.Value)));
        // Sums each prize's gain by weight, and prizes of another item count as losing the whole
        // stake. With a stake of 10, a prize of 30 at weight 1 and none at weight 3 give 20 - 30 =
        // -10, which passes. The sign is that of the average, so no division is needed. A wheel is
        // reported by its first row.
        Forbid("activity_dice_roulette_reward", "on average its roulette returns the stake.",
            from prize in sTable.ActivityDiceRouletteRewardById.Values
            group prize by prize.RouletteType into wheel
            where wheel.Sum(prize => prize.Weight * (Counts(prize.ItemReward).GetValueOrDefault(stake.Key) - stake.Value)) >= 0
            select wheel.First());
        // Multiplied crosswise, so that no division rounds. If 10 fragments cost 100 and a gift of
        // 5 earns 40 Merit, 40 * 10 = 400 stays below 100 * 5 = 500: the fragments earn 80 and the
        // trade loses.
        Forbid("guild_shop", "donating it earns its price.",
            from good in sTable.GuildShopById.Values
            where TypeOf(good.ItemId) == ItemHelper.ITEM_TYPE_HERO_FRAGMENT
            from gift in sTable.GuildDonationById.Values
            where GuildDonations.QualityOf(gift) == sTable.ItemById[good.ItemId].Color
                && GuildDonations.MeritOf(gift) * good.ItemNum >= good.Price * gift.ItemCount
            select good);
    }

    // A later row is a later stage or day, a harder fight or one purchase more. Of places, the first is the best.
    [Fact]
    public void Nothing_pays_or_costs_less_from_row_to_row()
    {
        // In these tables a later row need not bring more, so their rows are not compared.
        string[] unordered =
        [
            "deal", "lottery", "activity_lottery", "activity_task", "activity_dice_roulette_reward", "guild_base", "lucky_wheel",
            "lucky_bonus",
        ];
        foreach (var table in Names().Except(unordered))
        {
            var (rows, columns) = (Rows(table), RowLayout.Of(Table.ShapeOf(table)!.RowType).Columns);
            // Places begin with the best, so they are read from the last one upwards and the
            // counts should rise here as well.
            if (columns.Any(column => column.Name == "RankRange")) rows.Reverse();
            var fields = columns.Where(column => column.Kind == typeof(string)).Select(column => column.Name)
                .Except(NoItems.Except(["Condition"])); // a later box asks for more
            // The latest count of an item, apart for each field and series. An item not met before
            // is compared with 0.
            var before = new Dictionary<(string Field, int Series, int Item), int>();
            foreach (var row in rows)
                foreach (var field in fields)
                    foreach (var pair in Values(row, field).Where(text => text.StartsWith("[[")).SelectMany(Items))
                    {
                        var (key, count) = ((field, SeriesOf(row), pair[0]), pair[1]);
                        if (count < before.GetValueOrDefault(key))
                            Report(table, row, $"{field} falls from {before[key]} to {count} of {pair[0]}.");
                        // Stored after a fall too, so the next row is measured by the lower count:
                        // 100, 50, 60 makes one report, not two.
                        before[key] = count;
                    }
        }

        // Rows of different series are not compared, since each begins low again. A rank of 305
        // belongs to series 3, but 300 to series 0, where such first rows are compared with one
        // another.
        static int SeriesOf(ITableSerializable row) => row switch
        {
            Tab_SpeciesDungeon level => level.DungeonType,
            Tab_GuildDonation gift => gift.DonationGroup,
            Tab_DailyChallenge mode => mode.Id,
            Tab_RankData { Id: var rank } => rank % 100 == 0 ? 0 : rank / 100, // the first of a hero's rows makes him
            _ => 0,
        };
    }

    /// <summary>
    /// With a payment the price text is ignored and the dollars count: 5 make 5 * 64 = 320 Prisms.
    /// An empty payment means that the price is a list of items.
    /// </summary>
    static double PriceOf(string payment, string price) =>
        payment != "" ? sTable.PaymentById[payment].Usd * Dollar : WorthOf(price);

    static double WorthOf(string items) => Counts(items).Sum(part => part.Value * WorthOf(part.Key));

    /// <summary>
    /// The first fitting arm wins, so items with a price of their own stand before the types. A
    /// soldier's last two digits are his rank: rank 3 in colour 2 is worth 880 * 4 * 1.35 = 4752
    /// Coins. The last arm takes the worth of what an item is used for and throws if it has no row;
    /// a chain of such rows must not lead back to itself, or the calls would not end.
    /// </summary>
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
