using OrvTable;

namespace OrvGame;

/// <summary>The numbers of activities and of types of tasks, and what the tasks' boxes ask for besides points.</summary>
public static class TaskRules
{
    public const int SignIn = 1, FirstTargets = 2, LaterTargets = 3;

    public const int Daily = 1, Weekly = 2, Targets = 5, BoardDaily = 7, BoardWeekly = 8;

    const int ByStage = 1, ByWalletHeroes = 2;

    /// <summary>One of the conditions is enough.</summary>
    public static bool IsOpen(this Tab_TaskPoint box, int stage, int walletHeroes) => string.IsNullOrEmpty(box.OpenCondition)
        || ItemHelper.ParseItemStrToIntList(box.OpenCondition).Exists(condition => condition switch
        {
            [ByStage, var least] => stage >= least,
            [ByWalletHeroes, var least] => walletHeroes >= least,
            _ => false,
        });
}
