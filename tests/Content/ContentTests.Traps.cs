/*
 * Holds rules for the tables as data: each entry of Traps joins a table's name and a sentence
 * about the rule to a function that picks the rows breaking it. The functions take the Table as an
 * argument, so the rules are not bound to one loaded set. Rules about order share the helpers
 * Uncounted, Falling and Torn, which rely on the tables keeping the order of their rows. Items,
 * Counts and TypeOf turn the text of rewards and prices into numbers that the rules can compare.
 */
using System.Globalization;
using OrvGame;
using OrvTable;

namespace OrvTests;

// What the readers of the tables rely on and no type says: each trap names the rows that fall into it.
public sealed partial class ContentTests
{
    /// <summary>
    /// Gap goes with Uncounted when it starts at 1, and Stages with Torn.
    /// </summary>
    const string Gap = "rows must count from 1 without a gap.", Stages = "its stages must follow on those of the row before.";
    const string Payment = "money needs a payment, and nothing else does.", Points = "nobody can earn so many points.";
    /// <summary>
    /// The chest types are compared with ItemType; LastStageOfFirstChests is a LevelNumb and itself
    /// still allowed.
    /// </summary>
    const int SoldierChest = 14, HeroChest = 15, LastStageOfFirstChests = 50;
    /// <summary>
    /// SoldierType limits the rule of one card a rank to soldiers of that type. Tiers is how many
    /// rows at the end of soldier_draw_card are counted apart: of ten rows, the first six must be
    /// 1001 to 1006 and the last four 2001 to 2004.
    /// </summary>
    const int ForMoney = 1, SoldierType = 2, Tiers = 4;

    /// <summary>
    /// Keeps the parsing of ids independent of the culture of the machine that runs the tests.
    /// </summary>
    static readonly CultureInfo Invariant = CultureInfo.InvariantCulture;

    /// <summary>
    /// A function returns the wrong rows, so an empty result means that the rule holds. Where a
    /// rule uses the index, it is the position in the table or the sorted group, from 0:
    /// compound_consume therefore expects qualities 2, 3, 4 and so on. The rule of compound looks
    /// at the first row alone: if the largest need is 5 and the smallest offer 2, three cards give
    /// 6 and it passes; a need of 6 is reported, since the cards must give more.
    /// </summary>
    static readonly (string Table, string Problem, Func<Table, IEnumerable<ITableSerializable>> Wrong)[] Traps =
    [
        ("area", Gap, table => Uncounted(table.AreaByAreaId)),
        ("fast_idle_reward", Gap, table => Uncounted(table.FastIdleRewardById)),
        ("master_challenge", Gap, table => Uncounted(table.MasterChallengeById)),
        ("player_level", Gap, table => Uncounted(table.PlayerLevelByLevelId)),
        ("compound", Gap, table => Uncounted(table.CompoundByLevel)),
        ("activity_sign", Gap, table => Uncounted(table.ActivitySignById)),
        ("challenge_enter", Gap, table => Uncounted(table.ChallengeEnterById)),
        ("improve_ways", "rows must count from 1001 without a gap.", table => Uncounted(table.ImproveWaysById, first: 1001)),

        ("config", "the last stage must end a block of ten.", table => table.Configs.Where(row => row.MaxLevel % 10 != 0)),
        ("config", "no closed connection may end the game.", table => table.Configs.Where(row => row.DisconnectedCount < 1)),
        ("config", "a wallet line-up has 5 or 6 rows.", table => table.Configs.Where(row => row.NftFormationRow is not (5 or 6))),

        ("area", Stages, table => Torn(table, table.AreaByAreaId.Values, row => (row.BeginLevel, row.EndLevel))),
        ("idle_reward", Stages, table => Torn(table, table.IdleRewardByLevelStart.Values, row => (row.LevelStart, row.LevelEnd))),
        ("idle_reward", "each row has five stages, for as many stars.",
            table => table.IdleRewardByLevelStart.Values.Where(row => row.LevelEnd - row.LevelStart != 4)),
        ("idle_reward", "its level must rise by one a row.",
            table => table.IdleRewardByLevelStart.Values.Where((row, index) => row.RewardLevel != index + 1)),
        ("master_challenge", "stages must rise.", table => Falling(table.MasterChallengeById.Values, row => row.Level)),
        ("stage_level", "the id belongs to another stage.",
            table => table.StageLevelById.Values.Where(row => row.Id != GameConstant.LEVEL_MAIN_ID_START + row.LevelNumb)),
        ("stage_level", "the first chests of soldiers and heroes must come early, and not together.", FirstChests),

        ("player_level", "the first level needs no experience, each other more.", table =>
            Falling(table.PlayerLevelByLevelId.Values, row => Counts(row.PlayerExp)[PlayerExperience.ItemId], first: 0)),
        ("player_level", "its tip explains another reward.", table => table.PlayerLevelByLevelId.Values
            .Where(row => row.RewardTip != "" && !Counts(row.Reward).ContainsKey(int.Parse(row.RewardTip, Invariant)))),
        ("player_level", "its bonus is no attribute.", table => table.PlayerLevelByLevelId.Values.Where(row =>
            Counts(row.AttributeReward).Keys.Any(item => TypeOf(table, item) != ItemHelper.ITEM_TYPE_ATTRIBUTE_BUFF))),

        ("rank_data", "a soldier's rank needs exactly one card.", table => table.RankDataById.Values
            .Where(row => table.SoldiersById[row.SoldiersId].SoldiersType == SoldierType)
            .Where(row => table.ItemById.Values
                .Count(item => item.ItemType == ItemHelper.ITEM_TYPE_SOLDIER && item.MappingId == row.Id) != 1)),
        ("rank_data", "no troop stands like this.", table => table.RankDataById.Values
            .Where(row => TroopPatterns.Find(row.FormationStyle, row.Number, row.FormationType) == null)),

        ("soldier_draw_card", "newcomers' draws count from 1001, the four tiers from 2001.", table =>
            table.SoldierDrawCardByCardId.Values.SkipLast(Tiers).Where((row, index) => row.CardId != 1001 + index)
                .Concat(table.SoldierDrawCardByCardId.Values.TakeLast(Tiers).Where((row, index) => row.CardId != 2001 + index))),
        ("lucky_bonus", "prices go by colour, and by the second and third pick.", table => table.LuckyBonusById.Values
            .Where(row => !Items(row.ColorPrice).Select(price => price[0]).SequenceEqual([1, 2, 3, 4])
                || !Items(row.Price).Select(price => price[2]).SequenceEqual([2, 3]))),
        ("compound_consume", "colours go from blue to yellow.",
            table => table.CompoundConsumeByGetCardQuality.Values.Where((row, index) => row.GetCardQuality != index + 2)),
        ("compound", "three of the least cards must be more than the first rank needs.", table => table.CompoundByLevel.Values
            .Take(1).Where(row => Counts(row.NeedExp).Values.Max() >= 3 * Counts(row.OfferExp).Values.Min())),

        ("sidebar", "the buttons of a side are sorted 1, 2, 3 ..", table => table.SidebarById.Values
            .GroupBy(row => row.Location)
            .SelectMany(side => side.OrderBy(row => row.Sort).Where((row, index) => row.Sort != index + 1))),
        ("task_point", "the boxes of a bar are sorted 1, 2, 3 .. by their points.", table => table.TaskPointById.Values
            .GroupBy(row => row.RewardType)
            .SelectMany(bar => bar.OrderBy(row => row.Condition).Where((row, index) => row.Sort != index + 1))),
        ("task_point", Points, table => table.TaskPointById.Values.Where(row => row.Condition
            > table.TaskById.Values.Where(task => task.TaskType == row.RewardType).Sum(task => task.IntegralReward))),
        ("activity_seven_target_task_point", Points, table => table.ActivitySevenTargetTaskPointById.Values
            .Where(row => row.Condition > table.ActivitySevenTargetTaskById.Values.Sum(task => task.IntegralReward))),
        ("activity_seven_target_task", "the last row tells how many days there are.",
            table => table.ActivitySevenTargetTaskById.Values.TakeLast(1).Where(row => row.UnlockDays != 7)),

        ("charge", "a package has the same id.",
            table => table.ChargeById.Values.Where(row => table.DealById.ContainsKey(row.Id))),
        ("charge", Payment, table => table.ChargeById.Values.Where(row => row.BuyTpye == ForMoney != (row.Payment != ""))),
        ("deal", Payment, table => table.DealById.Values.Where(row => row.BuyTpye == ForMoney != (row.Payment != ""))),
        ("payment", "exactly one of the goods must name it.", table => table.PaymentById.Values.Where(row =>
            table.ChargeById.Values.Select(good => good.Payment).Concat(table.DealById.Values.Select(good => good.Payment))
                .Count(payment => payment == row.Id) != 1)),
        ("vip_param", "it names no bonus.", table => table.VipParamById.Values
            .Where(row => row.Value.StartsWith('[') && !Counts(row.Value).Values.All(table.AttributeBuffById.ContainsKey))),
    ];

    /// <summary>
    /// Compares each key with its position, so one missing key also reports the rows behind it:
    /// keys 1, 2, 4, 5 give the rows 4 and 5. Keys in the wrong order are caught too. The cast is
    /// needed because Select would otherwise give a sequence of TRow, which does not convert to one
    /// of the interface.
    /// </summary>
    static IEnumerable<ITableSerializable> Uncounted<TRow>(OrderedDictionary<int, TRow> rows, int first = 1)
        where TRow : ITableSerializable =>
        rows.Where((row, index) => row.Key != first + index).Select(row => (ITableSerializable)row.Value);

    /// <summary>
    /// Reports rows whose value is not greater than that of the row before; equal values count as
    /// falling. With first given, the first row must have exactly that value; without it, the first
    /// row always passes.
    /// </summary>
    static IEnumerable<ITableSerializable> Falling<TRow>(IEnumerable<TRow> rows, Func<TRow, int> value, int? first = null)
        where TRow : ITableSerializable
    {
        int? before = null;
        foreach (var row in rows)
        {
            // before is null at the first row alone, which makes this choose between the rule for
            // the start and the rule for the rise.
            if (before == null ? first != null && value(row) != first : value(row) <= before) yield return row;
            // A reported row becomes the new measure as well: 1, 5, 3, 4 reports the 3 but not the
            // 4.
            before = value(row);
        }
    }

    // Together, the rows have to reach from the first to the last stage.
    static IEnumerable<ITableSerializable> Torn<TRow>(Table table, ICollection<TRow> rows, Func<TRow, (int, int)> range)
        where TRow : ITableSerializable
    {
        // The stage at which the coming row has to begin.
        var next = 1;
        foreach (var (index, row) in rows.Index())
        {
            var (first, last) = range(row);
            // && binds before ||, so the end is checked in the last row alone. With a MaxLevel of
            // 20, (1, 10) and (11, 20) pass, while (12, 20) as the second row is reported. A row
            // wrong at both ends is returned once, and an empty table returns nothing.
            if (first != next || index == rows.Count - 1 && last != table.GetKeyValueConfig!.MaxLevel) yield return row;
            // Goes on from the row's actual end, so that a single gap does not make the rows
            // behind it wrong.
            next = last + 1;
        }
    }

    /// <summary>
    /// Returns an empty list if the two stages differ and the later one is not beyond the limit,
    /// else both stages, since either could be moved to mend it.
    /// </summary>
    static IEnumerable<ITableSerializable> FirstChests(Table table)
    {
        var (soldiers, heroes) = (FirstWith(SoldierChest), FirstWith(HeroChest));
        var last = Math.Max(soldiers.LevelNumb, heroes.LevelNumb);
        return soldiers != heroes && last <= LastStageOfFirstChests ? [] : [soldiers, heroes];

        // Takes the first stage in table order with at least one reward of this type; item[0] is
        // the item's id. First throws if there is none.
        Tab_StageLevel FirstWith(int type) =>
            table.StageLevelById.Values.First(row => Items(row.BonusReward).Exists(item => TypeOf(table, item[0]) == type));
    }

    /// <summary>
    /// One inner list for each entry; the rules read its numbers by position, such as the item's id
    /// at 0.
    /// </summary>
    static List<List<int>> Items(string text) => ItemHelper.ParseItemStrToIntList(text);

    /// <summary>
    /// For rules that need one number by its key, such as the amount of experience, and not the
    /// order of the entries.
    /// </summary>
    static Dictionary<int, int> Counts(string text) => ItemHelper.ParseItemStrToDict(text);

    /// <summary>
    /// An unknown item gives -1 instead of an exception, so it is no chest in FirstChests and is
    /// reported as no attribute in player_level.
    /// </summary>
    static int TypeOf(Table table, int item) => table.ItemById.GetValueOrDefault(item)?.ItemType ?? -1;
}
