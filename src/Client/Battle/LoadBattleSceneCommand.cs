using System.Collections;
using OrvEngine;
using OrvSDK;

namespace OrvGame;

/// <summary>Brings the player to a battle: its level, its scenery, both armies.</summary>
/// <remarks>Whatever may fail is done before anything changes, so that a broken level leaves the player where they are.</remarks>
[CommandFor(Commands.LOAD_BATTLE)]
public sealed class LoadBattleSceneCommand : SimpleCommand
{
    /// <summary>What is special about a kind of battle: where it takes place, against whom, and which formation fights.</summary>
    sealed record Kind(int Formation, Func<LoadBattleInfo, Level> Prepare, Func<LoadBattleInfo, (float, float)> Suppress);

    static readonly Dictionary<BattleType, Kind> sKinds = new()
    {
        [BattleType.PVE] = new(0, PrepareStage, info => SuppressLevelSystem.GetSuppressLevelScale(
            PlayerLevelDataManager.Instance.GetPlayerLevel(), TableManager.GetStageLevelByID(info.levelId)?.SuppressLevel ?? 0)),
    };

    /// <summary>From the way into a battle until the way out.</summary>
    public static bool fighting { get; set; }

    public override void Execute(Notification notification)
    {
        var info = (LoadBattleInfo)notification.Body!;
        var kind = sKinds[info.battleType];
        Level level;
        try
        {
            level = kind.Prepare(info);
            PrepareAbilities(CampManager.Instance.GetFormation(kind.Formation));
        }
        catch (InvalidDataException problem)
        {
            Fail(problem.Message);
            return;
        }
        // The scene's tiles and camera look at it as soon as they stand.
        Battle.Instance.FormationCellUnlock = new(CampManager.Instance.GetFormation(kind.Formation).CellUnlock.row, 0);
        BattleSceneManager.Instance.LoadSceneAsync(level.mapTheme, stands =>
        {
            if (stands) Enter(info, kind, level);
            else Fail($"There is no scene {level.mapTheme}.");
        }, showNow: true);
    }

    static void Enter(LoadBattleInfo info, Kind kind, Level level)
    {
        var (battle, camp) = (Battle.Instance, CampManager.Instance);
        fighting = true;
        ApplicationFacade.Instance.State = GlobalState.LineUp;
        camp.CurFormationType = kind.Formation;
        camp.CurBattleType = info.battleType;
        camp.ReloadCardLibrary();
        AbilityTargetHelper.distanceExtra = 0;
        battle.CurrentLevelConfig = level;
        MainContainer.Instance.HideMainContainer();
        battle.InitBattleView(Scenes.Find<BattleView>(inactive: true)!);
        UIManager.Instance.ShowUI(typeof(MainBattleUI).FullName!, info);
        ApplicationFacade.Instance.SendNotification(ApplicationFacade.PLAY_BGMUSIC,
            SoundManagerMediator.BackgroundMusicEnum.FightReady);
        MainThread.StartRoutine(LoadBattle(info, kind, level));
    }

    // The armies come when the scene has been seen once.
    static IEnumerator LoadBattle(LoadBattleInfo info, Kind kind, Level level)
    {
        yield return null;
        var own = CampManager.Instance.GetFormation(kind.Formation);
        var red = new BattleFormation(info.battleType) { formation = level.redFormation };
        var blue = new BattleFormation(info.battleType) { formation = own.Data };
        red.SetHeroList(level.redHeroCells);
        blue.SetHeroList(own.HeroCellList);
        blue.AddBuff(new MapValueAttributeBuffs(AttributeBuffsDataProxy.Instance.AttributeBuffsMap));
        info.bluePower = CampManager.Instance.GetCurFormationShowingPower();
        Battle.Instance.Init(info, red, blue, kind.Suppress(info));
    }

    static void PrepareAbilities(CampFormation own)
    {
        var soldiers = own.Data.Cast<FormationBigCell?>().SelectMany(troop => troop?.cells ?? []).Select(cell => cell.soldierId);
        foreach (var id in soldiers.Concat(own.HeroCellList.Select(hero => hero.heroId)).Distinct())
            if (TableManager.GetSoldiersByID(id) is { } unit) AbilityManager.Prepare(unit);
    }

    static Level PrepareStage(LoadBattleInfo info)
    {
        var level = Level.LoadLevel(info.levelId);
        var stage = TableManager.GetStageLevelByID(info.levelId);
        if (stage == null || TableManager.GetThemesResourceByID(stage.Themes) is not { } theme)
            throw new InvalidDataException($"Stage {info.levelId} has no place.");
        level.mapTheme = theme.LevelScene;
        level.redPower = stage.FightingShow;
        return level;
    }

    static void Fail(string problem)
    {
        Log.Error($"The battle cannot begin. {problem}");
        UIManager.Instance.EnqueueMsg(I18N.T("battle_load_failed"));
    }
}

/// <summary>What a difference of levels makes of the damage that both sides deal.</summary>
public static class SuppressLevelSystem
{
    public static (float Blue, float Red) GetSuppressLevelScale(int playerLevel, int targetLevel)
    {
        var config = TableManager.GetConfig();
        var ahead = Math.Clamp(playerLevel - targetLevel, -config.StageLevelMaxSuppress, config.StageLevelMaxSuppress);
        return (1 + config.StageLevelDamageCoefficient * ahead, 1 - config.StageLevelDamageCoefficient * ahead);
    }
}
