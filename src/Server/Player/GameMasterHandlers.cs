using Com;
using Logic;
using OrvGame;

namespace OrvServer;

partial class Player
{
    public int TestGroup { get; set; }
}

/// <summary>Commands of the debug console, for servers that are run by developers.</summary>
class GameMasterHandlers : Handlers
{
    readonly Dictionary<string, Action<Player, IReadOnlyList<Param>>> mCommands;

    public GameMasterHandlers() => mCommands = new()
    {
        ["set_level"] = (player, words) => SetLevel(player, Number(words, 0)),
        ["add_items"] = AddItems,
        ["del_items"] = DeleteItems,
        ["add_mails"] = (player, words) => Push("logic-notice_mail",
            new S2C_NoticeMail { MailIDS = { player.AddMail(Number(words, 1), Now).Id } }),
        ["set_ab_test"] = (player, words) => player.TestGroup = Number(words, 0),
        ["set_task_score"] = (player, words) =>
            Game.Feature<TaskHandlers>().PeriodOf(player, Number(words, 0)).Score += Number(words, 1),
    };

    [Handles("logic-gm_cmd")]
    S2C_GMCmd Obey(Player player, C2S_GMCmd request)
    {
        if (!Game.Developer) throw new Refusal("Only developers may do that");
        if (!mCommands.TryGetValue(request.Cmd, out var command)) throw new Refusal($"No command {request.Cmd}");
        command(player, request.Params);
        Push("logic-gm", new S2C_GMCmd());
        return new S2C_GMCmd();
    }

    // The client advances by one with each result that it hears of.
    void SetLevel(Player player, int cleared)
    {
        cleared = Math.Clamp(cleared, 0, TableManager.GetConfig().MaxLevel);
        player.ClearedLevel = Math.Min(player.ClearedLevel, cleared);
        while (player.ClearedLevel < cleared) Push("logic-finish_level", Game.Feature<LevelHandlers>().Win(player, coins: 0));
    }

    // Without words it is one card of every soldier.
    void AddItems(Player player, IReadOnlyList<Param> words)
    {
        IEnumerable<(int, long)> things = words.Count > 0 ? [(Number(words, 0), Number(words, 1))]
            : TableManager.GetItem().Values.Where(item => item is { ItemType: ItemHelper.ITEM_TYPE_SOLDIER, ItemLevelShow: 1 })
                .Select(item => (item.Id, 1L));
        Push("logic-add_items", new S2C_AddItems { Items = { player.Bag.Add(things, Now) } });
    }

    void DeleteItems(Player player, IReadOnlyList<Param> words)
    {
        var (template, count) = (Number(words, 0), Number(words, 1));
        var cards = ItemHelper.GetItemType(template) is ItemHelper.ITEM_TYPE_SOLDIER or ItemHelper.ITEM_TYPE_HERO
            ? player.Bag.Items.Where(item => item.TempID == template).Take(count).ToList() : [];
        foreach (var card in cards)
        {
            player.Vacate(card.ID);
            player.Bag.Items.Remove(card);
        }
        var gone = cards.Count > 0 ? cards : player.Bag.Take([(template, count)]);
        Push("logic-del_items", new S2C_DelItems { Items = { gone } });
    }

    static int Number(IReadOnlyList<Param> words, int index) =>
        index < words.Count ? words[index].I : throw new Refusal("The command needs more words");
}
