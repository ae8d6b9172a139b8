using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>The ways on from a battle.</summary>
public static class BattleWays
{
    /// <summary>To the page that the battle belongs to.</summary>
    public static void Leave() => Leave(won: false);

    /// <summary>The same with a result that the page may celebrate.</summary>
    public static void Leave(bool won) => Leave(() => Battle.Instance.Kind.Return(won));

    public static void LeaveHome() => Leave(MainContainer.Instance.BackMain);

    /// <summary>A chapter is won: the map shows it, and the way to the next.</summary>
    public static void BackMap(List<Item> chapterRewards) => Leave(() => MainContainer.Instance.BackMap(chapterRewards));

    /// <summary>Leaves a battle that has no result, for a reason that may be toasted.</summary>
    public static void OnBack(string? reasonKey = null)
    {
        if (reasonKey != null) Toast(reasonKey);
        FailedGuideManager.Instance.CloseTips();
        Notify(ApplicationFacade.MUTE_BGMUSIC, true);
        Leave();
    }

    /// <summary>Stops the battle and tells why it cannot go on; then leaves it for its own page or another.</summary>
    public static void LeaveAfterTip(string reasonKey, Action? toPage = null)
    {
        var battle = Battle.Instance;
        if (LoadBattleSceneCommand.fighting) Time.Scale = battle.IsOver ? 1 : 0;
        UIManager.Instance.Show1ButtonTips("", I18N.T(reasonKey), () =>
        {
            if (LoadBattleSceneCommand.fighting) Leave(toPage ?? (() => battle.Kind.Return(false)));
        }, isCloseBg: false);
    }

    /// <summary>The server does not take a battle's end. Without a connection the player is asked to try again instead.</summary>
    public static void LeaveIfRefused(ErrorCode code)
    {
        if (code != InitNetworkCommand.CODE_SOCKET_DISCONNECT) Leave();
    }

    /// <summary>Straight to the stage that is next.</summary>
    public static void FightStage() =>
        Fight(new(GameConstant.LEVEL_MAIN_ID_START + PlayerProxy.Instance.CurrentLevel.Value, BattleType.PVE));

    /// <summary>The same battle once more.</summary>
    public static void FightAgain() => Fight(Battle.Instance.LoadBattleInfos.Again());

    /// <summary>From one battle straight into another.</summary>
    public static void Fight(LoadBattleInfo next)
    {
        BattleSceneManager.Instance.UnLoadScene();
        Notify(Commands.LOAD_BATTLE, next);
        // Nobody is left on an empty field by a battle that cannot be loaded.
        if (!next.IsAccepted) Leave();
    }

    /// <summary>Closes all that belongs to a battle, and opens a page. What was arranged is kept.</summary>
    public static void Leave(Action toPage)
    {
        if (Battle.Instance.CanLineUp) CampManager.Instance.SendCombineRequest();
        GameQualitySettings.ResetTimeScale();
        if (UIManager.Instance.IsUIShown<BattlePauseUI>()) UIManager.Instance.CloseUI<BattlePauseUI>();
        EventManager.Publish(new GameEvents.ClearCampUI());
        UIManager.Instance.CloseUI<CampUI>();
        UIManager.Instance.CloseUI<MainBattleUI>();
        toPage();
    }
}
