/*
 * Asks the server, through GameMaster or a proxy, to change what the player has, and brings the
 * screens up to date where a command needs it. AddItem and TaskAddScore pass a step that runs once
 * the server has obeyed; it waits FollowUpSeconds and then notifies the screens. AddCoin and
 * AddDiamond are AddItem with a fixed id. ResetFormation sends its own request and leaves errors
 * to PrintRefusal.
 */
using Com;
using Logic;

namespace OrvGame;

/// <summary>The console has added to the score of a kind of tasks on the server; whoever shows that score follows.</summary>
public readonly record struct TaskScoreAdded(int Type, int Count);

// What the player owns.
public static partial class ConsoleCommand
{
    /// <summary>
    /// The server's consent and the pushes with the changed values are separate messages; a
    /// follow-up gives the pushes this long to arrive.
    /// </summary>
    const float FollowUpSeconds = 1;

    [DebugCommand("ai", "Adds items", Chinese = "添加指定道具id的道具")]
    public static void AddItem(int itemId, int num) =>
        GameMaster.Send("add_items", [itemId, num], () => FollowUp(() => ShowCountOf(itemId)));

    [DebugCommand("ac", "Adds Crowns", Chinese = "增加50000金币")]
    public static void AddCoin(int coin) => AddItem(GameConstant.ITEM_TYPE_COIN, coin);

    [DebugCommand("ad", "Adds Prisms", Chinese = "增加钻石")]
    public static void AddDiamond(int diamond) => AddItem(GameConstant.ITEM_TYPE_DIAMOND, diamond);

    [DebugCommand("di", "Deletes items", Chinese = "删除指定id的道具")]
    public static void DeleteItem(int itemId, int num) => GameMaster.Send("del_items", [itemId, num]);

    /// <summary>
    /// The server command is the one that AddItem uses, but with an empty list of numbers instead
    /// of an id and a count.
    /// </summary>
    [DebugCommand("aas", "Adds one of every soldier", Chinese = "添加所有已有士兵")]
    public static void AddAllSoldier() => GameMaster.Send("add_items", []);

    [DebugCommand("am", "Sends a mail to the player", Chinese = "添加邮件")]
    public static void AddMail(string uid, int mid) =>
        GameMaster.Send("add_mails", [new Param { S = uid }, new Param { I = mid }], done: null);

    [DebugCommand("set_ab_test", "Sets the player's A/B group", Chinese = "修改ab分组,eg: set_ab_test 1")]
    public static void SetAbTest(int group) => GameMaster.Send("set_ab_test", [group]);

    /// <summary>
    /// The event is published only after the server has obeyed and the delay has passed, so a
    /// refused command leaves the screens alone.
    /// </summary>
    [DebugCommand("score", "Adds to the score of tasks: 1 daily, 2 weekly, 5 seven days", Chinese = "任务添加积分")]
    public static void TaskAddScore(int type, int count) => GameMaster.Send("set_task_score", [type, count],
        () => FollowUp(() => EventManager.Publish(new TaskScoreAdded(type, count))));

    [DebugCommand("dice", "Sets the points of the die", Chinese = "设置指定的点数")]
    public static void SetDiceNum(int num) => GameMaster.Send("set_dice_num", [num]);

    [DebugCommand("vip", "Gives the client test privileges", Chinese = "添加vip")]
    public static void AddVip() => VipProxy.Instance.Test();

    [DebugCommand("cumulative", "Asks for the activities that count what is spent")]
    public static void AskForCumulativePay() =>
        CumulativePayProxy.Instance.C2S_CumulativePayInfo(CumulativePayProxy.FreshRedDots, Sending.Uncovered);

    [DebugCommand("rf", "Resets a saved formation to one soldier", Chinese = "重置初始阵型")]
    public static void ResetFormation(FormationType type)
    {
        // MinBy gives null for an empty list, which becomes the console's answer. Otherwise the
        // soldier with the lowest TempID is taken, so repeated calls choose the same kind.
        var soldier = Player.GetItemListByType(ItemHelper.ITEM_TYPE_SOLDIER).MinBy(card => card.TempID)
            ?? throw new WrongCommandException("The player owns no soldier.");
        var formation = CampManager.Instance.BuildEmptyFormation((int)type);
        formation.Row[UnitRules.FrontRow].Col[UnitRules.MiddleColumn] = new() { ID = soldier.ID, TempID = soldier.TempID };
        // The answer is merely printed; nothing here puts the new formation into the running camp.
        Request.Send<S2C_SaveFormation>(new C2S_SaveFormation { FormationType = type, Formation = formation }, "save_formation",
            _ => DebugConsole.Print("Saved; the camp shows it after a restart."), Sending.Uncovered, PrintRefusal);
    }

    static void ShowCountOf(int itemId)
    {
        // Boxes of soldiers and heroes have a notification of their own, apart from the counters
        // below.
        if (ItemHelper.GetItemType(itemId) is GameConstant.BOX_TYPE_SOLDIER or GameConstant.BOX_TYPE_HERO)
            Notify(ApplicationFacade.HOME_UPDATE_BOX_ACTIVE);
        // Tickets are named here because their counter is not looked up in CoinCounter. An item
        // without a counter gives null and needs no more.
        var counter = itemId == GameConstant.ITEM_TYPE_TICKET
            ? ApplicationFacade.HOME_UPDATE_TICKET_NUM
            : CoinCounter.Of(itemId)?.Changed;
        if (counter == null) return;
        // The added count is cleared before the notification, so that its listeners find it at 0
        // already.
        Player.ResetItemCountAddedDataByTemplateId(itemId, 0);
        Notify(counter);
    }

    static void FollowUp(Action step) => RealTimer.After(FollowUpSeconds, step);

    static void PrintRefusal(ErrorCode code) => DebugConsole.PrintProblem(
        code == InitNetworkCommand.CODE_SOCKET_DISCONNECT
            ? "There is no connection."
            : $"Refused with {(int)code}; see the log.");
}
