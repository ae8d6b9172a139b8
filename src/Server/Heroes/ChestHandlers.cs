/*
 * Keeps one waiting chest for each chest type and works out from the clock whether it is ready, so
 * no timer is needed. Open and OpenAtOnce both end in Unpack, which pays with the chest, gives its
 * content and places the next one; Hurry shortens the wait. Describe at login and Settle after
 * each request fill slots that are empty while the bag holds a fitting chest. ChestsOpened counts
 * by type and gives the first chest special treatment.
 */
using Logic;

namespace OrvServer;

partial class Player
{
    /// <summary>A chest that is getting ready; the time is when that began.</summary>
    public record ChestSlot(int Template, long ActivatedAt);

    // The current chests and how many were ever opened, by the item type of the chests.
    public Dictionary<int, ChestSlot> ChestSlots { get; set; } = [];
    /// <summary>
    /// A count of 0 makes the next chest ready at once and, for heroes, fixes its content.
    /// </summary>
    public Dictionary<int, int> ChestsOpened { get; set; } = [];
}

partial class Today
{
    public Dictionary<int, int> ChestVideos { get; set; } = [];
}

/// <summary>Soldier and hero chests: one of each kind gets ready at a time.</summary>
class ChestHandlers : Handlers
{
    const long SavedByVideo = GameDay.Hour;
    const int FirstHero = Grusk; // whom the first hero chest holds
    const int LeastFragments = 8, MostFragments = 12;

    static readonly Dictionary<int, double> SoldierColours = new() { [2] = 0.8, [3] = 0.2 };
    static readonly Dictionary<int, double> HeroColours = new() { [2] = 0.6, [3] = 0.3, [4] = 0.1 };

    [Handles("logic-chest_open")]
    S2C_ChestOpen Open(Player player, C2S_ChestOpen request) =>
        Remaining(SlotOf(player, request.ChestType)) > 0 ? throw new Refusal("The chest is not ready")
            : Unpack(player, request.ChestType, []);

    // The reply has the fields of S2C_ChestOpenByItem.
    [Handles("logic-chest_open_by_item")]
    S2C_ChestOpen OpenAtOnce(Player player, C2S_ChestOpenByItem request)
    {
        // The seconds still to wait set the price that is paid on top of the chest.
        var waiting = Remaining(SlotOf(player, request.ChestType));
        return Unpack(player, request.ChestType, [ChestRules.PriceOfWaiting(request.ChestType, waiting)]);
    }

    [Handles("logic-chest_ad_reward")]
    S2C_ChestAdReward Hurry(Player player, C2S_ChestAdReward request)
    {
        var slot = SlotOf(player, request.ChestType);
        if (VideosLeft(player, request.ChestType) <= 0) throw new Refusal("No video is left today");
        player.Today.ChestVideos[request.ChestType] = player.Today.ChestVideos.GetValueOrDefault(request.ChestType) + 1;
        // A video moves the start back by an hour instead of storing a bonus, so Remaining needs
        // no extra case: a chest with two hours left then has one. The slot is an immutable
        // record, so the copy must be written back.
        player.ChestSlots[request.ChestType] = slot = slot with { ActivatedAt = slot.ActivatedAt - SavedByVideo };
        return new S2C_ChestAdReward { ActivatedAt = slot.ActivatedAt, AdRewardCount = VideosLeft(player, request.ChestType) };
    }

    public override void Describe(Player player, UserData data)
    {
        // Filled before the slots are read, so that the login data already show a chest that was
        // placed just now. Settle then finds the slot taken and does not announce it again.
        FillSlots(player);
        var soldiers = player.ChestSlots.GetValueOrDefault(ChestRules.OfSoldiers);
        var heroes = player.ChestSlots.GetValueOrDefault(ChestRules.OfHeroes);
        data.Chest = new Chest
        {
            SoldierChest = ItemOf(player, soldiers), SoldierChestActivatedAt = soldiers?.ActivatedAt ?? 0,
            SoldierChestAdRewardCount = VideosLeft(player, ChestRules.OfSoldiers),
            HeroChest = ItemOf(player, heroes), HeroChestActivatedAt = heroes?.ActivatedAt ?? 0,
            HeroChestAdRewardCount = VideosLeft(player, ChestRules.OfHeroes),
        };
    }

    public override void Settle(Player player)
    {
        // FillSlots returns only the types it has just filled, so each chest is announced once.
        // One placed by Unpack is already in that reply and is not pushed.
        foreach (var type in FillSlots(player))
        {
            var slot = player.ChestSlots[type];
            Push("logic-chest_activate", new S2C_ChestActivate
            {
                ChestType = type, ActivatedAt = slot.ActivatedAt, ChestItem = ItemOf(player, slot),
            });
        }
    }

    // A chest that comes while none of its kind is there begins at once.
    List<int> FillSlots(Player player) =>
        [.. ChestRules.Kinds.Where(type => !player.ChestSlots.ContainsKey(type) && PlaceNext(player, type))];

    S2C_ChestOpen Unpack(Player player, int type, (int, long)[] price)
    {
        var chest = player.ChestSlots[type].Template;
        // The initialisers run in order, so the price is paid before the content is added.
        // ContentOf reads ChestsOpened, which therefore may rise only afterwards, or the first
        // hero chest would lose its fixed hero.
        var reply = new S2C_ChestOpen
        {
            ConsumeItems = { player.Pay([(chest, 1), .. price]) },
            RewardItems = { player.Bag.Add([ContentOf(player, type)], Now) },
        };
        // Raised before PlaceNext, or the second chest would be ready at once too.
        player.ChestsOpened[type] = player.ChestsOpened.GetValueOrDefault(type) + 1;
        // If the bag has no further chest, PlaceNext writes nothing, and without this the opened
        // chest would stay in its slot.
        player.ChestSlots.Remove(type);
        if (PlaceNext(player, type))
        {
            reply.ActivatedAt = player.ChestSlots[type].ActivatedAt;
            reply.ChestItem = ItemOf(player, player.ChestSlots[type]);
        }
        player.Did("chest", $"{chest}");
        return reply;
    }

    (int, long) ContentOf(Player player, int type) =>
        type == ChestRules.OfSoldiers ? (Game.Chance.PickSoldier(player, SoldierColours, player.RewardRank()), 1)
        : player.ChestsOpened.GetValueOrDefault(type) == 0 ? (FirstHero, 1)
        : (Game.Chance.PickHero(HeroColours).Fragment, Game.Chance.Next(LeastFragments, MostFragments + 1));

    // Nobody waits for the very first chest of a kind.
    bool PlaceNext(Player player, int type)
    {
        var chest = player.Bag.Items.Find(item => item.Count > 0 && ItemHelper.GetItemType(item.TempID) == type);
        if (chest == null) return false;
        // The start of the first chest is put back by its whole waiting time: with 3600 seconds to
        // open, 3600 count as passed and Remaining gives 0.
        var waited = player.ChestsOpened.GetValueOrDefault(type) == 0 ? ChestRules.SecondsToOpen(chest.TempID) : 0;
        player.ChestSlots[type] = new(chest.TempID, Now - waited * GameDay.Second);
        return true;
    }

    static Player.ChestSlot SlotOf(Player player, int type) =>
        player.ChestSlots.GetValueOrDefault(type) ?? throw new Refusal($"No chest {type}");

    /// <summary>
    /// The slot holds only the template, so the item itself is looked up in the bag; an empty slot
    /// gives null.
    /// </summary>
    static Item? ItemOf(Player player, Player.ChestSlot? slot) =>
        slot == null ? null : player.Bag.Items.Find(item => item.TempID == slot.Template);

    /// <summary>
    /// Passed time is cut to whole seconds, so a chest of 60 seconds still has 1 left after 59.9.
    /// Zero or less means ready.
    /// </summary>
    int Remaining(Player.ChestSlot slot) =>
        ChestRules.SecondsToOpen(slot.Template) - (int)((Now - slot.ActivatedAt) / GameDay.Second);

    static int VideosLeft(Player player, int type) =>
        ChestRules.VideosADay(type) - player.Today.ChestVideos.GetValueOrDefault(type);
}
