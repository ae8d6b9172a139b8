using Com;
using Logic;

namespace OrvServer;

partial class Player
{
    public int TestGroup { get; set; }
}

/// <summary>
/// Marks a command of the debug console in any class of handlers: <c>void Method(Player player, int number, string word)</c>,
/// with as many numbers and words as the command takes.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class GameMasterAttribute(string command) : Attribute
{
    public string Command => command;
}

/// <summary>Commands of the debug console, for servers that are run by developers.</summary>
class GameMasterHandlers : Handlers
{
    const int MostCards = 1000; // of one command; each is an entry of the bag

    [Handles("logic-gm_cmd")]
    S2C_GMCmd Obey(Player player, C2S_GMCmd request)
    {
        if (!Game.Developer) throw new Refusal("Only developers may do that");
        var commands = Game.Marked<GameMasterAttribute>().Where(command => command.Mark.Command == request.Cmd).ToList();
        if (commands.Count == 0) throw new Refusal($"No command {LogText.Of(request.Cmd)}");
        var fitting = commands.Find(command => command.Takes.Length == request.Params.Count)
            ?? throw new Refusal($"{request.Cmd} does not take {request.Params.Count} values");

        fitting.Call(player, fitting.Takes.Zip(request.Params, ValueOf));
        Push("logic-gm", new S2C_GMCmd());
        return new S2C_GMCmd();
    }

    // The client advances by one with each result that it hears of.
    [GameMaster("set_level")]
    void SetLevel(Player player, int cleared)
    {
        cleared = Math.Clamp(cleared, 0, TableManager.GetConfig().MaxLevel);
        player.ClearedLevel = Math.Min(player.ClearedLevel, cleared);
        while (player.ClearedLevel < cleared) Push("logic-finish_level", Game.Feature<LevelHandlers>().Win(player, coins: 0));
    }

    [GameMaster("add_items")]
    void AddItems(Player player, int template, int count)
    {
        CheckItems(template, count);
        if (IsCard(template) && count > MostCards) throw new Refusal($"At most {MostCards} cards come at once");
        Give(player, [(template, count)]);
    }

    [GameMaster("add_items")]
    void AddEverySoldier(Player player) => Give(player, TableManager.GetItem().Values
        .Where(item => item is { ItemType: ItemHelper.ITEM_TYPE_SOLDIER, ItemLevelShow: 1 }).Select(item => (item.Id, 1L)));

    [GameMaster("del_items")]
    void DeleteItems(Player player, int template, int count)
    {
        CheckItems(template, count);
        var cards = IsCard(template) ? player.Bag.Items.Where(item => item.TempID == template).Take(count).ToList() : [];
        cards.ForEach(player.Discard);
        var gone = cards.Count > 0 ? cards : player.Bag.Take([(template, count)]);
        Push("logic-del_items", new S2C_DelItems { Items = { gone } });
        if (UnitRules.IsWalletHero(template)) Push("logic-nft_hero_status_notify", new S2C_NoticeNftHeroStatus());
    }

    // Every account has a world of its own, so nobody else can be written to.
    [GameMaster("add_mails")]
    void AddMail(Player player, string userId, int kind)
    {
        if (userId != "" && userId != $"{player.UserId}") throw new Refusal($"The only player here is {player.UserId}");
        if (TableManager.GetDictionariesByID($"mail_{kind}_title") == null) throw new Refusal($"There is no mail {kind}");
        player.AddMail(kind, Now);
    }

    [GameMaster("set_ab_test")]
    void SetTestGroup(Player player, int group) =>
        player.TestGroup = TableManager.GetAbTestByID(group) != null ? group : throw new Refusal($"There is no group {group}");

    // The connection ends after the reply, and the new login brings the new time.
    [GameMaster("skip")]
    void Skip(Player player, int minutes)
    {
        const int TenYears = 10 * 366 * 24 * 60;
        if (minutes is < 1 or > TenYears) throw new Refusal("Skip from one minute to ten years");
        Game.Clock.Skip(player, minutes * GameDay.Minute);
    }

    void Give(Player player, IEnumerable<(int, long)> things) => PushItems(player.Bag.Add(things, Now));

    static void CheckItems(int template, int count)
    {
        if (TableManager.GetItemByID(template) == null) throw new Refusal($"There is no item {template}");
        if (count <= 0) throw new Refusal("The count has to be 1 or more");
    }

    static bool IsCard(int template) =>
        ItemHelper.GetItemType(template) is ItemHelper.ITEM_TYPE_SOLDIER or ItemHelper.ITEM_TYPE_HERO;

    static object ValueOf(Type type, Param given) => type == typeof(string) ? given.S : given.I;
}
