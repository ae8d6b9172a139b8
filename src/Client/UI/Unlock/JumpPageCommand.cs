namespace OrvGame;

/// <summary>Where a "Go" button leads: a word that some feature offers, or the class of a form.</summary>
public sealed record JumpPageVo(string link, string param = "");

/// <summary>Marks a static method that leads to where something can be done. It gets the link's parameter.</summary>
/// <remarks>A feature that may still be closed is named by its key; then the player is told which stage opens it.</remarks>
[AttributeUsage(AttributeTargets.Method)]
public sealed class JumpLinkAttribute(string link, string unlockKey = "") : Attribute
{
    public string Link { get; } = link;

    public string UnlockKey { get; } = unlockKey;
}

/// <summary>Takes the player to the place where a task can be done.</summary>
[CommandFor(Commands.JUMP_PAGE_COMMAND)]
public sealed class JumpPageCommand : SimpleCommand
{
    static readonly Dictionary<string, (JumpLinkAttribute Mark, Action<string> Go)> sLinks =
        MarkedMethods.Find<JumpLinkAttribute, Action<string>>().ToDictionary(found => found.Mark.Link);

    public override void Execute(Notification notification)
    {
        if (notification.Body is not JumpPageVo vo) return;
        var isKnown = sLinks.TryGetValue(vo.link, out var found);
        if (isKnown && found.Mark.UnlockKey is not "" and var key && !UnlockSystemHelper.IsFunctionUnlock(key))
        {
            TellLocked(key);
            return;
        }
        // The board would go on drawing behind whatever comes.
        Notify(ApplicationFacade.DICE_BOARD_MAIN_CLOSE);
        if (isKnown) found.Go(vo.param);
        else Show("OrvGame." + vo.link);
    }

    /// <summary>Opens a form for a jump; the home page keeps its hints to itself meanwhile.</summary>
    public static void Show(string uiName, object? data = null)
    {
        UIManager.Instance.isTaskJumpOtherPage = true;
        UIManager.Instance.ShowUI(uiName, data);
    }

    /// <summary>Says which stage has to be won for a feature.</summary>
    public static void TellLocked(string unlockKey) => UIManager.Instance.EnqueueMsg(UnlockSystemHelper.LockedText(unlockKey));

    [JumpLink("PveBattle")]
    static void FightStage(string param) => LoadStage(null);

    [JumpLink("PveBattleCamp")]
    static void MergeSoldiers(string param) => LoadStage(typeof(CampUI).FullName);

    [JumpLink("PveBattleDrawCard")]
    static void DrawCards(string param) => LoadStage(typeof(OpenCardBattleUI).FullName);

    [JumpLink("CardListPage")]
    static void ShowCards(string param)
    {
        UIManager.Instance.isTaskJumpOtherPage = true;
        MainContainer.Instance.ShowMainContainer(MainChromeTap.Card);
    }

    // The stage that the player has come to, and what opens there.
    static void LoadStage(string? page)
    {
        UIManager.Instance.isTaskJumpOtherPage = true;
        MainContainer.FightCurrentLevel(page);
    }
}
