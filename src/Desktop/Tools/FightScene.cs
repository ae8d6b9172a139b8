using System.Collections;
using OrvEngine;
using OrvGame;
using OrvSDK;
using OrvTable;

namespace OrvDesktop;

/// <summary>A large fight that nobody plays: an army of ours against that of a late stage.</summary>
static class FightScene
{
    const int Stage = 60;
    const string Place = "scenes/battle/map_castle_07";

    // Soldiers and ranks, the front row first.
    static readonly (int Unit, int Rank)[][] sRows =
    [
        [(1110701, 4), (1111501, 5), (1110701, 7), (1111501, 7), (1110701, 4), (1111501, 4)],
        [(1110901, 3), (1111701, 4), (1113801, 3), (1113801, 4), (1111701, 3), (1110901, 4)],
        [(1111101, 4), (1111201, 3), (1111801, 2), (1111801, 3), (1111201, 3), (1111101, 4)],
        [(1111601, 4), (1110801, 7), (1111601, 3), (1111601, 7), (1110801, 3), (1111601, 4)],
    ];

    static readonly HeroCell[] sHeroes =
    [
        new(0, 0, 2110101, 24, HeroSlot.Left), new(0, 0, 2112201, 21, HeroSlot.Right), new(0, 0, 2110301, 19, HeroSlot.Behind),
    ];

    // What the screen of the battle changes when the fight begins.
    static readonly string[] sShown = ["barObj", "battleEarnCoinRootImg", "bottomWhenFightingTrans"];
    static readonly string[] sHidden =
    [
        "powerObj", "backBtn", "btnSpeedUpX1", "formationEditorBtn", "fightBtn", "fightBtnInOneByOneMode", "fightBtnOneByOne",
        "campObj", "cardBtnObject",
    ];

    public static void Open()
    {
        var screen = Exhibits.ShowScreen(Templates.OfView(nameof(MainBattleUI))!).GetAllInChildren<RectTransform>();
        foreach (var part in screen.Where(part => sShown.Contains(part.Name) || sHidden.Contains(part.Name)))
            part.Object.Active = sShown.Contains(part.Name);

        var battle = Battle.Instance;
        var level = Level.LoadLevel(GameConstant.LEVEL_MAIN_ID_START + Stage);
        (battle.CurrentLevelConfig, battle.FormationCellUnlock) = (level, new(6, 0));
        // Its views are at work here, unlike those of screens.
        Templates.ShowSamples = false;
        battle.InitBattleView(Templates.Find(Place)!.Instantiate().GetInChildren<BattleView>()!);
        var enemy = new BattleFormation(BattleType.PVE) { formation = level.redFormation };
        enemy.SetHeroList(level.redHeroCells);
        battle.Init(new(level.levelId, BattleType.PVE), enemy, OwnArmy(), (1, 1));
        MainThread.StartRoutine(Begin());
    }

    /// <summary>Ends the fight, so that another scene can be opened.</summary>
    public static void Close()
    {
        Battle.Instance.Exit();
        Templates.ShowSamples = true;
    }

    static IEnumerator Begin()
    {
        while (!Battle.Instance.LoadCompleted) yield return null;
        EventManager.Publish(new GameEvents.BattleStartForFormation());
        Battle.Instance.Start();
        EventManager.Publish(new GameEvents.BattleStart(1));
        EventManager.Publish(new AbilityEvents.TriggerBattleStart());
    }

    static BattleFormation OwnArmy()
    {
        var army = new BattleFormation(BattleType.PVE) { formation = new FormationBigCell?[6, 6] };
        for (var row = 0; row < sRows.Length; row++)
            for (var column = 0; column < sRows[row].Length; column++)
                army.formation[5 - row, column] =
                    BattleHelper.CreateFormationBigCell(sRows[row][column].Unit, sRows[row][column].Rank);
        army.SetHeroList([.. sHeroes]);
        return army;
    }
}
