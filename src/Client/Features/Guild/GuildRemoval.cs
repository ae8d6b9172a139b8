namespace OrvGame;

/// <summary>When the player is no longer in the guild, this says so once and closes all that only members see.</summary>
public sealed class GuildRemoval : Mediator
{
    const string Notice = "ui_guild_kick_out";

    static readonly object sQuestion = new();
    static readonly string[] sForms = [.. MarkedTypes.Find<GuildFormAttribute>().Select(found => found.Type.FullName!)];

    static UIManager Forms => UIManager.Instance;

    /// <summary>Also those that another screen hides.</summary>
    static List<UIBase> OpenForms => [.. sForms.Select(Forms.GetShowUIBase).OfType<UIBase>()];

    static bool IsInGuildBattle => Forms.GetShowUIBase(typeof(MainBattleUI).FullName!)?.GetData() is LoadBattleInfo
    {
        battleType: BattleType.GuildPvp or BattleType.GuildPvpDefense,
    };

    /// <summary>Asks a member to confirm something. Whoever is removed meanwhile is no longer asked.</summary>
    public static void Ask(string question, Action confirmed) =>
        Notify(ApplicationFacade.SHOW_CONFIRMATION, ConfirmationVO.Question(question, confirmed, sQuestion));

    /// <summary>Where one of the guild's pages was in sight, the main screen takes its place.</summary>
    public static void CloseForms()
    {
        var wasInSight = OpenForms.Exists(form => form.currentUIType.type == UIFormType.Window && form.IsActive());
        foreach (var form in OpenForms) Forms.CloseUI(form.GetClassName());
        if (wasInSight) MainContainer.Instance.ShowMainContainer(MainChromeTap.None);
    }

    public override void OnRegister() => On(ApplicationFacade.GUILD_PLAYER_REMOVE_NORTIFY, Tell);

    [WithMainScreens]
    static void Listen() => ApplicationFacade.Instance.RegisterMediator(new GuildRemoval());

    static void Tell()
    {
        Notify(ApplicationFacade.WITHDRAW_CONFIRMATION, sQuestion);
        var isInSight = OpenForms.Exists(form => form.IsActive());
        foreach (var popup in OpenForms.FindAll(form => form.currentUIType.type == UIFormType.PopUp)) popup.CloseUI();
        if (IsInGuildBattle)
        {
            // The pages behind the battle go at once: an earlier question may lead out of it before this notice is seen.
            Close();
            BattleWays.LeaveAfterTip(Notice, MainContainer.Instance.BackVenture);
        }
        else if (isInSight) Forms.Show1ButtonTips("", I18N.T(Notice), Close, isCloseBg: false);
        else
        {
            Toast(Notice);
            CloseForms();
        }
    }

    static void Close()
    {
        Notify(ApplicationFacade.GUILD_PLAYER_REMOVE_PANEL_CLOSE);
        CloseForms();
    }
}
