using OrvTable;

namespace OrvGame;

/// <summary>How client and server read the tables of the Vault of Heroes.</summary>
public static class VaultRules
{
    /// <summary>Its row of "activity_lottery_group".</summary>
    public const int GroupId = 10001;

    extension(Tab_ActivityLotteryGroup group)
    {
        /// <summary>What each box of the points asks for.</summary>
        public IEnumerable<(int Id, int Points)> Boxes =>
            ItemHelper.ParseItemStrToIntList(group.LotteryPoint).Select(pair => (pair[0], pair[1]));

        /// <summary>The first, until one has been chosen.</summary>
        public Tab_ActivityLottery PoolOf(int chosen) =>
            TableManager.GetActivityLotteryByID(chosen) ?? TableManager.GetActivityLotteryByID(group.IncludeLottery[0])!;

        /// <summary>Keys for a whole multiple draw have a price of their own.</summary>
        public (int Item, int Count) PriceOfKeys(int keys)
        {
            var isBundle = keys == group.ContinuityTimes;
            var price = ItemHelper.ParseItemStrToIntList(isBundle ? group.ContinuityPrice : group.Price)[0];
            return (price[0], isBundle ? price[1] : price[1] * keys);
        }

        public string CostOfDraws(int draws) => draws == 1 ? group.ItemConsume : group.ContinuityItemConsume;
    }
}
