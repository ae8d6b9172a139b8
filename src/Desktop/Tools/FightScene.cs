using OrvEngine;
using OrvGame;

namespace OrvDesktop;

/// <summary>A large fight that nobody plays: the armies of two stages meet in the scenery of a battle.</summary>
static class FightScene
{
    const int Stage = 30;
    const string Place = "scenes/battle/map_castle_07";

    public static void Open()
    {
        var battle = Battle.Instance;
        var level = Level.LoadLevel(GameConstant.LEVEL_MAIN_ID_START + Stage);
        (battle.CurrentLevelConfig, battle.FormationCellUnlock) = (level, new(6, 0));
        // Its views are at work here, unlike those of screens.
        Templates.ShowSamples = false;
        battle.InitBattleView(Templates.Find(Place)!.Instantiate().GetInChildren<BattleView>()!);
        Templates.ShowSamples = true;
        battle.Init(new(level.levelId, BattleType.PVE), Army(level), Army(level), (1, 1));
        MainThread.StartRoutine(Begin());
        Exhibits.ShowScreen(Templates.OfView(nameof(MainBattleUI))!);
    }

    public static void Close() => Battle.Instance.Exit();

    static System.Collections.IEnumerator Begin()
    {
        while (!Battle.Instance.LoadCompleted) yield return null;
        OrvSDK.EventManager.Publish(new GameEvents.BattleStartForFormation());
        Battle.Instance.Start();
        OrvSDK.EventManager.Publish(new GameEvents.BattleStart(1));
    }

    static BattleFormation Army(Level level)
    {
        var army = new BattleFormation(BattleType.PVE) { formation = level.redFormation };
        army.SetHeroList(level.redHeroCells);
        return army;
    }
}
