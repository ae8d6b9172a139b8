using System.Collections;
using OrvEngine;

namespace OrvGame;

/// <summary>Brings the player to a battle: its level, its scenery, both armies.</summary>
/// <remarks>Whatever may fail is done before anything changes, so that a broken level leaves the player where they are.</remarks>
[CommandFor(Commands.LOAD_BATTLE)]
public sealed class LoadBattleSceneCommand : SimpleCommand
{
    /// <summary>From the way into a battle until the way out.</summary>
    public static bool fighting { get; set; }

    /// <summary>The player's formation that fights in a kind of battle.</summary>
    public static int ParseFormationType(BattleType battleType) => (int)BattleKind.Of(battleType).Formation;

    /// <summary>The kind of battle that a formation is for; those that serve many are the road's.</summary>
    public static BattleType ParseFormationType2BattleType(int formationType) =>
        Enum.GetValues<BattleType>().FirstOrDefault(type => ParseFormationType(type) == formationType);

    public override void Execute(Notification notification)
    {
        var info = (LoadBattleInfo)notification.Body!;
        var kind = info.Kind;
        info.IsAccepted = false;
        Level level;
        try
        {
            level = kind.Prepare(info);
            PrepareAbilities(CampManager.Instance.TakeFormation(kind.Formation));
        }
        catch (InvalidDataException problem)
        {
            Fail(problem.Message, info.redFormation == null ? "battle_load_failed" : "battle_opponent_failed");
            return;
        }
        info.IsAccepted = true;
        // The scene's tiles and camera look at it as soon as they stand.
        var area = Battle.Instance.FormationCellUnlock = AreaOf(kind);
        if (kind.EnemyStandsOpposite) (level.redLeftOffset, level.redRightOffset) = (area.OffSet == -1, area.OffSet == 1);
        BattleSceneManager.Instance.LoadSceneAsync(level.mapTheme, stands =>
        {
            if (stands) Enter(info, kind, level);
            else Fail($"There is no scene {level.mapTheme}.", "battle_load_failed");
        }, showNow: true);
    }

    static void Enter(LoadBattleInfo info, BattleKind kind, Level level)
    {
        var (battle, camp) = (Battle.Instance, CampManager.Instance);
        fighting = true;
        info.NeedShowLuckyWheel = true;
        ApplicationFacade.Instance.State = GlobalState.LineUp;
        UIManager.Instance.CloseMultiTouch();
        camp.CurFormationType = (int)kind.Formation;
        camp.CurBattleType = info.battleType;
        camp.RefreshCardLibraryWithFormation();
        battle.CurrentLevelConfig = level;
        kind.Entered?.Invoke();
        MainContainer.Instance.HideMainContainer();
        battle.InitBattleView(Scenes.Find<BattleView>(inactive: true)!);
        UIManager.Instance.ShowUI<MainBattleUI>(info);
        UIManager.Instance.DropCurtain();
        Notify(ApplicationFacade.PLAY_BGMUSIC, SoundManagerMediator.BackgroundMusicEnum.FightReady);
        MainThread.StartRoutine(LoadBattle(info, kind, level));
    }

    // The armies come when the scene has been seen once.
    static IEnumerator LoadBattle(LoadBattleInfo info, BattleKind kind, Level level)
    {
        yield return null;
        if (!fighting) yield break;
        var own = CampManager.Instance.GetFormation((int)kind.Formation);
        var fromLevel = kind.LevelBringsBlue && !ConfigParam.Instance.campSwitch;
        var red = new BattleFormation(info.battleType) { formation = level.redFormation };
        var blue = new BattleFormation(info.battleType) { formation = fromLevel ? level.blueFormation : own.Data };
        red.SetHeroList(level.redHeroCells);
        blue.SetHeroList(fromLevel ? level.blueHeroCells : own.HeroCellList);
        if (info.redFormation is { } opponent) red.InitAttributeBuffsList(opponent.AttributeBuffsList);
        blue.InitPlayerFormationAttributeBuff();
        Battle.Instance.Init(info, red, blue, kind.Suppress(info));
    }

    static void PrepareAbilities(CampFormation own)
    {
        var soldiers = own.Data.OfType<FormationBigCell>().SelectMany(troop => troop.cells).Select(cell => cell.soldierId);
        foreach (var id in soldiers.Concat(own.HeroCellList.Select(hero => hero.heroId)).Distinct())
            if (TableManager.GetSoldiersByID(id) is { } unit) AbilityManager.Prepare(unit);
    }

    static FormationCellUnlock AreaOf(BattleKind kind)
    {
        var area = CampManager.Instance.GetFormation((int)(kind.Rows ?? kind.Formation)).CellUnlock;
        return kind.OwnArea
            ? new(area.rowStart, area.rowEnd, area.columnStart, area.columnEnd) { cameraRowEnd = 6, showLocked = false }
            : new(area.row, 0);
    }

    static void Fail(string problem, string toastKey)
    {
        Log.Error($"The battle cannot begin. {problem}");
        Toast(toastKey);
    }
}
