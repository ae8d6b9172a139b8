/*
 * Starts battles from the console and takes single costs out of a running one, such as animators,
 * shadows or batching. The three starters hand a LoadBattleInfo to LoadBattle, which refuses
 * during a fight, prepares the kind of battle and then notifies LOAD_BATTLE. A test battle also
 * leaves a routine running that keeps the camp switched off until that battle is over. The
 * commands that take things out act once, on the objects found at that moment or on a switch in
 * RenderSwitches.
 */
using System.Collections;
using OrvEngine;
using OrvTable;

namespace OrvGame;

// Test battles, and what is taken out of one to see what it costs.
public static partial class ConsoleCommand
{
    [DebugCommand("tl", "Starts a test battle, which brings both armies", ClosesConsole = true,
        Chinese = "跳转指定测试关卡(910开头的关卡配置)")]
    public static void StartTestLevel(int testLevel)
    {
        // A huge number makes this sum wrap around to a negative id in unchecked arithmetic, which
        // the second half of the check refuses.
        var levelId = LevelDefinition.TestIds + testLevel;
        Require(testLevel > 0 && levelId > 0, "Test battles count from 1.");
        LoadBattle(new(levelId, BattleType.PVE));
        // LoadBattle throws when it refuses, so a refused command never gets here and leaves
        // campSwitch as it was.
        MainThread.StartRoutine(FightWithoutCamp(levelId));
    }

    [DebugCommand("dailymoney", "Starts the first Toll Road", Chinese = "日常金币副本", ClosesConsole = true)]
    public static void StartDailyMoney() => LoadBattle(LoadBattleInfo.DailyMoney(TableManager.GetDailyGoldDiff().Values.First()));

    [DebugCommand("dailyboss", "Starts the first Beast Hunt", Chinese = "日常boss副本", ClosesConsole = true)]
    public static void StartDailyBoss() => LoadBattle(LoadBattleInfo.DailyBoss(TableManager.GetDailyBoss().Values.First()));

    [DebugCommand("ps", "Has no effect", Chinese = "向蓝方阵型指定位置放一组士兵")]
    public static void PlaceSoldiers(int soldierId, int soldierLevel, int row, int col) =>
        DebugConsole.Print("Soldiers are placed in the camp.");

    [DebugCommand("lineup", "Fires what abilities do at a new wave", Chinese = "重新部阵")]
    public static void ReLineUp() => EventManager.Publish(new AbilityEvents.TriggerReLineUp());

    /// <summary>
    /// Without a BattleView in the scenes the assignment is skipped, and the command does nothing.
    /// </summary>
    [DebugCommand("hf", "Hides the cells of the player's side", Chinese = "隐藏我方格子")]
    public static void HideFormationTiles() => Scenes.Find<BattleView>()?.blueTilesPlatform.Object.Active = false;

    // They stay on their objects, because the screens that own them go on asking for them.
    [DebugCommand("ca", "Stops all animators", Chinese = "移除Animator")]
    public static void ClearAnimators()
    {
        foreach (var animator in Scenes.FindAll<Animator>())
        {
            animator.Enabled = false;
            animator.GetComponent<ClipPlayer>()?.Enabled = false;
        }
    }

    [DebugCommand("cr", "Lets the units pass through one another", Chinese = "移除刚体")]
    public static void ClearRigidBodies()
    {
        foreach (var member in Battle.Instance.World.WorldSides) member.CloseRigid();
    }

    [DebugCommand("ds", "Hides the units' shadows", Chinese = "隐藏影子")]
    public static void DestroyShadows() => RenderSwitches.UnitShadows = false;

    [DebugCommand("dvfx", "Ends all effects", Chinese = "删除特效")]
    public static void DestroyEffects()
    {
        // Effects that start after this loop play as usual.
        foreach (var effect in Scenes.FindAll<VFXActionHelper>()) effect.Recycle();
    }

    [DebugCommand("srpoff", "Draws each part of the interface by a call of its own")]
    public static void StopBatching() => RenderSwitches.Batching = false;

    static void LoadBattle(LoadBattleInfo info)
    {
        Require(!LoadBattleSceneCommand.fighting, "Leave this battle first.");
        try
        {
            // Prepare comes before the notification, so a battle that it rejects is not announced.
            BattleKind.Of(info.battleType).Prepare(info);
        }
        catch (InvalidDataException problem)
        {
            // The console prints a WrongCommandException as an answer; another exception would be
            // logged as a fault as well.
            throw new WrongCommandException(problem.Message);
        }
        Notify(Commands.LOAD_BATTLE, info);
    }

    static IEnumerator FightWithoutCamp(int levelId)
    {
        ConfigParam.Instance.campSwitch = false;
        // The fight may not have begun when the routine starts. Without this wait the next
        // condition would hold at once, and the camp would be back before the battle.
        yield return Wait.For(() => LoadBattleSceneCommand.fighting);
        // A change of level ends the wait too, so a battle that follows directly does not inherit
        // the missing camp.
        yield return Wait.For(() => !LoadBattleSceneCommand.fighting || Battle.Instance.CurrentLevelConfig?.levelId != levelId);
        ConfigParam.Instance.campSwitch = true;
    }
}
