/*
 * Lets a player spend daily chances on inspirations, which fill a row of fires and raise
 * attributes step by step up to their limits. Inspire does the whole step: it takes or buys a
 * chance, adds a fire and, when the row is full, raises one attribute and empties the row.
 * PowerBonus turns the raised attributes into power. SetFlag separately hangs a flag from the bag
 * in a slot, and Look shows it all.
 */
using Logic;

namespace OrvServer;

partial class Player
{
    public int HallMorale { get; set; }

    // By attribute, in ten-thousandths.
    public Dictionary<int, int> HallAdditions { get; set; } = [];

    // By slot: the entry of the bag that hangs there.
    public Dictionary<int, ulong> HallFlags { get; set; } = [];
}

/// <summary>The Hall of Banners: each inspiration lights a fire, each full row of fires raises an attribute.</summary>
class BattleHallHandlers : Handlers
{
    const string Function = "battle_hall";

    public override double PowerBonus(Player player) =>
        Power.ShareOf(player.HallAdditions.Select(more => (more.Key, more.Value)));

    [Handles("logic-battle_hall_info", Function = Function)]
    S2C_BattleHallInfo Look(Player player, C2S_BattleHallInfo request) => new()
    {
        CurMorale = player.HallMorale, MoraleMaxValue = FiresOf(player),
        LeftInspireTimes = ChancesOf(player).Left, LeftBuyInspireTimes = ChancesOf(player).LeftToBuy,
        HallBase = new()
        {
            AttributeAddition = { player.HallAdditions },
            FlagItems = { player.HallFlags.Values.Select(player.Bag.Find).OfType<Item>() },
        },
    };

    [Handles("logic-battle_hall_inspire", Function = Function)]
    S2C_BattleHallInspire Inspire(Player player, C2S_BattleHallInspire request)
    {
        // The lowest is next, so they grow in turn.
        var open = HallRules.Limits.Where(limit => AdditionOf(limit.Attribute) < limit.Most).ToList();
        // Refusing here, before any chance is bought or used, means a finished hall costs the
        // player nothing.
        if (open.Count == 0) throw new Refusal("The hall has given all that it can");
        var chances = ChancesOf(player);
        // A chance is bought only when none is left, and Use then spends it at once.
        var paid = chances.Left > 0 ? [] : chances.Buy();
        chances.Use();
        if (++player.HallMorale >= FiresOf(player))
        {
            // The lowest attribute below its limit is raised, and among equals the first in
            // HallRules.Limits. The limit caps the step: at 980 with a step of 50 and a limit of
            // 1000, the result is 1000.
            var (attribute, most) = open.MinBy(limit => AdditionOf(limit.Attribute));
            player.HallAdditions[attribute] = Math.Min(most, AdditionOf(attribute) + HallRules.Number("hall_addition_step"));
            player.HallMorale = 0;
        }
        return new()
        {
            Consume = { paid }, AttributeAddition = { player.HallAdditions }, CurMorale = player.HallMorale,
            MoraleMaxValue = FiresOf(player), LeftInspireTimes = chances.Left, LeftBuyInspireTimes = chances.LeftToBuy,
        };

        int AdditionOf(int attribute) => player.HallAdditions.GetValueOrDefault(attribute);
    }

    // Of the flag that the client sends only the id counts; its kind and strength are the bag's.
    [Handles("logic-battle_hall_set_flag", Function = Function)]
    S2C_BattleHallSetFlag SetFlag(Player player, C2S_BattleHallSetFlag request)
    {
        // A request without a flag looks for id 0. The flag must be in the bag, of the flag type,
        // and made for the slot asked for.
        if (player.Bag.FindOfType(request.FlagItem?.ID ?? 0, ItemHelper.ITEM_TYPE_BATTLE_HALL_FLAG) is not { } flag
            || HallRules.SlotOf(flag.TempID) != request.FlagId)
            throw new Refusal(ErrorCode.HallSetFlagFailed, "There is no such flag for this slot");
        player.HallFlags[request.FlagId] = flag.ID;
        return new();
    }

    /// <summary>
    /// The first row has its own length. Once an attribute has been raised the dictionary is no
    /// longer empty, so the reply to that very inspiration already gives the later length.
    /// </summary>
    static int FiresOf(Player player) => HallRules.Number(player.HallAdditions.Count == 0 ? "first_morale_max" : "morale_max");

    static DailyChances ChancesOf(Player player) => new(player, Function, ChancePrices.Inspirations);
}
