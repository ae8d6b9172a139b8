namespace OrvGame;

/// <summary>The ways on from a battle.</summary>
public static class BattleWays
{
    /// <summary>To the page that the battle belongs to.</summary>
    public static void Leave() =>
        Leave(() => Battle.Instance.Kind.Return(MainContainer.Instance));

    public static void LeaveHome() => Leave(MainContainer.Instance.BackMain);

    /// <summary>A chapter is won: the map shows it, and the way to the next.</summary>
    public static void LeaveToMap(List<Logic.Item> chapterRewards) => Leave(() => MainContainer.Instance.BackMap(chapterRewards));

    /// <summary>Straight to the stage that is next.</summary>
    public static void FightStage() =>
        Fight(new(GameConstant.LEVEL_MAIN_ID_START + PlayerProxy.Instance.CurrentLevel.Value, BattleType.PVE));

    /// <summary>The same battle once more. What the lost one has paid is at home when the player comes there.</summary>
    public static void FightAgain()
    {
        PlayerProxy.Instance.ResetCurrencyForAnimationData();
        var last = Battle.Instance.LoadBattleInfos;
        Fight(last.levelIds.Length > 0 ? new(last.levelIds, last.battleType) : new(last.levelId, last.battleType));
    }

    public static void Fight(LoadBattleInfo next)
    {
        BattleSceneManager.Instance.UnLoadScene();
        Notify(Commands.LOAD_BATTLE, next);
    }

    static void Leave(Action toPage)
    {
        UIManager.Instance.CloseUI<MainBattleUI>();
        toPage();
    }
}
