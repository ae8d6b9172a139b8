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

    /// <summary>Straight to the stage that is next: a new one, or the same once more.</summary>
    public static void FightStage()
    {
        BattleSceneManager.Instance.UnLoadScene();
        ApplicationFacade.Instance.SendNotification(Commands.LOAD_BATTLE,
            new LoadBattleInfo(GameConstant.LEVEL_MAIN_ID_START + PlayerProxy.Instance.CurrentLevel.Value, BattleType.PVE));
    }
}
