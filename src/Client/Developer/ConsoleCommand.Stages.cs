/*
 * Moves the player along the stages without a fight, in three ways. JumpLevel has the server set
 * the level and then sets the client to the same stage; FinishLevel reports one win; FinishLevels
 * starts WinStages, which reports a win, waits for the answer and goes on until maxLevel.
 * BookWonStage takes in the rewards of a finish_level answer for the first two, while WinStages
 * goes through PlayerProxy.
 */
using System.Collections;
using Logic;
using OrvEngine;

namespace OrvGame;

// Along the road without fighting.
public static partial class ConsoleCommand
{
    const int FirstFallen = 1111102, SecondFallen = 1112102;
    /// <summary>
    /// A video is reported at multiples of 5 that are not multiples of 10: at 5, 15 and 25, but not
    /// at 10 or 20.
    /// </summary>
    const int VideoEvery = 5, NoVideoEvery = 10;
    const float SecondsForAnswer = 5;

    static readonly string[] sAfterJump =
    [
        ApplicationFacade.HOME_UPDATE_DIA_NUM, ApplicationFacade.HOME_UPDATE_COIN_NUM, ApplicationFacade.HOME_UPDATE_AVATAR,
        ApplicationFacade.HOME_UPDATE_UNLOCK_FLUSH,
    ];

    static int MaxLevel => TableManager.GetConfig().MaxLevel;

    [DebugCommand("l", "Jumps to a stage, with the rewards on the way",
        Chinese = "跳转标准指定关卡(110开头的关卡配置)")]
    public static void JumpLevel(int level)
    {
        Require(level >= 1, "The first stage is 1.");
        // One past the last stage is the furthest target. With a MaxLevel of 100, typing 500 gives
        // 101.
        var target = Math.Min(level, MaxLevel + 1);
        // The handler has to be in place before the command goes out, or rewards that the server
        // sends under this key could be missed.
        Request.Hear<S2C_FinishLevel>("finish_level", BookWonStage);
        // The server is told the last finished stage, the client the one to play next: for target
        // 8 the server gets 7.
        GameMaster.Send("set_level", [target - 1], () =>
        {
            Player.IsLevelCompleted = false;
            // This sets the stage outright, whereas BookWonStage counts up by one.
            Player.SetLevel(target);
            UnlockSystemHelper.Init();
            Notify(ApplicationFacade.HOME_UPDATE_LEVEL_BAR);
            Player.ResetDiamondForAnimationData(0);
            Player.ResetCoinForAnimationData(0);
            foreach (var notification in sAfterJump) Notify(notification);
        });
    }

    [DebugCommand("finishLevel", "Reports a stage as won", Chinese = "完成关卡n关")]
    public static void FinishLevel(int level)
    {
        var result = new C2S_FinishLevel
        {
            LevelIdx = level, IsSucessed = true, KilledUnits = { [FirstFallen] = 20, [SecondFallen] = 2 },
            KilledRewardAddition = 20, KilledRewardBase = 1,
        };
        Request.Send<S2C_FinishLevel>(result, "finish_level", BookWonStage, Sending.Background, PrintRefusal);
    }

    [DebugCommand("finishLevels", "Wins a stage every cd seconds, up to maxLevel",
        Chinese = "每隔多长时间finishlevel一关eg: finishLevels 7 1000")]
    public static void FinishLevels(float cd, int maxLevel)
    {
        Require(cd >= 0, "cd has to be 0 or more.");
        MainThread.StartRoutine(WinStages(cd, maxLevel));
    }

    static void BookWonStage(S2C_FinishLevel won)
    {
        Player.Gain(won.Items);
        Player.Gain(won.ChapterRewards);
        // The step is taken from the client's present stage, whatever number the report carried.
        Player.SetLevel(Player.CurrentLevel.Value + 1);
    }

    static IEnumerator WinStages(float pause, int maxLevel)
    {
        const int ExtraCoins = 100;
        var fallen = new Dictionary<int, int> { [FirstFallen] = 25, [SecondFallen] = 25 };
        while (Player.CurrentLevel.Value < maxLevel && !Player.IsLevelCompleted)
        {
            // The time to give up is fixed before the pause, so the pause counts towards it. With
            // a pause of 0 the answer has five seconds; after a pause of 7 at normal speed it must
            // already be there.
            var (won, giveUpAt) = (false, Time.RealNow + SecondsForAnswer);
            Player.C2SLevelFinished(isSucceed: true, killedRewardAddition: 1, ExtraCoins, fallen, _ => won = true);
            yield return Wait.Seconds(pause);
            yield return Wait.For(() => won || Time.RealNow >= giveUpAt);
            if (!won)
            {
                DebugConsole.PrintProblem($"Stage {Player.CurrentLevel.Value} was not won; stopped.");
                yield break;
            }

            // Steps that other features have marked to follow a finished level run one after
            // another, each to its end, before the next stage is reported.
            foreach (var (_, steps) in MarkedMethods.Find<AfterFinishedLevelAttribute, Func<IEnumerator>>()) yield return steps();
            var level = Player.CurrentLevel.Value;
            if (level % VideoEvery == 0 && level % NoVideoEvery != 0)
                Player.C2SLevelFinishedRV(isSucceed: true, killedRewardAddition: 1, ExtraCoins, fallen, callback: null);
        }
        DebugConsole.Print($"At stage {Player.CurrentLevel.Value}.");
    }
}
