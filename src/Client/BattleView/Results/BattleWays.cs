namespace OrvGame;

/// <summary>The ways on from a battle.</summary>
public static class BattleWays
{
    /// <summary>To the page that the battle belongs to.</summary>
    public static void Leave()
    {
        UIManager.Instance.CloseUI(typeof(MainBattleUI).FullName!);
        BattleKind.Of(Battle.Instance.CurrentBattleType).Return();
    }

    /// <summary>A chapter is won: the map shows it, and the way to the next.</summary>
    public static void LeaveToMap(List<Logic.Item> chapterRewards)
    {
        UIManager.Instance.CloseUI(typeof(MainBattleUI).FullName!);
        MainContainer.Instance.BackMap(chapterRewards);
    }

    /// <summary>Straight to the stage that is next: a new one, or the same once more.</summary>
    public static void FightStage() =>
        Fight(new(GameConstant.LEVEL_MAIN_ID_START + PlayerProxy.Instance.CurrentLevel.Value, BattleType.PVE));

    public static void Fight(LoadBattleInfo next)
    {
        BattleSceneManager.Instance.UnLoadScene();
        ApplicationFacade.Instance.SendNotification(Commands.LOAD_BATTLE, next);
    }
}
