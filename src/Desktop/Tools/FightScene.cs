using System.Collections;
using OrvEngine;
using OrvGame;
using OrvSDK;
using OrvTable;

namespace OrvDesktop;

/// <summary>A large fight that nobody plays: a careful player's army, with three heroes, against that of his stage.</summary>
static class FightScene
{
    public const string Places = "scenes/battle";

    const int UsualStage = 60, LastStage = 150, Rows = 6;
    const string UsualPlace = Places + "/map_castle_07", RichestPlace = Places + "/map_creek_03";

    static readonly HeroCell[] sHeroes =
    [
        new(0, 0, 2110101, 24, HeroSlot.Left), new(0, 0, 2112201, 21, HeroSlot.Right), new(0, 0, 2110301, 19, HeroSlot.Behind),
    ];

    // What the screen of the battle changes when the fight begins.
    static readonly string[] sShown = ["barObj", "battleEarnCoinRootImg", "bottomWhenFightingTrans"];
    static readonly string[] sHidden =
    [
        "powerObj", "backBtn", "btnSpeedUpX1", "formationEditorBtn", "fightBtn", "fightBtnInOneByOneMode", "fightBtnOneByOne",
        "campObj", "cardBtnObject", "btnArenaEditorSave", "waveRewardBtn", "playerAttributeBufferItem",
        "enemyAttributeBufferItem",
    ];

    public static void Open() => Open(UsualPlace);

    /// <summary>The most figures, in the place with the most facets.</summary>
    public static void OpenFullest() => Open(RichestPlace, LastStage);

    public static void Open(string place, int stage = UsualStage) =>
        Open(place, GameConstant.LEVEL_MAIN_ID_START + stage, OwnArmy(stage), damage: 1);

    /// <param name="damage">The share of their damage that both sides deal.</param>
    public static void Open(string place, int levelId, BattleFormation army, float damage, BattleType type = BattleType.PVE)
    {
        var screen = Exhibits.ShowScreen(Templates.OfView(nameof(MainBattleUI))!).GetAllInChildren<RectTransform>();
        foreach (var part in screen.Where(part => sShown.Contains(part.Name) || sHidden.Contains(part.Name)))
            part.Object.Active = sShown.Contains(part.Name);

        var battle = Battle.Instance;
        var level = Level.LoadLevel(levelId, type);
        (battle.CurrentLevelConfig, battle.FormationCellUnlock) = (level, new(Rows, 0));
        // Its views are at work here, unlike those of screens.
        Templates.ShowSamples = false;
        battle.InitBattleView(Templates.Find(place)!.Instantiate().GetInChildren<BattleView>()!);
        var enemy = new BattleFormation(BattleType.PVE) { formation = level.redFormation };
        enemy.SetHeroList(level.redHeroCells);
        battle.Init(new(level.levelId, BattleType.PVE), enemy, army, (damage, damage));
        MainThread.StartRoutine(Begin());
    }

    /// <summary>Ends the fight, so that another scene can be opened.</summary>
    public static void Close()
    {
        Battle.Instance.Exit();
        Templates.ShowSamples = true;
    }

    /// <summary>Troops by their ranks, row by row from the front.</summary>
    public static BattleFormation Army(IEnumerable<int> troops, int firstPlace = 0)
    {
        var army = new BattleFormation(BattleType.PVE) { formation = new FormationBigCell?[Rows, Rows] };
        foreach (var (place, troop) in troops.Select((troop, i) => (firstPlace + i, troop)))
            army.formation[Rows - 1 - place / Rows, place % Rows] = BattleHelper.CreateFormationBigCell(troop);
        return army;
    }

    static IEnumerator Begin()
    {
        while (!Battle.Instance.LoadCompleted) yield return null;
        EventManager.Publish(new GameEvents.BattleStartForFormation());
        Battle.Instance.Start();
        EventManager.Publish(new GameEvents.BattleStart(1));
        EventManager.Publish(new AbilityEvents.TriggerBattleStart());
    }

    static BattleFormation OwnArmy(int stage)
    {
        var armies = ReferenceArmy.Read(GameHost.Current.Content.ReadBytes(ReferenceArmy.Place)!);
        var army = Army(armies.Last(known => known.Stage <= stage).Rows.SelectMany(row => row));
        army.SetHeroList([.. sHeroes]);
        return army;
    }
}
